import { integer } from '../values/integer';
import { OLDEST } from './juries';

/** The viewer group of a birth year; the youngest one for a year that fits nobody. */
export function juryNumber(birthYear: number | string): number {
  const age = new Date().getFullYear() - integer(birthYear);
  return age >= 0 ? OLDEST.findIndex((oldest) => age <= oldest) + 1 || 1 : 1;
}
