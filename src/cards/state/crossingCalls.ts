/*
 * Fetched cards are added to the stored copies, but a list from the service replaces them. If two
 * such calls overlap, nobody knows whether the list includes the new cards: they could count twice,
 * or not at all. The answer to a gift or a trade has such a list too.
 */

interface Changes {
  begun: number;
  running: Set<Promise<unknown>>;
  haveCrossed?: boolean;
}

const byViewer = new Map<string, Changes>();

function changesOf(userId: string): Changes {
  const changes = byViewer.get(userId) ?? { begun: 0, running: new Set() };
  byViewer.set(userId, changes);
  return changes;
}

/**
 * Wrap every change of a viewer's copies in this, from its call until its answer is stored. If
 * several changes overlapped, the last one calls `recount`.
 */
export function whileChanging<Result>(
  userId: string,
  change: () => Promise<Result>,
  recount: () => void,
): Promise<Result> {
  const changes = changesOf(userId);
  const changing = change();
  const ended: Promise<unknown> = changing
    .catch(() => {})
    .then(() => {
      changes.running.delete(ended);
      if (changes.running.size || !changes.haveCrossed) return;
      changes.haveCrossed = false;
      recount();
    });
  if (changes.running.size) changes.haveCrossed = true;
  changes.begun += 1;
  changes.running.add(ended);
  return changing;
}

/** Reads a viewer's copies, and reads them again if a change has overlapped. */
export async function uncrossed<Answer>(
  userId: string,
  ask: () => Promise<Answer>,
): Promise<Answer> {
  const changes = changesOf(userId);
  for (;;) {
    const [begun, wasCalm] = [changes.begun, !changes.running.size];
    const answer = await ask();
    if (wasCalm && changes.begun === begun) return answer;
    await Promise.all(changes.running);
  }
}
