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

/** Reads the account again, and tells whether its phone number is confirmed by now. */
const isConfirmed = (): Thunk<Promise<boolean>> => async (dispatch, getState) => {
  const account = await dispatch(tavoLogin(getState().tmpUser.user)).catch(() => null);
  if (account) dispatch(updateUser(account));
  return hasConfirmedPhone(getState().tmpUser.user);
};

/**
 * The viewer has entered a phone number, but the account has one already. If that older number is
 * confirmed, they are signed in. If not, they can type the code that was sent to it.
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

export const resendPhoneCode = (): StepAction => async (dispatch, getState) => {
  const { isRefused = false, step } = await dispatch(
    askForPhoneCode(getState().tmpUser.user.phone ?? ''),
  );
  if (isRefused) return { step: Step.phone };
  return step === Step.phoneCode ? { isRefused } : { step };
};

/**
 * Checks a code from an SMS. The service takes each code only once. So if its answer was lost and
 * the code is refused now, the account tells whether the number is confirmed already.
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
