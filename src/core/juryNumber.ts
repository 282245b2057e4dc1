import { integer } from './integer';

/** The oldest age of each viewer group, from group 1 on. */
const OLDEST = [9, 15, 29, 44, 59, 74, 120];

/** The viewer group of a birth year; the youngest one for a year that fits nobody. */
export function juryNumber(birthYear: number | string): number {
  const age = new Date().getFullYear() - integer(birthYear);
  return age >= 0 ? OLDEST.findIndex((oldest) => age <= oldest) + 1 || 1 : 1;
}
