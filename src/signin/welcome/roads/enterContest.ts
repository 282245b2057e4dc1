import { meaningOf } from '@/core/values/failures';
import { requestPalvoProfile } from '@/signin/state/requestPalvoProfile';
import { login } from '@/signin/state/session/login';
import { Step } from '@/signin/state/Step';
import type { SignInRecord } from '@/signin/state/tmpUserActions';
import { typeOf, type Road } from './Road';

/**
 * Signs an account in to the contest. If the contest doesn't know it, the next step asks for the
 * birth year.
 */
export const enterContest =
  (record: SignInRecord, hasSeenIntro?: boolean): Road =>
  (dispatch) =>
    dispatch(login(record, hasSeenIntro)).then(
      () => ({}),
      (failure) =>
        typeOf(failure) === 'USER_NOT_FOUND_KVINTO'
          ? { step: Step.birthYear }
          : { hasNoAnswer: meaningOf(failure) === 'noAnswer' },
    );

/** Goes on with an account whose codes were right. */
export const enterVerified = (): Road => async (dispatch, getState) => {
  const record = (await dispatch(requestPalvoProfile())) ?? getState().tmpUser.user;
  return record.flow === 'register' ? { step: Step.birthYear } : dispatch(enterContest(record));
};
