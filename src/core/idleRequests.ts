/*
 * Fetches what a signed-in user needs after the first screen, and registers the device for push
 * messages. `makeIdleRequests` notes the user at the start and then works through a list of steps
 * in order. The push registration comes last and turns its own failures into `false`.
 */
import { requestTermsStatus } from '@/backend/accountClient';
import { currentUser } from '@/backend/currentUser';
import { requestDemographic } from '@/backend/profileClient';
import { submitSnsRegister } from '@/backend/requests';
import { profileUpdated } from '@/backend/userEvents';
import { push } from '@/device/push';
import { getUserUnfollows } from '@/feed/feedActions';
import { getMember } from '@/groups/groupActions';
import { getAchievementsListSync, getUserAchievements } from '@/rewards/achievements';
import { revalidateKvintoTerms } from '@/signin/revalidateTerms';
import type { Dispatch, Thunk } from './actions';
import { setPushToken } from './appActions';
import { integer } from './integer';
import type { RootState } from './rootReducer';

/** Registers the device for the user's push topics; resolves with whether that was tried. */
export async function handleNotifications(dispatch: Dispatch, state: RootState): Promise<boolean> {
  const user = currentUser(state);
  if (!user?.accessToken) return false;
  try {
    if ((await push.permission()) !== 'granted') return false;
    const token = await push.token();
    await submitSnsRegister({ token, topics: state.app.pushTopics });
    // Stored only after the registration has succeeded. If an earlier call throws, the store keeps
    // the token it had.
    dispatch(setPushToken(token));
    return true;
  } catch {
    return false;
  }
}

/**
 * Turns `[{ prop: 'a', value: 1 }]` into `{ a: 1 }`. If a prop occurs twice, the last value wins.
 * Without a list, the result is an empty object.
 */
const readDemographics = (answer: { demographics?: { prop: string; value: unknown }[] }) =>
  Object.fromEntries((answer.demographics ?? []).map(({ prop, value }) => [prop, value]));

/**
 * What a signed-in user needs once the first screen is up, one request after the other. A failure
 * ends it, and so does the user's leaving.
 */
export const makeIdleRequests = (): Thunk<Promise<null | void>> => async (dispatch, getState) => {
  const user = currentUser(getState());
  if (!user) return null;
  const { termsKvintoVersion } = getState().app;
  const hasNewTerms = integer(user.termsKvintoVersion) !== integer(termsKvintoVersion);

  // These are functions, so that no request starts before its turn. `void` drops what
  // `revalidateKvintoTerms` returns, so the loop doesn't wait for it.
  const steps = [
    () => requestTermsStatus(user),
    async () => void (hasNewTerms && revalidateKvintoTerms()),
    () => dispatch(getUserUnfollows(user.userId)),
    () => getAchievementsListSync(dispatch, user),
    () => dispatch(getMember()),
    async () => dispatch(profileUpdated(readDemographics(await requestDemographic(user)))),
    () => dispatch(getUserAchievements()),
    () => handleNotifications(dispatch, getState()),
  ];
  for (const step of steps) {
    // A request under way still finishes after the user has changed, but no further step starts.
    if (getState().user.currentUserId !== user.userId) return;
    await step();
  }
};
