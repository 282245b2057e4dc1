import { currentYear } from '@/core/dates';
import type { UserRecord } from './userRecord';

const MAY_ACT = ['approved', 'not-needed'];

/**
 * Whether somebody sees the reduced app of a child: up to 13 years old and without a guardian's
 * approval, which `byAgeAlone` leaves out of account. Whoever tells no birth year counts as a child.
 */
export function isMinor(user: Partial<UserRecord> | null, byAgeAlone = false): boolean {
  if (!user?.birthYear) return true;
  if (currentYear() - Number(user.birthYear) > 13) return false;
  return byAgeAlone || !MAY_ACT.includes(user.guardianStatus?.state ?? '');
}
