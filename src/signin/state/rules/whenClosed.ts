import { TYPE_AP, TYPE_GO } from '@/core/contest/appActions';
import type { SignInRecord } from '../tmpUserActions';

/** Whether the person who is signing in has an account at the account service. */
export const hasAccount = ({ accessToken, refreshToken, accounts }: SignInRecord): boolean =>
  !!accessToken && !!refreshToken && !!accounts;

function isComplete({ type, userId, jury, ...record }: SignInRecord, termsVersion: number) {
  const hasAgreed = record.termsVersion === termsVersion && !!record.termsKvintoVersion;
  const isKnown = !!userId && typeof jury === 'number' && jury >= 0;
  return hasAgreed && isKnown && (type === TYPE_GO || type === TYPE_AP);
}

/**
 * What to do when the viewer closes the sheet during a sign-in. "login": log in, because nothing is
 * missing. "resume": when the sheet opens again, it offers to go on with the account.
 */
export function whenClosed(
  record: SignInRecord,
  termsVersion: number,
): 'nothing' | 'resume' | 'login' {
  if (!hasAccount(record)) return 'nothing';
  return isComplete(record, termsVersion) ? 'login' : 'resume';
}
