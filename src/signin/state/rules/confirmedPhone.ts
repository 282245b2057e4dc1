import { TYPE_EMAIL, TYPE_PHONE } from '@/core/contest/appActions';
import type { SignInRecord } from '../tmpUserActions';

/** `verified` matters, because the account also lists a number that was only entered. */
export const hasConfirmedPhone = ({ accounts }: SignInRecord): boolean =>
  !!accounts?.some(({ type, verified }) => type === TYPE_PHONE && verified);

/**
 * Whether an account with an e-mail sign-in still needs a confirmed phone number. Without one, its
 * hearts wouldn't count.
 */
export const lacksPhone = (record: SignInRecord): boolean =>
  record.type === TYPE_EMAIL && !hasConfirmedPhone(record);
