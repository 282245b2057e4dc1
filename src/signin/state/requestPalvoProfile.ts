import { putProfile, requestProfile } from '@/backend/accounts/profileClient';
import { currentUser } from '@/backend/user/currentUser';
import { receivedUser } from '@/backend/user/receivedUser';
import { profileUpdated } from '@/backend/user/userEvents';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { updateUser, type SignInRecord } from './tmpUserActions';

/** The profile in an answer; a failure, or a call that waits for new terms, brings none. */
function profileIn(answer: unknown): object | undefined {
  const { accessToken: _a, refreshToken: _r, ...profile } = v.tryRead(receivedUser, answer) ?? {};
  return profile.userId ? profile : undefined;
}

/**
 * Reads the profile of the given signed-in user or, without one, of whoever is signing in; a new
 * account gets its profile first. Gives the record, which stays as it was when that fails.
 */
export const requestPalvoProfile =
  (given: SignInRecord | false = false): Thunk<Promise<SignInRecord | null>> =>
  async (dispatch, getState) => {
    const target = () => (given ? currentUser(getState()) : getState().tmpUser.user);
    const user = given || getState().tmpUser.user;

    const created = user.flow === 'register' && profileIn(await putProfile(user));
    const profile = created || profileIn(await requestProfile(user));
    // Somebody else may have signed in while the service took its time.
    const isStill = target()?.userId === user.userId;
    if (profile && isStill) dispatch(given ? profileUpdated(profile) : updateUser(profile));
    return target();
  };
