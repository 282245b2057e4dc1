/*
 * Remembers the trophies that the app is winning. If it reads the viewer's trophies meanwhile, the
 * answer may still show these as locked. Without this file, the app would then win them again, and
 * post them a second time.
 */

interface Unlock {
  userId: string;
  code: number;
  /** 1 for the first accepted trophy, 2 for the next. `Infinity` as long as there is no answer. */
  acceptedAt: number;
}

const unlocks = new Set<Unlock>();
/**
 * Counts the accepted trophies, to tell which were accepted after a request. The time wouldn't do,
 * because the device's clock can be changed.
 */
let now = 0;

/**
 * Call it when an unlock is sent. Call the returned function when it is known whether the service
 * has accepted the unlock.
 */
export function noteUnlock(userId: string, code: number): (isAccepted: boolean) => void {
  const unlock = { userId, code, acceptedAt: Infinity };
  unlocks.add(unlock);
  return (isAccepted) => {
    if (isAccepted) unlock.acceptedAt = ++now;
    else unlocks.delete(unlock);
  };
}

/**
 * Call it when a viewer's trophies are requested. When the answer has come, call the returned
 * function: it lists the won trophies that the answer may still show as locked.
 */
export function watchUnlocks(userId: string): () => number[] {
  const askedAt = now;
  return () =>
    [...unlocks]
      .filter((unlock) => unlock.userId === userId && unlock.acceptedAt > askedAt)
      .map(({ code }) => code);
}
