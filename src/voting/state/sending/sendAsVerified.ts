import { readAccounts } from '@/backend/accounts/readAccounts';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Thunk } from '@/core/store/actions';
import { failureCode, meaningOf } from '@/core/values/failures';
import { verifiedAccount } from './verifiedAccount';

/**
 * Hearts need a verified account. The app may know an outdated one, or none, because viewers can
 * also verify one elsewhere. So after `NOT_VERIFIED`, this reads the accounts again, and sends the
 * hearts once more.
 */
export const sendAsVerified =
  (user: UserRecord, send: (verified: string | null) => Promise<unknown>): Thunk =>
  async (dispatch) => {
    try {
      await send(verifiedAccount(user));
    } catch (refusal) {
      if (failureCode(refusal).toUpperCase() !== 'NOT_VERIFIED') throw refusal;
      const accounts = await dispatch(readAccounts(user)).catch((failure) => {
        // If the accounts can't be read just now, report that instead of the refusal. The hearts
        // then wait, and aren't given up.
        throw meaningOf(failure) === 'no' ? refusal : failure;
      });
      const verified = verifiedAccount({ accounts });
      if (!verified) throw refusal;
      await send(verified);
    }
  };
