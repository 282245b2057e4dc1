import { authContext } from '@/backend/graphql/authContext';
import { submitSharePrediction } from '@/backend/http/groupsClient';
import { doOnce } from '@/backend/unfinished/doOnce';
import { forViewer } from '@/backend/user/forViewer';
import { serverTime } from '@/core/contest/serverTime';
import { sameJson } from '@/core/values/compare';
import { fromJson } from '@/core/values/fromJson';
import { succeeds } from '@/core/values/succeeds';
import type { Places, StoredResult } from '@/predictions/state/records';
import { getUserPrediction } from '@/predictions/state/selectors';
import type { ChatMessage } from './chatSlice';
import { findMessage } from './pages';

/** The services' clocks may differ by this much, so a message may seem older than it is. */
const TOLERANCE = 60_000;

export type Shareable =
  | { type: 'prediction'; content: { cid: number; prediction: Places } }
  | { type: 'predictionResults'; content: { cid: number; result: StoredResult; score: number } };

export type ShareContent = Shareable & { groupId: string };

/**
 * Resolves with whether the chat has the prediction. After a failure, the next try first looks
 * whether it is there already. An empty prediction stands for the viewer's own on this device.
 */
export const sharePrediction = ({ groupId, type, content: given }: ShareContent) =>
  forViewer(async (dispatch, getState, user) => {
    const { cid } = given;
    const isEmpty = 'prediction' in given && !Object.keys(given.prediction).length;
    const content = isEmpty ? { cid, prediction: getUserPrediction(getState(), cid) } : given;
    const posting = doOnce(`share ${groupId} ${type} ${JSON.stringify(content)}`, {
      before: serverTime,
      async find(begun) {
        const context = { ...authContext(user), isSentOnce: true };
        const since = begun - TOLERANCE;
        const isIt = ({ memberId, content: shared, createdAt }: ChatMessage) =>
          memberId === user.userId &&
          Date.parse(createdAt) > since &&
          sameJson(fromJson(shared), content);
        const found = await findMessage({ groupId, userId: user.userId, context }, since, isIt);
        return found && true;
      },
      async make() {
        await submitSharePrediction({ groupId, type, content });
        return true;
      },
    });
    return succeeds(dispatch(posting));
  });
