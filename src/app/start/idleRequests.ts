import { requestTermsStatus } from '@/backend/accounts/accountClient';
import { demographicsIn, requestDemographic } from '@/backend/accounts/profileClient';
import { forViewer } from '@/backend/user/forViewer';
import { stillTrue } from '@/backend/user/stillTrue';
import { profileUpdated } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Thunk } from '@/core/store/actions';
import { createTries, PATIENT_PACE } from '@/core/life/tries';
import { failureCode, meaningOf } from '@/core/values/failures';
import { integer } from '@/core/values/numbers';
import { wait } from '@/core/values/wait';
import { getUserUnfollows } from '@/feed/state/followActions';
import { getMember } from '@/groups/state/groupActions';
import { getAchievementsListSync, insistOnAchievements } from '@/rewards/state/achievements';
import { registerTopics } from '@/settings/state/handleNotifications';
import { revalidateKvintoTerms, revalidateTerms } from '@/signin/state/terms/revalidateTerms';

/** The services refuse the other calls of an outdated viewer, who is then asked. So may this one. */
const checkTerms = (user: UserRecord) =>
  requestTermsStatus(user).catch((failure) => {
    if (failureCode(failure) !== 'ACCEPTED_TERMS_OUTDATED') throw failure;
    return revalidateTerms();
  });

const readDemographics = forViewer(async (dispatch, _getState, user) => {
  dispatch(profileUpdated(await stillTrue(requestDemographic(user).then(demographicsIn))));
});

/** Nothing else waits longer for a service that doesn't answer. */
const SILENCE = 5000;

/**
 * What a service has judged may stay so: somebody may never get any trophies. Then it is asked ever
 * more seldom. The first of these pauses are shorter than those between the rounds.
 */
const JUDGED = { ...PATIENT_PACE, first: 250 };

interface Step {
  ask: () => Promise<unknown>;
  tries: ReturnType<typeof createTries>;
}

const stepOf = (ask: Step['ask']): Step => ({ ask, tries: createTries(JUDGED) });

/** Resolves with whether there is nothing left to ask. */
async function take({ ask, tries }: Step): Promise<boolean> {
  if (tries.isResting()) return false;
  try {
    return (await ask()) !== false;
  } catch (failure) {
    if (meaningOf(failure) === 'no') tries.again(() => {});
    return false;
  }
}

/**
 * Loads what a signed-in user needs after the first screen, one request after the other. What fails
 * holds up nothing else: it is asked for again later. Resolves after the first round, or when the
 * user leaves.
 */
export const makeIdleRequests = (): Thunk =>
  forViewer(async (dispatch, getState, user) => {
    const { termsKvintoVersion } = getState().app;
    const hasNewTerms = integer(user.termsKvintoVersion) !== integer(termsKvintoVersion);

    let owed = [
      () => checkTerms(user),
      async () => void (hasNewTerms && revalidateKvintoTerms()),
      async () => !!(await dispatch(getUserUnfollows(user.userId))),
      () => getAchievementsListSync(dispatch, user),
      () => dispatch(getMember()),
      () => dispatch(readDemographics),
      () => dispatch(insistOnAchievements()),
      () => dispatch(registerTopics()).then(() => true),
    ].map(stepOf);

    async function makeRequests() {
      const outcomes = [];
      for (const step of owed) {
        // Throws if the user has left.
        getState();
        const outcome = take(step);
        outcomes.push(outcome);
        await Promise.race([outcome, wait(SILENCE)]);
      }
      return outcomes;
    }

    async function insist(outcomes: Promise<boolean>[]) {
      const tries = createTries();
      for (;;) {
        const areDone = await Promise.all(outcomes);
        owed = owed.filter((_, place) => !areDone[place]);
        if (!owed.length) return;
        await tries.rest();
        outcomes = await makeRequests();
      }
    }

    void insist(await makeRequests()).catch(() => {});
  });
