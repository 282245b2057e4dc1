import { action } from '@/core/store/actions';
import type { LocationType, Prediction, Scoreboard, UserPredictions } from './records';

export const getUserPredictionsSuccess = action(
  'getUserPredictionsSuccess',
  (uid: string, predictions?: UserPredictions) => ({ uid, predictions }),
);
export const saveFriendsPredictions = action(
  'saveFriendsPredictions',
  (friends: Record<string, UserPredictions>, userId: string) => ({ friends, userId }),
);
export const removeFriendsPredictions = action<string[]>('removeFriendsPredictions');
export const savePrediction = action(
  'savePrediction',
  (user: string, compID: number, prediction: Prediction) => ({ user, compID, prediction }),
);
export const onScoreboard = action<Scoreboard>('onScoreboard');
export const onLocationScoreboard = action(
  'onLocationScoreboard',
  (type: LocationType, id: string, data: Scoreboard) => ({ type, id, data }),
);
export const getUserHistorySuccess = action(
  'getUserHistorySuccess',
  (userId: string, data: unknown) => ({ userId, data }),
);
/** Takes a new line-up, and removes every stored prediction. */
export const updatePredictionComps = action<{ competitions?: { id: number | string }[] }>(
  'updatePredictionComps',
);
