import { errorCheck } from '@/backend/errorCheck';
import { TYPE_PHONE } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { hasConfirmedPhone } from '../../state/rules/confirmedPhone';
import { isWrongCode } from '../../state/rules/isWrongCode';
import { cleanPhone, fullPhone } from '../../state/rules/phoneNumber';
import { tavoLogin } from '../../state/session/tavoLogin';
import { ALERT_LAYOUT_SIGNIN } from '../../state/ways/emailSignIn';
import { addPhone, validatePhone } from '../../state/ways/phoneSignIn';
import { Step } from '../../state/Step';
import { updateUser } from '../../state/tmpUserActions';
import { enterVerified } from './enterContest';
import type { StepAction } from './StepAction';

/** Reads whether the account has a confirmed number after all. Only then its owner may go on. */
const isConfirmed = (): Thunk<Promise<boolean>> => async (dispatch, getState) => {
  const account = await dispatch(tavoLogin(getState().tmpUser.user)).catch(() => null);
  if (account) dispatch(updateUser(account));
  return hasConfirmedPhone(getState().tmpUser.user);
};

/**
 * For a number that can't be added, because the account has one already. If that one isn't
 * confirmed yet, its code can still be typed.
 */
const goOnWithKnownPhone =
  (failure: unknown): StepAction =>
  async (dispatch, getState) => {
    if (await dispatch(isConfirmed())) return dispatch(enterVerified());
    await dispatch(errorCheck([failure, 'loginActionsEmail', 'addPhone', ALERT_LAYOUT_SIGNIN]));
    const { accounts } = getState().tmpUser.user;
    const entered = accounts?.find(({ type }) => type === TYPE_PHONE);
    if (!entered) return {};
    dispatch(updateUser({ phone: fullPhone(cleanPhone(entered.value)) }));
    return { step: Step.phoneCode };
  };

const NO_NUMBER = ['INVALID_REQUEST', 'INVALID_INPUT'];

/** Sends a code by SMS. */
export const askForPhoneCode =
  (phone: string): StepAction =>
  async (dispatch, getState) => {
    try {
      await dispatch(addPhone(phone, getState().tmpUser.user));
    } catch (failure) {
      if (NO_NUMBER.includes(failureCode(failure))) return { isRefused: true };
      if (failureCode(failure) !== 'PHONE_ALREADY_ADDED') throw failure;
      return dispatch(goOnWithKnownPhone(failure));
    }
    return { step: Step.phoneCode };
  };

/** Sends another code to the same number. */
export const resendPhoneCode = (): StepAction => async (dispatch, getState) => {
  const { isRefused = false, step } = await dispatch(
    askForPhoneCode(getState().tmpUser.user.phone ?? ''),
  );
  if (isRefused) return { step: Step.phone };
  return step === Step.phoneCode ? { isRefused } : { step };
};

/**
 * Checks a code from an SMS. The service takes it only once, so after a lost answer the account
 * tells whether the number is confirmed.
 */
export const redeemPhoneCode =
  (code: string): StepAction =>
  async (dispatch, getState) => {
    const { user } = getState().tmpUser;
    if (hasConfirmedPhone(user)) return dispatch(enterVerified());
    try {
      await dispatch(validatePhone(code, user.phone ?? '', user));
    } catch (failure) {
      if (!(await dispatch(isConfirmed()))) {
        if (!isWrongCode(failure)) throw failure;
        return { isRefused: true };
      }
    }
    return dispatch(enterVerified());
  };
