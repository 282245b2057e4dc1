import { CLEAN_UP, type DataOf } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { getUserPredictionsSuccess } from './predictionActions';

export interface PredictionsState {
  /** By competition ("comp3"), then by user. */
  comps: Record<string, Record<string, Record<string, number>>>;
  scores: Record<string, number>;
  scoreboard: unknown[];
  locationScoreboard: Record<string, unknown>;
  history: Record<string, unknown>;
}

const initial: PredictionsState = {
  comps: {},
  scores: {},
  scoreboard: [],
  locationScoreboard: {},
  history: {},
};

function takePredictions(
  state: PredictionsState,
  { uid, predictions }: DataOf<typeof getUserPredictionsSuccess>,
): PredictionsState {
  if (!predictions || typeof predictions !== 'object') return state;
  const { score, ...byNumber } = predictions;
  const comps = { ...state.comps };
  for (const [number, prediction] of Object.entries(byNumber)) {
    if (prediction === false) continue;
    comps[`comp${number}`] = { ...comps[`comp${number}`], [uid]: prediction };
  }
  const scores = score === undefined ? state.scores : { ...state.scores, [uid]: score };
  return { ...state, comps, scores };
}

export const predictionsReducer = reducerOf(initial)
  .on(CLEAN_UP, () => initial)
  .on(getUserPredictionsSuccess, takePredictions);

declare module '@/core/store/RootState' {
  interface RootState {
    predictions: PredictionsState;
  }
}
