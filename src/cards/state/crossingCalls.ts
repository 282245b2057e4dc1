/*
 * Keeps the stored cards right when calls about them overlap. New cards are added to the stored
 * ones. But a list of the viewer's cards replaces what is stored, and so does the answer to a gift
 * or a trade. If such a call overlaps with one for new cards, the app can't know whether its answer
 * includes them: they could count twice, or not at all. So the app then asks for the viewer's cards
 * again.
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
 * changes overlap, the app may have stored a wrong number of copies. So `recount` is called when
 * the last change has ended.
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

/**
 * Reads which cards a viewer has. If the cards change during the call, its answer may be out of
 * date, so this reads them again.
 */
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
