import { requestTermsStatus } from '@/backend/accounts/accountClient';
import { demographicsIn, requestDemographic } from '@/backend/accounts/profileClient';
import { submitSnsRegister } from '@/backend/http/requests';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { profileUpdated } from '@/backend/user/userEvents';
import { setPushToken, topicsRegistered } from '@/core/contest/appActions';
import type { Dispatch, Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import { push } from '@/device/network/push';
import { getUserUnfollows } from '@/feed/state/followActions';
import { getMember } from '@/groups/state/groupActions';
import { getAchievementsListSync, getUserAchievements } from '@/rewards/state/achievements';
import { revalidateKvintoTerms } from '@/signin/state/terms/revalidateTerms';

const registerTopics = () =>
  forViewer(async (dispatch, getState) => {
    if ((await push.permission()) !== 'granted') return false;
    const token = await push.token();
    // Calls can overtake each other: one that carried an older mask is followed by the present one.
    do {
      const topics = getState().app.pushTopics;
      await submitSnsRegister({ token, topics });
      dispatch(setPushToken(token));
      dispatch(topicsRegistered(topics));
    } while (getState().app.areTopicsUnsent);
    return true;
  });

/** Registers the device for the user's push topics; resolves with whether that has worked. */
export async function handleNotifications(dispatch: Dispatch, state: RootState): Promise<boolean> {
  if (!currentUser(state)?.accessToken) return false;
  return dispatch(registerTopics()).then(Boolean, () => false);
}

/**
 * What a signed-in user needs once the first screen is up, one request after the other. A failure
 * ends it, and so does the user's leaving.
 */
export const makeIdleRequests = (): Thunk =>
  forViewer(async (dispatch, getState, user) => {
    const { termsKvintoVersion } = getState().app;
    const hasNewTerms = integer(user.termsKvintoVersion) !== integer(termsKvintoVersion);

    const steps = [
      () => requestTermsStatus(user),
      async () => void (hasNewTerms && revalidateKvintoTerms()),
      () => dispatch(getUserUnfollows(user.userId)),
      () => getAchievementsListSync(dispatch, user),
      () => dispatch(getMember()),
      async () => dispatch(profileUpdated(demographicsIn(await requestDemographic(user)))),
      () => dispatch(getUserAchievements()),
      () => handleNotifications(dispatch, getState()),
    ];
    for (const step of steps) {
      if (getState().user.currentUserId !== user.userId) return;
      await step();
    }
  });
