import { integer } from './numbers';

/**
 * Whether two lists hold the same elements, lists inside them included.
 * @public A helper for any feature.
 */
export const isEqual = (one: readonly unknown[], other?: readonly unknown[]): boolean =>
  one.length === other?.length &&
  one.every((element, at) => {
    const partner = other[at];
    if (Array.isArray(element) && Array.isArray(partner)) return isEqual(element, partner);
    return element === partner;
  });

/**
 * Whether a competition ends with plain places: first, second, third, as the final does. In other
 * competitions, a place stands for an outcome, such as going on to the final.
 */
export const isSequential = (positions: Record<string, unknown> = {}): boolean =>
  Object.entries(positions)
    .map(([place, value]) => [integer(place), integer(value)])
    .every(([place, value]) => value < 1 || place === value);

/**
 * Makes a call for each element, one after the other.
 * @public A helper for any feature.
 */
export async function asyncForEach<Element>(
  list: readonly Element[],
  call: (element: Element, at: number, list: readonly Element[]) => Promise<unknown>,
): Promise<void> {
  for (const [at, element] of list.entries()) await call(element, at, list);
}

/** A copy in random order. */
export function shuffled<Item>(items: readonly Item[]): Item[] {
  return items
    .map((item) => ({ item, order: Math.random() }))
    .sort((one, other) => one.order - other.order)
    .map(({ item }) => item);
}
