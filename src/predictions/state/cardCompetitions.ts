import type { RootState } from '@/core/store/RootState';
import { getCompetitions, type PredictableCompetition } from './selectors';
import { slotCount } from './slots';

const competitionsOf = ({ lineup, app }: RootState) =>
  getCompetitions(lineup.competitions, app.state, lineup.entries);

/** The id of the latest competition with scored predictions; 0 if there is none. */
export const scoredUpTo = ({ app }: RootState): number => app.state.current.predictionResults ?? 0;

/** Whether the service has scored the predictions of a competition. */
export function isScored(state: RootState, cid: number): boolean {
  const ids = state.lineup.competitions.map(({ competition_id }) => competition_id);
  const place = ids.indexOf(cid);
  return place >= 0 && place <= ids.indexOf(scoredUpTo(state));
}

const takesPredictions = ({ predictionsAvailable }: PredictableCompetition) =>
  predictionsAvailable > 0;

const indexOf = (all: PredictableCompetition[], cid?: number) =>
  all.findIndex(({ competition_id }) => competition_id === cid);

/** The first competition from `index` on that takes predictions, or else the one at `index`. */
const firstFrom = (all: PredictableCompetition[], index: number) =>
  all.slice(index).find(takesPredictions) ?? all.at(index);

/**
 * The competition whose predictions are scored next. `undefined` until it is open or has all its
 * songs.
 */
export function nextCompetitionId(state: RootState): number | undefined {
  const all = competitionsOf(state);
  const scored = scoredUpTo(state);
  const index = indexOf(all, scored);
  if (scored > 0 && index < 0) return undefined;
  const next = scored > 0 ? firstFrom(all, index + 1) : all.at(0);
  if (!next || !(slotCount(next) >= 1)) return undefined;
  return next.open || next.entries.length >= next.participants ? next.competition_id : undefined;
}

/** The latest scored competition that took predictions. The line-up may lack this competition. */
export function previousCompetitionId(state: RootState): number | undefined {
  const all = competitionsOf(state);
  const scored = scoredUpTo(state);
  if (!scored || !all.length) return undefined;
  const index = indexOf(all, scored);
  return index < 0 ? scored : all.slice(0, index + 1).findLast(takesPredictions)?.competition_id;
}

/**
 * Whether the songs of the competition on air are known. If viewers can't predict that competition,
 * this looks at the next one that they can predict.
 */
export function haveEntriesOnAir(state: RootState): boolean {
  const all = competitionsOf(state);
  const index = indexOf(all, state.app.state.current.competitionNr);
  return index >= 0 && !!firstFrom(all, index)?.haveEntries;
}
