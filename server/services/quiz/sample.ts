import type { Chance } from '../../../art/tools/random';

/** Returns `count` different items in random order. */
export function sample<Item>(items: readonly Item[], count: number, chance: Chance): Item[] {
  const left = [...items];
  return Array.from(
    { length: Math.min(count, items.length) },
    () => left.splice(Math.floor(chance() * left.length), 1)[0]!,
  );
}
