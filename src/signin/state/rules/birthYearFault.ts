import { currentYear } from '@/core/calendar';

const YOUNGEST = 3;
const OLDEST = 120;

/** What is wrong with a birth year that somebody has typed. */
export function birthYearFault(year: number): 'tooOld' | 'tooYoung' | null {
  if (year < currentYear() - OLDEST) return 'tooOld';
  return year > currentYear() - YOUNGEST ? 'tooYoung' : null;
}
