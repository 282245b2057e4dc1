import { submitPhone, submitValidatePhone } from '@/backend/accounts/accountClient';
import { TYPE_PHONE } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { failSignIn, type FailureRules } from '../failSignIn';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { updateUser, type SignInRecord } from '../tmpUserActions';
import { ALERT_LAYOUT_SIGNIN } from './emailSignIn';

const AREA = 'loginActionsEmail';

const numberRules: FailureRules = {
  INVALID_REQUEST: { isQuiet: true },
  INVALID_INPUT: { isQuiet: true },
  TOO_MANY_REQUESTS: { as: 'PHONE_TOO_MANY_REQUESTS' },
  USER_NOT_FOUND: { as: 'PHONE_USER_NOT_FOUND' },
};

const codeRules: FailureRules = {
  ...numberRules,
  INVALID_SECRET: { isQuiet: true },
  INVALID_CODE: { isQuiet: true },
};

/** Sends a code to a phone number, to confirm it for the account. */
export const addPhone =
  (phone: string, user: SignInRecord): Thunk<Promise<object>> =>
  async (dispatch) => {
    try {
      const reply = await submitPhone({ phone }, user);
      dispatch(updateUser({ phone }));
      return reply;
    } catch (failure) {
      return dispatch(failSignIn(failure, numberRules, [AREA, 'addPhone', ALERT_LAYOUT_SIGNIN]));
    }
  };

export const validatePhone =
  (code: string, phone: string, user: SignInRecord): Thunk<Promise<true>> =>
  async (dispatch) => {
    try {
      await submitValidatePhone({ code }, user);
    } catch (failure) {
      return dispatch(failSignIn(failure, codeRules, [AREA, 'validatePhone', ALERT_LAYOUT_SIGNIN]));
    }
    const accounts = user.accounts ?? [];
    if (!accounts.some(({ type }) => type === TYPE_PHONE)) {
      const confirmed = { type: TYPE_PHONE, value: phone, verified: true };
      dispatch(updateUser({ accounts: [...accounts, confirmed] }));
    }
    dispatch(requestPalvoProfile()).catch(() => undefined);
    return true;
  };
