/*
 * A fetch adds to the stored copies, and counts or rows replace them. Where the two cross on their
 * way, nobody can tell whether the counts hold the fetched cards already: these would be counted
 * twice, or not at all. The answer to a gift or a trade is such a row too.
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
 * For whatever changes a viewer's copies, from its call until its answer is stored. Of changes that
 * were under way together, the last one to end calls `recount`.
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

/** Asks for a viewer's copies, and again after a change that the answer has crossed. */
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
