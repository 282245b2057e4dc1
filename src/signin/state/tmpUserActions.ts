import { handedDown } from '@/backend/handedDown';
import { setNewTokensTmp, type TokenRecord } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { action, type Thunk } from '@/core/store/actions';

/** The user being built while a person signs in or registers. */
export interface SignInRecord extends Partial<UserRecord> {
  phone?: string;
  /** The step of the sign-in sheet to show. */
  signInProgress?: number;
  flow?: 'login' | 'register';
  profile?: { color?: string; imageUrl?: string } | null;
  /** Proves that a code is redeemed where it was asked for. */
  secret?: string;
  needTerms?: 0 | 1;
}

/** Lays fields over the record of whoever is signing in; a service's answer does as it comes. */
export const updateUser = action<SignInRecord>('updateUser');
export const tmpCleanup = action('CLEAR');
export const setStep = action<number>('setStep');
export const removeEmail = action('removeEmail');
export const removePhone = action('removePhone');

/** Swaps a renewed pair in, and gives the record that then holds it. */
export const newTokensTmp =
  (tokens: TokenRecord): Thunk<Promise<SignInRecord>> =>
  async (_dispatch, getState) => {
    await handedDown.dispatchKept(setNewTokensTmp(tokens));
    return getState().tmpUser.user;
  };
