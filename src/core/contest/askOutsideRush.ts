import { atRandomTime } from '../life/atRandomTime';
import { globalStore } from '../store/globalStore';
import { serverTime } from './serverTime';

/** How long after a planned change a slow phone may still be drawing it, in milliseconds. */
const REACTION = 2000;

/** Whether a planned change has just taken place. */
function isPlannedSecond(): boolean {
  const since = serverTime() - (globalStore.getState().app.state.current.ts ?? -Infinity);
  return since >= 0 && since < REACTION;
}

/**
 * For an effect that loads something again. Every phone makes a planned change in the same second,
 * while the last hearts are sent. Right after such a change, `ask` is therefore called at a random
 * moment of the next ten seconds. At all other times it is called at once, and always if the viewer
 * has nothing to see yet. The returned function cancels the call.
 */
export function askOutsideRush(ask: () => unknown, hasNothingYet = false): () => void {
  if (!hasNothingYet && isPlannedSecond()) return atRandomTime(ask);
  ask();
  return () => {};
}
