/*
 * When the viewer fetches new cards, the app adds them to the stored ones. Other answers replace
 * what is stored: a list of the viewer's cards, and the answer to a gift or a trade. If a fetch
 * overlaps with such a call, the app can't know whether the call's answer includes the new cards.
 * They could count twice, or not at all.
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
 * changes overlap, the stored numbers of cards may be wrong. So `recount` is called when the last
 * of them has ended.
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
