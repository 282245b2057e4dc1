/*
 * Confirms a phone number for the account of the person who is signing in. `addPhone` has a code
 * sent and stores the number, then `validatePhone` submits the code and marks the number as
 * verified in the stored list of accounts. Both take the user as an argument and don't read the
 * store, so the caller must pass a current record.
 */
import { submitPhone, submitValidatePhone } from '@/backend/accounts/accountClient';
import { TYPE_PHONE } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { failSignIn, type FailureRules } from '../failSignIn';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { cleanPhone, fullPhone } from '../rules/phoneNumber';
import { updateUser, type SignInRecord } from '../tmpUserActions';
import { ALERT_LAYOUT_SIGNIN } from './emailSignIn';

const AREA = 'loginActionsEmail';

const numberRules: FailureRules = {
  PHONE_ALREADY_ADDED: { isQuiet: true },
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

const isSame = (one: string, other: string) =>
  fullPhone(cleanPhone(one)) === fullPhone(cleanPhone(other));

/** Sends a code to a phone number, to confirm it for the account. */
export const addPhone =
  (phone: string, user: SignInRecord): Thunk<Promise<object>> =>
  async (dispatch) => {
    try {
      const reply = await submitPhone({ phone }, user);
      // Runs only after the service has accepted the number, so a refused one never gets into the
      // record.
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
    // The account may by now list the number in another form than the viewer has typed, such as
    // with +46.
    const entered = accounts.find(({ type, value }) => type === TYPE_PHONE && isSame(value, phone));
    const confirmed = { type: TYPE_PHONE, value: entered?.value ?? phone, verified: true };
    // Drops every phone entry, not just the matching one: an email and two phones become the email
    // and the confirmed phone. Without any accounts, the list holds just the confirmed phone.
    const others = accounts.filter(({ type }) => type !== TYPE_PHONE);
    dispatch(updateUser({ accounts: [...others, confirmed] }));
    // Not awaited, and its failure is ignored: the number is already confirmed, so a failed
    // profile request mustn't turn this into a rejection.
    dispatch(requestPalvoProfile()).catch(() => undefined);
    return true;
  };
