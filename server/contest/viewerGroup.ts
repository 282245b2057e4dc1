import { YOUNGEST_IN_GROUP } from '../../src/core/contest/rules';

/** The viewer group of a birth year, 1 to 7; 0 for the very youngest. */
export function viewerGroup(birthYear: number): number {
  const age = new Date().getFullYear() - birthYear;
  return YOUNGEST_IN_GROUP.filter((youngest) => age >= youngest).length;
}
