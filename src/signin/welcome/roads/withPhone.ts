import { addPhone, validatePhone } from '../../state/ways/phoneSignIn';
import { Step } from '../../state/Step';
import { enterVerified } from './enterContest';
import { typeOf, type Road } from './Road';

const NO_NUMBER = ['INVALID_REQUEST', 'INVALID_INPUT'];

/** Sends a code by SMS. */
export const askForPhoneCode =
  (phone: string): Road =>
  (dispatch, getState) =>
    dispatch(addPhone(phone, getState().tmpUser.user)).then(
      () => ({ step: Step.phoneCode }),
      (failure) => ({ isRefused: NO_NUMBER.includes(typeOf(failure) ?? '') }),
    );

/** Sends another code to the same number. */
export const resendPhoneCode = (): Road => (dispatch, getState) => {
  const { user } = getState().tmpUser;
  return dispatch(addPhone(user.phone ?? '', user)).then(
    () => ({ isRefused: false }),
    () => ({ isRefused: true }),
  );
};

export const redeemPhoneCode =
  (code: string): Road =>
  async (dispatch, getState) => {
    const { user } = getState().tmpUser;
    try {
      await dispatch(validatePhone(code, user.phone ?? '', user));
    } catch {
      return { isRefused: true };
    }
    return dispatch(enterVerified());
  };
