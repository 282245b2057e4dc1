import { handedDown } from '@/backend/handedDown';
import { setNewTokensTmp, type TokenRecord } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { action, type Thunk } from '@/core/store/actions';

/** The data of a person who is signing in or registering. */
export interface SignInRecord extends Partial<UserRecord> {
  phone?: string;
  /** The step of the sign-in sheet to show. */
  signInProgress?: number;
  flow?: 'login' | 'register';
  profile?: { color?: string; imageUrl?: string } | null;
  /** Proves that a code is used on the device that has asked for it. */
  secret?: string;
  /** When that code was asked for, by the device's clock, in milliseconds. */
  secretAt?: number;
  /**
   * 1 if the account must accept new terms. 0 once it has: if the sign-in fails after that, the
   * next press doesn't accept them again.
   */
  needTerms?: 0 | 1;
  /**
   * The last code from a mail that the viewer has entered, unless the service has refused it.
   * `isTaken` once the service has accepted it.
   */
  triedCode?: { code: string; isTaken: boolean } | null;
}

/**
 * Adds fields to the record of the person who is signing in. Pass a service's answer as it is: the
 * store gives its fields the names and types that the app uses.
 */
export const updateUser = action<SignInRecord>('updateUser');
export const tmpCleanup = action('CLEAR');
export const setStep = action<number>('setStep');
export const removeEmail = action('removeEmail');
export const removePhone = action('removePhone');

/** Stores new tokens for the person who is signing in. */
export const newTokensTmp =
  (tokens: TokenRecord): Thunk<Promise<SignInRecord>> =>
  async (_dispatch, getState) => {
    await handedDown.dispatchKept(setNewTokensTmp(tokens));
    return getState().tmpUser.user;
  };
