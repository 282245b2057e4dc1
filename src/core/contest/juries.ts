import { integer } from '../values/numbers';
import { YOUNGEST_IN_GROUP } from './rules';

/** A viewer group: the birth years that belong to it, newest first, and its ages as text. */
export interface Jury {
  years: [newest: number, oldest: number];
  jury: number;
  span: string;
}

/** The lowest age that a viewer may give. */
export const YOUNGEST = YOUNGEST_IN_GROUP[0];
/** The highest age that a viewer may give. */
export const OLDEST = 120;

/**
 * The viewer groups in a given year, each at the index of its number. Nobody belongs to group 0.
 */
export function juriesOf(year: number): [Record<string, never>, ...Jury[]] {
  const groups = YOUNGEST_IN_GROUP.map((from, index): Jury => {
    const isLast = index === YOUNGEST_IN_GROUP.length - 1;
    const to = isLast ? OLDEST : YOUNGEST_IN_GROUP[index + 1] - 1;
    return {
      years: [year - from, year - to],
      jury: index + 1,
      span: isLast ? `${from} + ` : `${from} - ${to}`,
    };
  });
  return [{}, ...groups];
}

/** The viewer group of a birth year. A year that fits no group gets the youngest one. */
export function juryNumber(birthYear: number | string): number {
  const age = new Date().getFullYear() - integer(birthYear);
  return age <= OLDEST ? YOUNGEST_IN_GROUP.filter((youngest) => age >= youngest).length || 1 : 1;
}
