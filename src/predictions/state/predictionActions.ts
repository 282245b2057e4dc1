/** By competition number, false for none; `score` is the user's total. */
export type ReceivedPredictions = Record<string, any>;

export const GET_USER_PREDICTIONS_SUCCESS = 'getUserPredictionsSuccess';

export const getUserPredictionsSuccess = (uid: string, predictions: ReceivedPredictions) => ({
  type: GET_USER_PREDICTIONS_SUCCESS,
  data: { uid, predictions },
});
