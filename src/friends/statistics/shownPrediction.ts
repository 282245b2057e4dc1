import type { RootState } from '@/core/store/RootState';
import type { Competition } from '@/lineup/state/seasonRecords';
import type { UserPredictions } from '@/predictions/state/records';
import { isComplete } from '@/predictions/state/slots';

/**
 * The latest competition that viewers could predict and that has results. `undefined` if no
 * competition has results yet; false if some have, but viewers could predict none of them.
 */
export function lastPredicted({
  app,
  lineup,
}: Pick<RootState, 'app' | 'lineup'>): Competition | false | undefined {
  const { competitions } = lineup;
  const scored = app.state.current.predictionResults;
  const index = competitions.findIndex(({ competition_id }) => competition_id === scored);
  if (index < 0) return undefined;
  const upToIt = competitions.slice(0, index + 1).reverse();
  return upToIt.find(({ predictionsAvailable }) => predictionsAvailable > 0) ?? false;
}

/**
 * Whether a profile shows the prediction for a competition: only if it is complete or has results.
 */
export function hasLine(
  predictions: UserPredictions | undefined,
  competition: Competition,
): boolean {
  const prediction = predictions?.[competition.competition_id];
  if (!prediction) return false;
  return !!prediction.result?.length || isComplete(prediction, competition);
}
