import { requestUser } from '@/backend/accounts/accountClient';
import type { Thunk } from '@/core/store/actions';
import type { SignInRecord } from '../tmpUserActions';

/** Lays the account that a pair of tokens opens over the record that holds them. */
export const tavoLogin =
  (given: SignInRecord | SignInRecord[]): Thunk<Promise<SignInRecord>> =>
  async () => {
    // A call that was repeated after new terms gives the answers of all that waited, its own first.
    const user = Array.isArray(given) ? given[0] : given;
    const { accessToken, refreshToken } = user;
    try {
      const account = await requestUser({ accessToken, refreshToken });
      return { ...user, ...account };
    } catch (failure) {
      throw { ...(failure as object), user };
    }
  };
