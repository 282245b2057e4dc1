import { createHash } from 'node:crypto';

/** Of the tests that draw what happens; `SEED=7` chooses another. */
export const SEED = Number(process.env.SEED ?? 1);

/** Draws that follow from the seed and the names alone, whatever is drawn under other names. */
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
