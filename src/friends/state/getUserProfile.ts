import { requestUserProfileData } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import { userProfileReceived } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import { createTurns } from '@/core/values/lateAnswers';

const answer = v.nullable(v.object({ userId: v.maybe(v.text) }));

const turns = createTurns();

/**
 * Reads somebody's statistics, and stores them unless a later request has been made. Resolves with
 * the action that stores them, or with the failure, whose `type` is the error code.
 */
export const getUserProfile = (userId: string) =>
  forViewer(async (dispatch): Promise<unknown> => {
    const turn = turns.draw();
    try {
      const statistics = await requestUserProfileData(userId, answer);
      const received = userProfileReceived({ ...statistics, userId: statistics?.userId ?? userId });
      return turn.isLatest() ? dispatch(received) : received;
    } catch (failure) {
      return failure;
    }
  });
