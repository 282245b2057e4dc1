/*
 * A tree that was asked for before an unlock was stored still shows that trophy locked. Stored as it
 * comes, it would let the trophy be won, and posted, a second time.
 */

interface Unlock {
  userId: string;
  code: number;
  /** When the service accepted it; never while it is under way. */
  acceptedAt: number;
}

const unlocks = new Set<Unlock>();
/** Counts the accepted unlocks: a clock that nobody can set. */
let now = 0;

/** Notes an unlock that leaves, and gives the way to tell what came of it. */
export function unlockLeaves(userId: string, code: number): (isAccepted: boolean) => void {
  const unlock = { userId, code, acceptedAt: Infinity };
  unlocks.add(unlock);
  return (isAccepted) => {
    if (isAccepted) unlock.acceptedAt = ++now;
    else unlocks.delete(unlock);
  };
}

/** Notes that a viewer's tree is asked for, and gives the way to the codes that it may not know. */
export function treeLeaves(userId: string): () => number[] {
  const askedAt = now;
  return () =>
    [...unlocks]
      .filter((unlock) => unlock.userId === userId && unlock.acceptedAt > askedAt)
      .map(({ code }) => code);
}
