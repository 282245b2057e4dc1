/*
 * Checks a birth year against the contest's age limits by calendar year; both limits pass.
 */
import { currentYear } from '@/core/calendar';
import { OLDEST, YOUNGEST } from '@/core/contest/juries';

export function birthYearFault(year: number): 'tooOld' | 'tooYoung' | null {
  if (year < currentYear() - OLDEST) return 'tooOld';
  return year > currentYear() - YOUNGEST ? 'tooYoung' : null;
}
