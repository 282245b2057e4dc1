import type { RootState } from '@/core/store/RootState';
import type { Competition } from '@/lineup/state/seasonRecords';
import type { UserPredictions } from '@/predictions/state/records';
import { isComplete } from '@/predictions/state/slots';

/**
 * The competition with the newest results, or the nearest one before it that took predictions.
 * `undefined` while there are no results; false if nobody could predict any of them.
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

/** A prediction is shown when it is complete or has results. */
export function hasLine(
  predictions: UserPredictions | undefined,
  competition: Competition,
): boolean {
  const prediction = predictions?.[competition.competition_id];
  if (!prediction) return false;
  return !!prediction.result?.length || isComplete(prediction, competition);
}
