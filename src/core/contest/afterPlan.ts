import { spread } from '../life/spread';
import { globalStore } from '../store/globalStore';
import { serverTime } from './serverTime';

/** So long a slow phone may need to show what a change brings. */
const REACTION = 2000;

/** Whether the contest has just gone on as planned. */
function isPlannedSecond(): boolean {
  const since = serverTime() - (globalStore.getState().app.state.current.ts ?? -Infinity);
  return since >= 0 && since < REACTION;
}

/**
 * For an effect that reads something again. Every phone makes a planned change in the same second,
 * while the last hearts leave, so what it asks because of that is spread. At all other times it asks
 * at once, and always if the viewer has nothing to see yet. The returned function calls it off.
 */
export function askAfterPlan(ask: () => unknown, hasNothingYet = false): () => void {
  if (!hasNothingYet && isPlannedSecond()) return spread(ask);
  ask();
  return () => {};
}
