import { integer } from '../values/numbers';

/** A viewer group: the birth years that belong to it, newest first, and its ages as text. */
export interface Jury {
  years: [newest: number, oldest: number];
  jury: number;
  span: string;
}

/** The lowest age that a viewer may give. */
export const YOUNGEST = 3;

/** The oldest age of each viewer group, from group 1 on. */
const OLDEST = [9, 15, 29, 44, 59, 74, 120];

/** Viewer groups 1 to 7 of a year, indexed by their number; nobody belongs to group 0. */
export function juriesOf(year: number): [Record<string, never>, ...Jury[]] {
  const groups = OLDEST.map((to, index): Jury => {
    const from = index === 0 ? YOUNGEST : OLDEST[index - 1] + 1;
    const isLast = index === OLDEST.length - 1;
    return {
      years: [year - from, year - to],
      jury: index + 1,
      span: isLast ? `${from} + ` : `${from} - ${to}`,
    };
  });
  return [{}, ...groups];
}

/** The viewer group of a birth year; the youngest one for a year that fits nobody. */
export function juryNumber(birthYear: number | string): number {
  const age = new Date().getFullYear() - integer(birthYear);
  return age >= 0 ? OLDEST.findIndex((oldest) => age <= oldest) + 1 || 1 : 1;
}
