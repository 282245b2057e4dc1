import { TYPE_EMAIL, TYPE_PHONE } from '@/core/contest/appActions';
import type { SignInRecord } from '../tmpUserActions';

/** The account also lists a number that was only entered. */
export const hasConfirmedPhone = ({ accounts }: SignInRecord): boolean =>
  !!accounts?.some(({ type, verified }) => type === TYPE_PHONE && verified);

/** Without a confirmed number, the hearts of an account by mail wouldn't count. */
export const lacksPhone = (record: SignInRecord): boolean =>
  record.type === TYPE_EMAIL && !hasConfirmedPhone(record);
