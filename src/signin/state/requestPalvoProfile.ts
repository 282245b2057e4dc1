import { putProfile, requestProfile, submitUpdateProfile } from '@/backend/accounts/profileClient';
import { currentUser } from '@/backend/user/currentUser';
import { receivedUser } from '@/backend/user/receivedUser';
import { withoutStale } from '@/backend/user/withoutStale';
import { profileUpdated } from '@/backend/user/userEvents';
import { profileOwed } from '@/core/life/lifeActions';
import { failureCode } from '@/core/values/failures';
import type { Thunk } from '@/core/store/actions';
import { updateUser, type SignInRecord } from './tmpUserActions';

async function profileOf(user: SignInRecord) {
  const read = () => requestProfile(user, receivedUser);
  const create = () => putProfile(user, receivedUser);
  if (user.flow === 'register') return create().catch(read);
  return read().catch((failure) => {
    if (failureCode(failure) !== 'NOT_FOUND') throw failure;
    // There is no profile yet, perhaps because the call that should have created it was lost.
    return create();
  });
}

/**
 * Reads the profile of `given`, who is signed in. Without `given`, reads that of the person who is
 * signing in. If the account has no profile yet, this creates one. If the profile can't be read,
 * `readOwedProfile` asks again later. Resolves with the person's record or, if somebody else has
 * signed in meanwhile, with theirs. `null` if nobody is signed in any more.
 */
export const requestPalvoProfile =
  (given: SignInRecord | false = false): Thunk<Promise<SignInRecord | null>> =>
  async (dispatch, getState) => {
    const target = () => (given ? currentUser(getState()) : getState().tmpUser.user);
    const user = given || getState().tmpUser.user;
    const profile = await withoutStale(profileOf(user)).catch(() => null);
    // If somebody else has signed in meanwhile, they mustn't get this profile.
    const isStill = target()?.userId === user.userId;
    if (isStill) dispatch(profileOwed(!profile));
    if (profile && isStill) dispatch(given ? profileUpdated(profile) : updateUser(profile));
    const { birthYear } = user;
    // An earlier call to save the birth year has failed, so save it now.
    if (given && profile && !profile.birthYear && birthYear) {
      void submitUpdateProfile({ birthYear }, user).catch(() => undefined);
    }
    return target();
  };
