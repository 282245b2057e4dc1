import type { RootState } from '@/core/store/RootState';
import type { Competition } from '@/lineup/state/seasonRecords';
import type { UserPredictions } from '@/predictions/state/records';
import { isComplete } from '@/predictions/state/slots';

/**
 * The competition whose results are the newest, or the nearest before it that took predictions.
 * Nothing before any results; false when there are results, but nobody could predict them.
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

/** A prediction is shown once it is scored or complete. */
export function hasLine(
  predictions: UserPredictions | undefined,
  competition: Competition,
): boolean {
  const prediction = predictions?.[competition.competition_id];
  if (!prediction) return false;
  return prediction.result ? prediction.result.length > 0 : isComplete(prediction, competition);
}
