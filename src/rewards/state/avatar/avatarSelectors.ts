import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import { trophiesByCode } from '../trophyTree';
import type { AvatarChoice, AvatarItem, AvatarSection } from './avatarSlice';

export const BODY = 'body';
/**
 * The category without items of its own. It lists the items that the viewer's trophies have
 * unlocked, and the items of all ranks, even if the viewer hasn't reached them.
 */
export const UNLOCKED = 'unlocked';

export const avatarParts = ({ avatar }: RootState) => avatar.avatarParts;

/** What the viewer has chosen in a category, such as the hair, saved or not. */
export const choiceIn = ({ life, avatar }: RootState, category: string): AvatarChoice | undefined =>
  life.avatar?.[category] ?? avatar.userAvatar[category];

/** Whether there are choices to save. Even a tap on the choice that is already saved counts. */
export const isAvatarDirty = ({ life, avatar }: RootState): boolean =>
  avatar.avatarParts.some(({ category }) => life.avatar?.[category]);

const itemsOf = (parts: AvatarSection[], category: string) =>
  parts.find((one) => one.category === category)?.items ?? [];

export function chosenItem(state: RootState, category: string): AvatarItem | undefined {
  const id = choiceIn(state, category)?.item;
  return itemsOf(avatarParts(state), category).find((item) => item.id === id);
}

/** The item whose colours a category shows: the chosen one, or the first that draws something. */
export const colouredItem = (items: AvatarItem[], choice?: AvatarChoice) =>
  items.find(({ id }) => (choice ? id === choice.item : id > 0));

export const itemWithId = (parts: AvatarSection[], id: unknown) =>
  parts.flatMap(({ items }) => items).find((item) => item.id === integer(id));

/** An item and its chosen colour. Without `colour`, the item's drawings keep their own colours. */
export interface Worn {
  item: AvatarItem;
  colour?: string;
}

export const wornAs = (item: AvatarItem, variant = ''): Worn => ({
  item,
  colour:
    item.variants && Object.hasOwn(item.variants, variant) ? item.variants[variant] : undefined,
});

/** The avatar with the unsaved choices, in the order of the categories. */
export const getLocalAvatar = createSelector(
  [avatarParts, ({ avatar }: RootState) => avatar.userAvatar, ({ life }: RootState) => life.avatar],
  (parts, saved, unsaved): Worn[] =>
    parts.flatMap(({ category, items }) => {
      const choice = unsaved?.[category] ?? saved[category];
      const item = items.find(({ id }) => id === choice?.item && id > 0);
      return item ? [wornAs(item, choice.variant)] : [];
    }),
);

/** All items that ranks unlock, each with its rank. */
const rankAssets = createSelector([({ pulse }: RootState) => pulse.ranks.rewards], (levels = []) =>
  levels.flatMap(({ r, rewards = [] }) =>
    rewards.filter(({ t }) => t === 'avatar').map(({ id }) => ({ id: integer(id), r })),
  ),
);

const getUnlockedIds = createSelector(
  [({ trophies, user }: RootState) => trophies.users[user.currentUserId ?? ''], rankAssets],
  (collection, assets) => {
    const won = [...trophiesByCode(collection?.achievements).values()].filter(
      (one) => one.unlocked,
    );
    return new Set([...won.flatMap(({ unlocks = [] }) => unlocks), ...assets.map(({ id }) => id)]);
  },
);

export interface Offer {
  item: AvatarItem;
  /** The rank that unlocks it, or 0. */
  rank: number;
}

/** What a category offers: first the items that need no rank, then the others by their rank. */
export const offersIn = createSelector(
  [avatarParts, getUnlockedIds, rankAssets, (_state: RootState, category: string) => category],
  (parts, unlocked, assets, category): Offer[] => {
    const items =
      category === UNLOCKED
        ? [...unlocked].flatMap((id) => itemWithId(parts, id) ?? [])
        : itemsOf(parts, category).filter(({ id, unlockable }) => !unlockable || unlocked.has(id));
    return items
      .map((item) => ({ item, rank: assets.find(({ id }) => id === item.id)?.r ?? 0 }))
      .sort((one, other) => one.rank - other.rank);
  },
);
