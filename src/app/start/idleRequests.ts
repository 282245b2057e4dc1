import { requestTermsStatus } from '@/backend/accounts/accountClient';
import { demographicsIn, requestDemographic } from '@/backend/accounts/profileClient';
import { confirmedUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { withoutStale } from '@/backend/user/withoutStale';
import { profileUpdated } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { createTries, PATIENT_PACE } from '@/core/life/tries';
import { failureCode, meaningOf } from '@/core/values/failures';
import { integer } from '@/core/values/numbers';
import { wait } from '@/core/values/wait';
import { getUserUnfollows } from '@/feed/state/followActions';
import { getMember } from '@/groups/state/groupActions';
import { getAchievementsListSync, insistOnAchievements } from '@/rewards/state/achievements';
import { registerTopics } from '@/settings/state/handleNotifications';
import { revalidateKvintoTerms, revalidateTerms } from '@/signin/state/terms/revalidateTerms';

/**
 * If there are new terms, `callService` asks the viewer to accept them after most calls, but not
 * after this one.
 */
const checkTerms = (user: UserRecord) =>
  requestTermsStatus(user).catch((failure) => {
    if (failureCode(failure) !== 'ACCEPTED_TERMS_OUTDATED') throw failure;
    return revalidateTerms();
  });

/**
 * Whether the viewer must accept new terms of the contest. Call it right before you ask them, not
 * earlier: the answer to the login may still be on its way, and may say that they have accepted the
 * terms on another device.
 */
const hasNewTerms = (state: RootState) =>
  integer(confirmedUser(state)?.termsKvintoVersion) !== integer(state.app.termsKvintoVersion);

const readDemographics = forViewer(async (dispatch, _getState, user) => {
  dispatch(profileUpdated(await withoutStale(requestDemographic(user).then(demographicsIn))));
});

/** How long a request may stay without an answer until the next one is made, in milliseconds. */
const SILENCE = 5000;

/**
 * Loads what a signed-in user needs after the first screen, one request after the other. A request
 * that fails doesn't hold up the next one, and is repeated later. Resolves when each request was
 * made once, or when the user signs out.
 */
export const makeIdleRequests = (): Thunk =>
  forViewer(async (dispatch, getState, user) => {
    const steps: (() => Promise<unknown>)[] = [
      () => checkTerms(user),
      async () => void (hasNewTerms(getState()) && revalidateKvintoTerms()),
      async () => !!(await dispatch(getUserUnfollows(user.userId))),
      () => getAchievementsListSync(dispatch, user),
      () => dispatch(getMember()),
      () => dispatch(readDemographics),
      () => dispatch(insistOnAchievements()),
      () => dispatch(registerTopics()).then(() => true),
    ];

    async function attempt(step: () => Promise<unknown>): Promise<'done' | 'later' | 'no'> {
      // `getState` throws if the user has signed out. That ends all requests.
      getState();
      return step().then(
        (isDone) => (isDone === false ? 'later' : 'done'),
        (failure) => (meaningOf(failure) === 'no' ? 'no' : 'later'),
      );
    }

    /**
     * Each step has its own pauses, because its service may be back long before another's. They are
     * longer after a refusal, which may be final.
     */
    async function insist(step: () => Promise<unknown>, first: ReturnType<typeof attempt>) {
      const tries = { later: createTries(), no: createTries(PATIENT_PACE) };
      for (let outcome = await first; outcome !== 'done'; outcome = await attempt(step))
        await tries[outcome].rest();
    }

    for (const step of steps) {
      const outcome = attempt(step);
      void insist(step, outcome).catch(() => {});
      await Promise.race([outcome, wait(SILENCE)]);
    }
  });
