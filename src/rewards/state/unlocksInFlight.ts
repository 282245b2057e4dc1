/*
 * If the catalogue was requested before a trophy was stored as won, its answer still shows that
 * trophy as locked. Without this, the trophy could be won and posted twice.
 */

interface Unlock {
  userId: string;
  code: number;
  /** When the service accepted it; `Infinity` while the call is under way. */
  acceptedAt: number;
}

const unlocks = new Set<Unlock>();
/** Counts the accepted trophies. Used as a clock that nobody can change. */
let now = 0;

/** Call it when an unlock is sent. Returns a function that takes the result. */
export function noteUnlock(userId: string, code: number): (isAccepted: boolean) => void {
  const unlock = { userId, code, acceptedAt: Infinity };
  unlocks.add(unlock);
  return (isAccepted) => {
    if (isAccepted) unlock.acceptedAt = ++now;
    else unlocks.delete(unlock);
  };
}

/**
 * Call it when the catalogue is requested. Returns a function with the codes of trophies that were
 * won meanwhile: the answer may still show them as locked.
 */
export function watchUnlocks(userId: string): () => number[] {
  const askedAt = now;
  return () =>
    [...unlocks]
      .filter((unlock) => unlock.userId === userId && unlock.acceptedAt > askedAt)
      .map(({ code }) => code);
}
