import { submitSharePrediction } from '@/backend/http/groupsClient';
import { forViewer } from '@/backend/user/forViewer';
import type { Places, StoredResult } from '@/predictions/state/records';
import { getUserPrediction } from '@/predictions/state/selectors';

export type Shareable =
  | { type: 'prediction'; content: { cid: number; prediction: Places } }
  | { type: 'predictionResults'; content: { cid: number; result: StoredResult; score: number } };

export type ShareContent = Shareable & { groupId: string };

/**
 * Posts a prediction into a group's chat. It resolves even if that fails. If the prediction is
 * empty, the stored one is shared.
 */
export const sharePrediction = (share: ShareContent) =>
  forViewer(async (_, getState) => {
    const { cid } = share.content;
    const isEmpty = share.type === 'prediction' && !Object.keys(share.content.prediction).length;
    const content = isEmpty
      ? { cid, prediction: getUserPrediction(getState(), cid) }
      : share.content;
    await submitSharePrediction({ ...share, content });
  });
