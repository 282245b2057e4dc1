import { atRandomTime } from '../life/atRandomTime';
import { globalStore } from '../store/globalStore';
import { serverTime } from './serverTime';

/**
 * A planned change counts as recent for this many milliseconds: a slow phone may take that long to
 * draw it.
 */
const REACTION = 2000;

/** Whether a planned change has just taken place. */
function isPlannedSecond(): boolean {
  const since = serverTime() - (globalStore.getState().app.state.current.ts ?? -Infinity);
  return since >= 0 && since < REACTION;
}

/**
 * For an effect that loads something again. Usually this calls `ask` at once. But every phone makes
 * a planned change in the same second, while the last hearts are sent. So right after such a
 * change, `ask` waits for a random moment of the next ten seconds, unless the viewer has nothing to
 * see yet (`hasNothingYet`). The returned function cancels the call.
 */
export function askOutsideRush(ask: () => unknown, hasNothingYet = false): () => void {
  if (!hasNothingYet && isPlannedSecond()) return atRandomTime(ask);
  ask();
  return () => {};
}
