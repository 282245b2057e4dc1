import { createHash } from 'node:crypto';

/** The seed of the tests that do random things. `SEED=7` takes another. */
export const SEED = Number(process.env.SEED ?? 1);

/** Random numbers that depend only on the seed and these names. */
export function chanceOf(...names: (string | number)[]) {
  let draws = 0;
  const below = (limit: number) =>
    createHash('sha256')
      .update([SEED, ...names, draws++].join(' '))
      .digest()
      .readUInt32BE() % limit;
  return { below, oneOf: <T>(items: readonly T[]) => items[below(items.length)] };
}

export type Chance = ReturnType<typeof chanceOf>;
