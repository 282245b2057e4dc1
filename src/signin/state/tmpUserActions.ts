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
  /** When that code was asked for, in the device's milliseconds. */
  secretAt?: number;
  /** 1 if an account must accept new terms. 0 once it has, though its owner may not be in yet. */
  needTerms?: 0 | 1;
  /**
   * The last code from a mail that was tried and not refused. `isTaken` once the service has
   * accepted it.
   */
  triedCode?: { code: string; isTaken: boolean } | null;
}

/**
 * Adds fields to the record of the person who is signing in. They may come directly from a service.
 */
export const updateUser = action<SignInRecord>('updateUser');
export const tmpCleanup = action('CLEAR');
export const setStep = action<number>('setStep');
export const removeEmail = action('removeEmail');
export const removePhone = action('removePhone');

/** Stores new tokens. Returns the record that has them. */
export const newTokensTmp =
  (tokens: TokenRecord): Thunk<Promise<SignInRecord>> =>
  async (_dispatch, getState) => {
    await handedDown.dispatchKept(setNewTokensTmp(tokens));
    return getState().tmpUser.user;
  };
