import { currentYear } from '@/core/calendar';
import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import { currentUser } from './currentUser';
import type { UserRecord } from './userRecord';

const OLDEST_CHILD = 13;
const MAY_ACT = ['approved', 'not-needed'];

/** Whether somebody born in a year is still a child; so is whoever tells none. */
export const isChild = (birthYear: unknown): boolean =>
  !(currentYear() - integer(birthYear) > OLDEST_CHILD);

/**
 * Whether somebody sees the reduced app of a child: one without a guardian's approval, which
 * `byAgeAlone` leaves out of account.
 */
export function isMinor(user: Partial<UserRecord> | null, byAgeAlone = false): boolean {
  if (!user?.birthYear) return true;
  if (!isChild(user.birthYear)) return false;
  return byAgeAlone || !MAY_ACT.includes(user.guardianStatus?.state ?? '');
}

/** Whether whoever is signed in sees the reduced app; so does nobody at all. */
export const viewerIsMinor = (state: Pick<RootState, 'user'>): boolean =>
  isMinor(currentUser(state));
