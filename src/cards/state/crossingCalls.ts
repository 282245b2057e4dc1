/*
 * New cards are added to the stored ones, but the answers to all other calls about the viewer's
 * cards replace what is stored. If calls of both kinds overlap, new cards could count twice, or not
 * at all. So the app then asks for the viewer's cards again.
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
 * Wrap every change of a viewer's cards in this, from the call until its answer is stored. If
 * changes have overlapped, `recount` is called when the last one has ended.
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

/** Reads a viewer's cards, and reads them again if they change during the call. */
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
