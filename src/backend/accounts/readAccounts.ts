import type { Thunk } from '@/core/store/actions';
import { Failure } from '@/core/values/failures';
import { updateUserAccounts } from '../user/userEvents';
import type { Account, UserRecord } from '../user/userRecord';
import { requestUser } from './accountClient';

/** Reads the viewer's phone numbers and e-mail addresses, and whether they are confirmed. */
export const readAccounts =
  (user: UserRecord): Thunk<Promise<Account[]>> =>
  async (dispatch) => {
    const { userId = user.userId, accounts = user.accounts ?? [] } = await requestUser(user);
    // `refreshFetch` sends the call with the token of whoever is signed in, even if that is no
    // longer `user`. Then the answer is about somebody else.
    if (userId !== user.userId) throw new Failure();
    const address = accounts.find(({ type, verified }) => type === 'email' && verified)?.value;
    dispatch(updateUserAccounts({ userId, accounts }, address ?? user.email ?? ''));
    return accounts;
  };
