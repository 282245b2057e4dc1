import { createSelector, weakMapMemoize } from 'reselect';

import { currentUser, viewerId } from '@/backend/user/currentUser';
import { isFriend } from '@/backend/user/people';
import type { ContestState } from '@/core/contest/contestState';
import { serverTime } from '@/core/contest/serverTime';
import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import { getCompetition, type CompetitionDetails } from '@/lineup/state/getCompetition';
import type { Competition, Entry } from '@/lineup/state/seasonRecords';
import type {
  MarkedPrediction,
  Places,
  Prediction,
  PredictionScore,
  ResultMark,
  StoredResult,
} from './records';
import { changeOnItsWay } from './changes';
import { compKey } from './slice';
import { entryIn } from './slots';

const NO_PREDICTION: Prediction = {};

const allEntries = ({ lineup }: RootState) => lineup.entries;

/** The viewer's prediction as the service has it, without later changes. */
export const getRegisteredPrediction = (state: RootState, cid: number): Prediction =>
  state.predictions.comps[compKey(cid)]?.[viewerId(state)] ?? NO_PREDICTION;

/** Whether every song of the draft stands in the same place in `places`. */
const hasAllOf = (draft: Places, places: Places): boolean =>
  Object.keys(draft)
    .map(Number)
    .every((place) => !entryIn(draft, place) || entryIn(draft, place) === entryIn(places, place));

/**
 * The prediction that the viewer has begun and can still finish. Earlier versions of the app have
 * also kept finished ones as drafts. Such a draft is ignored: all its songs stand in the prediction
 * that the service has, or that is on its way there.
 */
export function getDraft(state: RootState, cid: number): Places | undefined {
  const draft = isOpen(state, cid) ? draftOf(state, cid) : undefined;
  if (!draft) return undefined;
  const whole = changeOnItsWay(state, cid)?.places ?? getRegisteredPrediction(state, cid);
  return hasAllOf(draft, whole) ? undefined : draft;
}

const draftOf = (state: RootState, cid: number): Places | undefined =>
  state.predictions.drafts[viewerId(state)]?.[compKey(cid)];

/** Whether the viewer sees a complete prediction that the service hasn't accepted yet. */
export const isBeingSent = (state: RootState, cid: number): boolean =>
  !getDraft(state, cid) && !!changeOnItsWay(state, cid);

/**
 * The prediction of a user or, without a user id, of the viewer. An empty record if there is none.
 * The viewer's own is the one that they have made last, complete or not.
 */
export function getUserPrediction(
  state: RootState,
  cid: number,
  userId = viewerId(state),
): Prediction {
  const registered = state.predictions.comps[compKey(cid)]?.[userId];
  if (userId !== viewerId(state)) return registered ?? NO_PREDICTION;
  return (
    getDraft(state, cid) ??
    changeOnItsWay(state, cid)?.places ??
    registered ??
    // Left unfinished when the competition closed.
    draftOf(state, cid) ??
    NO_PREDICTION
  );
}

export const getUserScore = (state: RootState): PredictionScore | undefined =>
  state.predictions.scores[viewerId(state)];

export const acceptedFriendIds = createSelector(
  [(state: RootState) => currentUser(state)?.friends],
  (friends = {}) => Object.keys(friends).filter((id) => isFriend(friends[id])),
);

/**
 * Turns a stored result into a list that says for each song whether the prediction was right. Songs
 * that aren't in `entries` are left out.
 */
const marksOf = (result: StoredResult, entries: Entry[]): ResultMark[] =>
  result.flatMap((item) => {
    const [entry_id, value] = Object.entries(item)[0] ?? [];
    const entry = entries.find((one) => one.entry_id === Number(entry_id));
    return entry ? { entry_id, correct: !!value, contestant_id: entry.contestant_id } : [];
  });

/** Remembers the marks of many predictions, because a list shows those of many viewers. */
export const withMarks = weakMapMemoize(
  (prediction: Prediction, entries: Entry[]): MarkedPrediction => ({
    ...prediction,
    result: marksOf(prediction.result ?? [], entries),
  }),
);

/**
 * The prediction from `getUserPrediction`, with a `result` that says for each song whether the
 * prediction was right. Until the service has marked the prediction, `result` is empty.
 */
export const getUserResult = (state: RootState, cid: number, userId?: string): MarkedPrediction =>
  withMarks(getUserPrediction(state, cid, userId), allEntries(state));

type SharedPrediction = Prediction & { cid: number | string };
type Populated = Places & { cid: number | string; result?: ResultMark[]; orderscore?: number };

const populated = weakMapMemoize((shared: SharedPrediction, entries: Entry[]): Populated => {
  if (!shared.result) return shared as Omit<SharedPrediction, 'result'>;
  const own = entries.filter(({ competition_id }) => competition_id === integer(shared.cid));
  return { ...shared, result: marksOf(shared.result, own) };
});

/** Adds the marks to a prediction that was shared in a chat. */
export const populatePredicton = (state: RootState, shared: SharedPrediction): Populated =>
  populated(shared, allEntries(state));

export interface PredictableCompetition extends Competition {
  open: boolean;
  entries: Entry[];
  haveEntries: boolean;
}

// `open` has the ids of the open competitions as one text: each state file brings a new list, which
// would make the cache compute everything anew.
const withState = weakMapMemoize((competitions: Competition[], open: string, all: Entry[]) =>
  competitions.map((competition): PredictableCompetition => {
    const id = competition.competition_id;
    const entries = all.filter(({ competition_id }) => competition_id === id);
    const isOpen = open.split(',').includes(String(id));
    return { ...competition, open: isOpen, entries, haveEntries: entries.length > 0 };
  }),
);

/** The competitions of the line-up, each with whether it can be predicted. */
export const getCompetitions = (
  competitions: Competition[],
  { current }: { current: ContestState },
  entries: Entry[],
): PredictableCompetition[] => withState(competitions, String(current.availPredictions), entries);

export const isOpen = ({ app }: RootState, cid: number): boolean =>
  !!app.state.current.availPredictions?.includes(cid);

/**
 * The milliseconds until the planned end of a competition's predictions. Infinity if none is
 * planned.
 */
export function closesIn({ app }: RootState, cid: number): number {
  const { availPredictions, ts = 0 } = app.state.next;
  const left = ts - serverTime();
  return left > 0 && availPredictions && !availPredictions.includes(cid) ? left : Infinity;
}

/**
 * The details of a competition, but not which song is on stage: otherwise each new song would
 * redraw the predictions.
 */
export const getPredictedCompetition = createSelector(
  [({ lineup }: RootState) => lineup, (_: RootState, cid: number) => cid, isOpen],
  (lineup, cid, open): CompetitionDetails | undefined => {
    const details = getCompetition(
      lineup,
      { current: { availPredictions: open ? [cid] : [] } },
      cid,
    );
    return cid > 0 && details.entries ? details : undefined;
  },
);

/** Whether every song of the competition is in the published results. */
export function haveResults({ results, lineup }: RootState, cid: number): boolean {
  const count = (rows: { competition_id: number }[]) =>
    rows.filter(({ competition_id }) => competition_id === cid).length;
  const songs = count(lineup.entries);
  return songs > 0 && count(results.results) === songs;
}
