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
  isNumeral,
  scoreboard,
  type LocationType,
  type Prediction,
  type PredictionScore,
  type Scoreboard,
  type UserPredictions,
} from './records';

type By<Value> = Partial<Record<string, Value>>;

export interface PredictionsState {
  /** By competition ("comp3"), then by user. */
  comps: By<By<Prediction>>;
  scores: By<PredictionScore>;
  scoreboard: Scoreboard;
  /** The lists of one county and one municipality, each under its id. */
  locationScoreboard: Partial<Record<LocationType, By<Scoreboard>>>;
  history: Record<string, unknown>;
}

const initial: PredictionsState = {
  comps: {},
  scores: {},
  scoreboard: [],
  locationScoreboard: {},
  history: {},
};

export const compKey = (cid: number | string): string => `comp${cid}`;

function withPrediction(
  state: PredictionsState,
  userId: string,
  cid: number | string,
  prediction: Prediction,
): PredictionsState {
  const key = compKey(cid);
  return {
    ...state,
    comps: { ...state.comps, [key]: { ...state.comps[key], [userId]: prediction } },
  };
}

/** false in an answer removes nothing, because an incomplete prediction is only on the device. */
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

export const predictionsReducer = reducerOf(initial, v.object({ scoreboard }))
  .on(CLEAN_UP, () => initial)
  .on(getUserPredictionsSuccess, (state, { uid, predictions }) =>
    withReceived(state, uid, predictions),
  )
  .on(saveFriendsPredictions, (state, { friends }) =>
    Object.entries(friends).reduce((next, friend) => withReceived(next, ...friend), state),
  )
  .on(removeFriendsPredictions, withoutUsers)
  .on(savePrediction, (state, { user, compID, prediction }) =>
    withPrediction(state, user, compID, prediction),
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
