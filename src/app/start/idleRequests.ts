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
 * Services refuse a viewer who hasn't accepted new terms. `callService` then asks the viewer to
 * accept them, but not for this call, so do it here.
 */
const checkTerms = (user: UserRecord) =>
  requestTermsStatus(user).catch((failure) => {
    if (failureCode(failure) !== 'ACCEPTED_TERMS_OUTDATED') throw failure;
    return revalidateTerms();
  });

/** Ask only when it matters: a late login may tell that another device has accepted the terms. */
const hasNewTerms = (state: RootState) =>
  integer(confirmedUser(state)?.termsKvintoVersion) !== integer(state.app.termsKvintoVersion);

const readDemographics = forViewer(async (dispatch, _getState, user) => {
  dispatch(profileUpdated(await withoutStale(requestDemographic(user).then(demographicsIn))));
});

/** After so long without an answer, the next request is made. */
const SILENCE = 5000;

/**
 * Loads what a signed-in user needs after the first screen, one request after the other. What fails
 * holds up nothing else: it is asked for again later. Resolves after the first round, or when the
 * user leaves.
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
      // Throws if the user has left.
      getState();
      return step().then(
        (isDone) => (isDone === false ? 'later' : 'done'),
        (failure) => (meaningOf(failure) === 'no' ? 'no' : 'later'),
      );
    }

    /**
     * Repeats a step until it succeeds. Each step has its own pauses, because its service may be
     * back long before another's. After a refusal they are longer, because it may be final.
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
