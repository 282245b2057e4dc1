import { requestTermsStatus } from '@/backend/accounts/accountClient';
import { demographicsIn, requestDemographic } from '@/backend/accounts/profileClient';
import { forViewer } from '@/backend/user/forViewer';
import { stillTrue } from '@/backend/user/stillTrue';
import { profileUpdated } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { integer } from '@/core/values/numbers';
import { getUserUnfollows } from '@/feed/state/followActions';
import { getMember } from '@/groups/state/groupActions';
import { getAchievementsListSync, getUserAchievements } from '@/rewards/state/achievements';
import { handleNotifications } from '@/settings/state/handleNotifications';
import { revalidateKvintoTerms, revalidateTerms } from '@/signin/state/terms/revalidateTerms';

/** The services refuse the other calls of an outdated viewer, who is then asked. So may this one. */
const checkTerms = (user: UserRecord) =>
  requestTermsStatus(user).catch((failure) => {
    if (failureCode(failure) !== 'ACCEPTED_TERMS_OUTDATED') throw failure;
    return revalidateTerms();
  });

/** Without an answer, the record stays as it is. */
const readDemographics = forViewer(async (dispatch, _getState, user) => {
  const answer = await stillTrue(requestDemographic(user).then(demographicsIn)).catch(() => null);
  if (answer) dispatch(profileUpdated(answer));
});

/**
 * Loads what a signed-in user needs after the first screen, one request after the other. It stops
 * at the first failure, or when the user leaves.
 */
export const makeIdleRequests = (): Thunk =>
  forViewer(async (dispatch, getState, user) => {
    const { termsKvintoVersion } = getState().app;
    const hasNewTerms = integer(user.termsKvintoVersion) !== integer(termsKvintoVersion);

    const steps = [
      () => checkTerms(user),
      async () => void (hasNewTerms && revalidateKvintoTerms()),
      () => dispatch(getUserUnfollows(user.userId)),
      () => getAchievementsListSync(dispatch, user),
      () => dispatch(getMember()),
      () => dispatch(readDemographics),
      () => dispatch(getUserAchievements()),
      () => dispatch(handleNotifications()),
    ];
    for (const step of steps) {
      if (getState().user.currentUserId !== user.userId) return;
      await step();
    }
  });
