import { action } from '@/core/store/actions';

/** By competition number, false for none; `score` is the user's total. */
export interface ReceivedPredictions {
  score?: number;
  [competition: number]: Record<string, number> | false;
}

export const getUserPredictionsSuccess = action(
  'getUserPredictionsSuccess',
  (uid: string, predictions: ReceivedPredictions) => ({ uid, predictions }),
);
