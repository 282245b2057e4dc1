import { currentYear } from '@/core/calendar';
import { OLDEST_CHILD } from '@/core/contest/rules';
import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import { currentUser } from './currentUser';
import type { UserRecord } from './userRecord';

const MAY_ACT = ['approved', 'not-needed'];

/** Whether somebody born in `birthYear` is a child. true if the year isn't known. */
export const isChild = (birthYear: unknown): boolean =>
  !(currentYear() - integer(birthYear) > OLDEST_CHILD);

/**
 * Whether somebody sees the reduced app for children: a child without a guardian's approval, or
 * anybody whose birth year isn't known. With `byAgeAlone`, the approval doesn't count.
 */
export function isMinor(user: Partial<UserRecord> | null, byAgeAlone = false): boolean {
  if (!user?.birthYear) return true;
  if (!isChild(user.birthYear)) return false;
  return byAgeAlone || !MAY_ACT.includes(user.guardianStatus?.state ?? '');
}

/** Whether the viewer sees the reduced app for children. true if nobody is signed in. */
export const viewerIsMinor = (state: Pick<RootState, 'user'>): boolean =>
  isMinor(currentUser(state));
