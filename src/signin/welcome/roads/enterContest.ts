import { requestPalvoProfile } from '@/signin/state/requestPalvoProfile';
import { login } from '@/signin/state/session/login';
import { Step } from '@/signin/state/Step';
import type { SignInRecord } from '@/signin/state/tmpUserActions';
import { typeOf, type Road } from './Road';

/** Lets an account into the contest. One that the contest doesn't know tells its birth year first. */
export const enterContest =
  (record: SignInRecord): Road =>
  (dispatch) =>
    dispatch(login(record)).then(
      () => ({}),
      (failure) => (typeOf(failure) === 'USER_NOT_FOUND_KVINTO' ? { step: Step.birthYear } : {}),
    );

/** Goes on with an account that has shown its codes. */
export const enterVerified = (): Road => async (dispatch, getState) => {
  const record = (await dispatch(requestPalvoProfile())) ?? getState().tmpUser.user;
  return record.flow === 'register' ? { step: Step.birthYear } : dispatch(enterContest(record));
};
