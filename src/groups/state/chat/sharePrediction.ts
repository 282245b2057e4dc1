import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { submitSharePrediction } from '@/backend/http/groupsClient';
import { doOnce } from '@/backend/unfinished/doOnce';
import { forViewer } from '@/backend/user/forViewer';
import { serverTime } from '@/core/contest/serverTime';
import { sameJson } from '@/core/values/compare';
import { fromJson } from '@/core/values/fromJson';
import { succeeds } from '@/core/values/succeeds';
import type { Places, StoredResult } from '@/predictions/state/records';
import { getUserPrediction } from '@/predictions/state/selectors';
import { GET_GROUP_MESSAGES, pageAnswer } from './chatMessageDocuments';

export type Shareable =
  | { type: 'prediction'; content: { cid: number; prediction: Places } }
  | { type: 'predictionResults'; content: { cid: number; result: StoredResult; score: number } };

export type ShareContent = Shareable & { groupId: string };

/** The services' clocks may differ by this much. */
const TOLERANCE = 60_000;

/**
 * Posts a prediction into a group's chat. Resolves with whether it is there. A second try first looks
 * whether it is. If the prediction is empty, the stored one is shared.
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
        // The newest messages come first. In a lively chat it may be some pages back.
        for (let nextToken: string | undefined; ;) {
          const asked = { groupId, userId: user.userId, nextToken };
          const answer = await sendOperation(GET_GROUP_MESSAGES, asked, context, pageAnswer);
          const page = answer.CHATgetGroupMessages;
          const since = page.items.filter(
            ({ createdAt }) => Date.parse(createdAt) > begun - TOLERANCE,
          );
          const isIt = (one: (typeof since)[number]) =>
            one.memberId === user.userId && sameJson(fromJson(one.content), content);
          if (since.some(isIt)) return true;
          if (!page.nextToken || since.length < page.items.length) return undefined;
          nextToken = page.nextToken;
        }
      },
      async make() {
        await submitSharePrediction({ groupId, type, content });
        return true;
      },
    });
    return succeeds(dispatch(posting));
  });
