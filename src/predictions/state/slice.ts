import { itemQueued } from '@/backend/unfinished/unfinishedSlice';
import * as v from '@/core/shapes';
import { CLEAN_UP } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import {
  getUserHistorySuccess,
  getUserPredictionsSuccess,
  onLocationScoreboard,
  onScoreboard,
  removeFriendsPredictions,
  saveFriendsPredictions,
  savePrediction,
  updatePredictionComps,
} from './predictionActions';
import {
  hasEmptyPlace,
  isNumeral,
  pick,
  scoreboard,
  type LocationType,
  type Places,
  type Prediction,
  type PredictionScore,
  type Scoreboard,
  type UserPredictions,
} from './records';

type By<Value> = Partial<Record<string, Value>>;

export interface PredictionsState {
  /** What the service has, by competition ("comp3"), then by user. */
  comps: By<By<Prediction>>;
  /**
   * Unfinished predictions, by viewer, then by competition. Only the device has them, so they must
   * stay when the viewer signs in anew.
   */
  drafts: By<By<Places>>;
  scores: By<PredictionScore>;
  scoreboard: Scoreboard;
  /**
   * The highscore lists of the viewer's county and municipality: by type, then by the area's id.
   */
  locationScoreboard: Partial<Record<LocationType, By<Scoreboard>>>;
  history: Record<string, unknown>;
}

const initial: PredictionsState = {
  comps: {},
  drafts: {},
  scores: {},
  scoreboard: [],
  locationScoreboard: {},
  history: {},
};

/** The name of the outbox with the viewer's predictions that the service must still get. */
export const CHANGES = 'predictions';

export const compKey = (cid: number | string): string => `comp${cid}`;

/** Stores a prediction that the service has. The viewer's unfinished one, in `drafts`, stays. */
function withPrediction(
  state: PredictionsState,
  userId: string,
  cid: number | string,
  prediction: Prediction,
): PredictionsState {
  const key = compKey(cid);
  const { comps } = state;
  return { ...state, comps: { ...comps, [key]: { ...comps[key], [userId]: prediction } } };
}

const withDraft = (state: PredictionsState, userId: string, cid: number, draft: Places) => ({
  ...state,
  drafts: { ...state.drafts, [userId]: { ...state.drafts[userId], [compKey(cid)]: draft } },
});

/** Removes a draft, because the viewer has finished it, and it is on its way to the service. */
function withoutDraft(state: PredictionsState, userId: string, cid: number): PredictionsState {
  const { [compKey(cid)]: _finished, ...others } = state.drafts[userId] ?? {};
  return { ...state, drafts: { ...state.drafts, [userId]: others } };
}

/**
 * If the answer has false for a competition, the stored prediction stays: the service has none, or
 * the app has left out an outdated one (see `watchPredictions`).
 */
function withReceived(state: PredictionsState, userId: string, received: UserPredictions = {}) {
  const { score, ...byCompetition } = received;
  let next = score ? { ...state, scores: { ...state.scores, [userId]: score } } : state;
  for (const [cid, prediction] of Object.entries(byCompetition)) {
    if (isNumeral(cid) && prediction) next = withPrediction(next, userId, cid, prediction);
  }
  return next;
}

function withoutUsers(state: PredictionsState, userIds: string[]): PredictionsState {
  if (!userIds.length) return state;
  const comps = Object.entries(state.comps).map(([key, byUser = {}]) => [
    key,
    Object.fromEntries(Object.entries(byUser).filter(([userId]) => !userIds.includes(userId))),
  ]);
  return { ...state, comps: Object.fromEntries(comps) };
}

const stored = v.object({ scoreboard, drafts: v.tableOf(v.tableOf(v.record(v.string(), pick))) });

export const predictionsReducer = reducerOf(initial, stored, ({ drafts }) => ({ drafts }))
  .on(CLEAN_UP, ({ drafts }) => ({ ...initial, drafts }))
  .on(getUserPredictionsSuccess, (state, { uid, predictions }) =>
    withReceived(state, uid, predictions),
  )
  .on(saveFriendsPredictions, (state, { friends }) =>
    Object.entries(friends).reduce((next, friend) => withReceived(next, ...friend), state),
  )
  .on(removeFriendsPredictions, withoutUsers)
  .on(savePrediction, (state, { user, compID, prediction }) =>
    (hasEmptyPlace(prediction) ? withDraft : withPrediction)(state, user, compID, prediction),
  )
  .on(itemQueued, (state, { userId, name, item }) =>
    // The outbox `CHANGES` has only predictions, so each of its items has a `cid`.
    name === CHANGES ? withoutDraft(state, userId, (item as { cid: number }).cid) : state,
  )
  .on(onScoreboard, (state, scoreboard) => ({ ...state, scoreboard }))
  .on(onLocationScoreboard, (state, { type, id, data }) =>
    id
      ? { ...state, locationScoreboard: { ...state.locationScoreboard, [type]: { [id]: data } } }
      : state,
  )
  .on(getUserHistorySuccess, (state, { userId, data }) => ({
    ...state,
    history: { ...state.history, [userId]: data },
  }))
  .on(updatePredictionComps, (state, { competitions = [] }) => ({
    ...state,
    comps: Object.fromEntries(competitions.map(({ id }) => [compKey(id), {}])),
  }));

declare module '@/core/store/RootState' {
  interface RootState {
    predictions: PredictionsState;
  }
}
