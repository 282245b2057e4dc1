/*
 * Lays the account that the tokens open over the sign-in record, so the account's fields win where
 * both have them.
 */
import { requestUser } from '@/backend/accounts/accountClient';
import type { Thunk } from '@/core/store/actions';
import type { SignInRecord } from '../tmpUserActions';

/** Reads the account to which the record's tokens belong. */
export const tavoLogin =
  (user: SignInRecord): Thunk<Promise<SignInRecord>> =>
  async () => {
    const { accessToken, refreshToken } = user;
    try {
      const account = await requestUser({ accessToken, refreshToken });
      return { ...user, ...account };
    } catch (failure) {
      // Rethrows the same failure object, so its code survives and the catcher also gets the
      // record.
      throw Object.assign(failure as object, { user });
    }
  };
