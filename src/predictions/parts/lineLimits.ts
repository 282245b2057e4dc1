/** How many squares fit in a row. */
export const ROW = 6;

function limitsOfTwo(a: number, b: number): number[] {
  if (a + b <= ROW) return [a, b];
  const first = Math.min(a, 4);
  return [first, Math.min(b, ROW - first)];
}

function limitsOfThree(a: number, b: number, c: number): number[] {
  const singles = Number(b === 1) + Number(c === 1);
  const first = Math.min(a, 2 + singles);
  if (singles) {
    const left = ROW - singles - first;
    return [first, ...[b, c].map((size) => (size === 1 ? 1 : Math.min(size, left)))];
  }
  const second = Math.min(b, first === 1 ? 3 : 2);
  return [first, second, c === ROW - first - second ? c : 2];
}

/**
 * A prediction has groups of places, such as those that lead to the final. Returns how many squares
 * each group gets if all groups must fit in one row. The other places of a group are drawn as a
 * stack under its last square. `undefined` unless there are two or three groups.
 */
export function lineLimits(sizes: number[]): number[] | undefined {
  const [a, b, c] = sizes;
  if (sizes.length === 2) return limitsOfTwo(a, b);
  return sizes.length === 3 ? limitsOfThree(a, b, c) : undefined;
}
