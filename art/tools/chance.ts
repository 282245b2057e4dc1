import { randomFrom } from '../../scripts/assets/random';

export type Chance = () => number;

/** The same numbers for the same name, so that a picture is the same at each start. */
export function chanceOf(name: string): Chance {
  let seed = 2166136261;
  for (const char of name) seed = Math.imul(seed ^ char.charCodeAt(0), 16777619);
  return randomFrom(seed);
}

export const pick = <Item>(items: readonly Item[], chance: Chance): Item =>
  items[Math.floor(chance() * items.length)];
