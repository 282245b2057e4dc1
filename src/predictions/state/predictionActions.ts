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
/**
 * Makes an empty record for each competition of a line-up, in place of all predictions that came
 * from the service. Unfinished ones stay, because only the device has them.
 */
export const updatePredictionComps = action<{ competitions?: { id: number | string }[] }>(
  'updatePredictionComps',
);
