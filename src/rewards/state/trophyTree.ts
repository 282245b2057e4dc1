import * as v from '@/core/shapes';
import { membersOf } from '@/core/values/failures';

const CONTEST = 'Kvintora';

const text = v.maybe(v.string());

/**
 * Names only the fields that the app reads, but keeps all others too: the post about a won trophy
 * includes the whole record.
 */
const trophy = v.object({
  code: v.numeric,
  unlocked: v.maybe(v.boolean()),
  /** The ids of the avatar's items that the trophy unlocks. */
  unlocks: v.maybe(v.listOf(v.numeric)),
  image_locked: text,
  image_unlocked: text,
  description_locked: text,
  description_unlocked: text,
  sort_order: v.maybe(v.numeric),
});
export type Trophy = v.Infer<typeof trophy>;

export interface TrophyCategory {
  name: string;
  sort_order: number;
  slug: string;
  /** Whether these are the trophies of the ranks, which aren't shown. */
  hidden: boolean;
  trophies: Trophy[];
}

/**
 * Moves the members of `info` up into the item itself. If both have a member of the same name, the
 * one that comes later in the record counts.
 */
const flattened = (item: unknown) =>
  Object.fromEntries(
    Object.entries(membersOf(item)).flatMap(([name, value]) =>
      name === 'info' ? Object.entries(membersOf(value)) : [[name, value]],
    ),
  );

const childrenOf = <Item extends v.Shape>(item: Item) => {
  const inOrder = v.transform((items: Record<string, v.Infer<Item>>) => Object.values(items));
  return v.nullish(v.pipe(v.tableOf(item), inOrder), {});
};

const group = v.object({
  children: childrenOf(v.pipe(v.unknown(), v.transform(flattened), trophy)),
});
const category = v.object({
  info: v.object({ name: v.string(), sort_order: v.fallback(v.numeric, 0) }),
  children: childrenOf(group),
});
const tree = v.object({ info: v.object({ name: v.string() }), children: childrenOf(category) });

const slugify = (name: string): string =>
  name
    .toLowerCase()
    .replace(/[^a-z0-9-]/g, '')
    .replace(/-+/g, '-');

export const bySortOrder = (one: { sort_order?: number }, other: { sort_order?: number }) =>
  (one.sort_order ?? 0) - (other.sort_order ?? 0);

function handleAchievementLists(root: v.Infer<typeof tree>): TrophyCategory[] {
  if (root.info.name !== CONTEST) return [];
  return root.children
    .map(({ info: { name, sort_order }, children }) => ({
      name,
      sort_order,
      slug: slugify(name),
      hidden: slugify(name) === 'rank',
      trophies: children.flatMap((one) => one.children),
    }))
    .sort(bySortOrder);
}

/**
 * Reads the trophies in an answer as a list of categories. The list is empty if the answer is about
 * another contest.
 */
export const trophyTree = v.pipe(tree, v.transform(handleAchievementLists));

export function trophiesByCode(categories: readonly TrophyCategory[] = []): Map<number, Trophy> {
  const found = new Map<number, Trophy>();
  for (const trophy of categories.flatMap(({ trophies }) => trophies ?? [])) {
    if (!found.has(trophy.code)) found.set(trophy.code, trophy);
  }
  return found;
}

export const findTrophy = (categories: readonly TrophyCategory[] | undefined, code?: number) =>
  code === undefined ? undefined : trophiesByCode(categories).get(code);

export const withUnlocked = (categories: TrophyCategory[], codes: number[]): TrophyCategory[] =>
  categories.map((category) => ({
    ...category,
    trophies: category.trophies.map((trophy) =>
      codes.includes(trophy.code) ? { ...trophy, unlocked: true } : trophy,
    ),
  }));
