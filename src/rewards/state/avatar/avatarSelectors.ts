import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import { trophiesByCode } from '../trophyTree';
import type { AvatarChoice, AvatarItem, AvatarSection } from './avatarSlice';

export const BODY = 'body';
/** The category that has no items of its own, and lists all that trophies and ranks give. */
export const UNLOCKED = 'unlocked';

export const avatarParts = ({ avatar }: RootState) => avatar.avatarParts;

/** What is chosen in a category, saved or not. */
export const choiceIn = ({ life, avatar }: RootState, category: string): AvatarChoice | undefined =>
  life.avatar?.[category] ?? avatar.userAvatar[category];

/** Picking what is saved already counts too. */
export const isAvatarDirty = ({ life, avatar }: RootState): boolean =>
  avatar.avatarParts.some(({ category }) => life.avatar?.[category]);

const itemsOf = (parts: AvatarSection[], category: string) =>
  parts.find((one) => one.category === category)?.items ?? [];

export function chosenItem(state: RootState, category: string): AvatarItem | undefined {
  const id = choiceIn(state, category)?.item;
  return itemsOf(avatarParts(state), category).find((item) => item.id === id);
}

/** The item whose colours a category offers: the chosen one, else the first that draws something. */
export const colouredItem = (items: AvatarItem[], choice?: AvatarChoice) =>
  items.find(({ id }) => (choice ? id === choice.item : id > 0));

export const itemWithId = (parts: AvatarSection[], id: unknown) =>
  parts.flatMap(({ items }) => items).find((item) => item.id === integer(id));

/** An item in one of its colours; without that colour it keeps its own. */
export interface Worn {
  item: AvatarItem;
  colour?: string;
}

export const wornAs = (item: AvatarItem, variant = ''): Worn => ({
  item,
  colour:
    item.variants && Object.hasOwn(item.variants, variant) ? item.variants[variant] : undefined,
});

/** The avatar as it is being edited, in the order of the categories. */
export const getLocalAvatar = createSelector(
  [avatarParts, ({ avatar }: RootState) => avatar.userAvatar, ({ life }: RootState) => life.avatar],
  (parts, saved, unsaved): Worn[] =>
    parts.flatMap(({ category, items }) => {
      const choice = unsaved?.[category] ?? saved[category];
      const item = items.find(({ id }) => id === choice?.item && id > 0);
      return item ? [wornAs(item, choice.variant)] : [];
    }),
);

/** The items that ranks give, whatever the viewer's own rank is. */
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
  /** From which it can be worn; 0 when no rank gives it. */
  rank: number;
}

/** What a category's page offers: first what no rank gives, then the rest from the lowest rank up. */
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
