/*
 * Requests an SMS code for a phone number and redeems it. Each road reads the sign-in's record
 * from `tmpUser.user` and resolves to what follows, or to `isRefused` for wrong input; other
 * failures are rethrown. Redeeming takes the number from that record, not from its caller, so it
 * must be stored there first.
 */
import { TYPE_PHONE } from '@/core/contest/appActions';
import { failureCode } from '@/core/values/failures';
import { isWrongCode } from '../../state/rules/isWrongCode';
import { tavoLogin } from '../../state/session/tavoLogin';
import { addPhone, validatePhone } from '../../state/ways/phoneSignIn';
import { Step } from '../../state/Step';
import { updateUser, type SignInRecord } from '../../state/tmpUserActions';
import { enterVerified } from './enterContest';
import type { Road } from './Road';

const NO_NUMBER = ['INVALID_REQUEST', 'INVALID_INPUT'];

/** Sends a code by SMS. */
export const askForPhoneCode =
  (phone: string): Road =>
  async (dispatch, getState) => {
    try {
      await dispatch(addPhone(phone, getState().tmpUser.user));
    } catch (failure) {
      if (NO_NUMBER.includes(failureCode(failure))) return { isRefused: true };
      throw failure;
    }
    return { step: Step.phoneCode };
  };

/** Sends another code to the same number. */
export const resendPhoneCode = (): Road => async (dispatch, getState) => {
  const { isRefused = false } = await dispatch(
    askForPhoneCode(getState().tmpUser.user.phone ?? ''),
  );
  // The viewer has typed no number here that could be marked as wrong, so a refusal leads back to
  // the number's own step.
  return isRefused ? { step: Step.phone } : { isRefused };
};

/**
 * The text must match exactly: `+46701740605` doesn't confirm `0701740605`.
 */
const hasConfirmed = ({ accounts }: SignInRecord, phone: string) =>
  !!accounts?.some(
    ({ type, value, verified }) => type === TYPE_PHONE && verified && value === phone,
  );

/**
 * Checks a code from an SMS. The service takes it only once, so after a lost answer the account
 * tells whether the number is confirmed.
 */
export const redeemPhoneCode =
  (code: string): Road =>
  async (dispatch, getState) => {
    const { user } = getState().tmpUser;
    const { phone = '' } = user;
    if (hasConfirmed(user, phone)) return dispatch(enterVerified());
    try {
      await dispatch(validatePhone(code, phone, user));
    } catch (failure) {
      // If this call fails too, `user` stands in. It was unconfirmed above, so the first failure
      // then decides.
      const account = await dispatch(tavoLogin(user)).catch(() => user);
      if (!hasConfirmed(account, phone)) {
        if (!isWrongCode(failure)) throw failure;
        return { isRefused: true };
      }
      dispatch(updateUser(account));
    }
    return dispatch(enterVerified());
  };
