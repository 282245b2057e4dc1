import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { readCopy, type Album, type CardInfo, type CardTrade, type Collection } from './records';

/**
 * A card of an album, and the viewer's copies of it. The viewer has it only if `total` is above 0.
 */
export type AlbumCard = CardInfo & { total?: number; unNumbered: number; sn?: number[] };

/**
 * A card that waits to be shown. Until its title and picture (`CardInfo`) are loaded, `cardId` also
 * has the serial number: "card:serial number".
 */
export type QueueEntry = Partial<CardInfo> &
  Omit<CardTrade, 'id'> & {
    type: 'newCard' | 'trade';
    tradeId?: CardTrade['id'];
    sn?: number;
    isNew?: boolean;
    isBonus?: boolean;
  };

const NO_INFO: Record<string, CardInfo> = {};
const NO_CARDS: Collection = {};

const viewer = ({ user }: RootState) => user.currentUserId ?? '';
const infos = ({ rezeduzi3 }: RootState) => rezeduzi3.cardInfo ?? NO_INFO;
/** The viewer's copies of each card, by card id. */
export const collectionOf = (state: RootState) =>
  state.rezeduzi3.collected?.[viewer(state)] ?? NO_CARDS;

/** Whether the viewer's cards have ever been read. Before that, nobody knows how many they are. */
export const isCollectionKnown = (state: RootState) => !!state.rezeduzi3.collected?.[viewer(state)];

export const albumsOf = ({ rezeduzi3 }: RootState) => rezeduzi3.albums;

export const albumOf = (state: RootState, id: number) =>
  albumsOf(state)?.find((album) => Number(album.id) === id);

export const isListed = (state: RootState, cardId: string) =>
  !!albumsOf(state)?.some(({ cards }) => cardId in cards);

export const streakOf = (state: RootState, album: number) =>
  state.rezeduzi3.streak?.[viewer(state)]?.[album]?.bonus ?? 0;

/** When the album's next cards can be fetched, in milliseconds of server time. */
export const nextFetchOf = (state: RootState, album: number) =>
  new Date(state.rezeduzi3.cardTimer?.[viewer(state)]?.[album] ?? 0).getTime() || 0;

/** Hours, minutes and seconds with two digits each. Days aren't shown. */
export const clockOf = (milliseconds: number): string =>
  new Date(milliseconds).toISOString().slice(11, 19);

export const hasAnimated = (state: RootState, album: number) =>
  !!state.rezeduzi3.hasAnimated?.[viewer(state)]?.some((id) => String(id) === String(album));

export const giftsSent = (state: RootState) => state.rezeduzi3.sharedCard?.[viewer(state)] ?? 0;

export const isOwned = ({ total = 0 }: { total?: number }) => total > 0;

export const holdsCard = (state: RootState, id: string) =>
  isOwned(collectionOf(state)[id] ?? {}) && !!infos(state)[id];

/** How many copies without a serial number the viewer has. */
export const pileOf = (state: RootState, id: string) => collectionOf(state)[id]?.unNumbered ?? 0;

/** Until the serial numbers are loaded, this may differ from `total`. */
export const listedCopies = ({ unNumbered = 0, sn }: { unNumbered?: number; sn?: number[] }) =>
  unNumbered + (sn?.length ?? 0);

/** The cards of an album, without those whose title and picture (`CardInfo`) aren't loaded. */
const joined = (album: Album | undefined, info: typeof NO_INFO, held: Collection): AlbumCard[] =>
  Object.keys(album?.cards ?? {}).flatMap((id) => {
    const { total, unNumbered = 0, sn } = held[id] ?? {};
    return info[id] ? [{ ...info[id], id, total, unNumbered, sn }] : [];
  });

const byNumber = (cards: AlbumCard[]) => [...cards].sort((a, b) => a.cardNumber - b.cardNumber);

type ByAlbum = Record<string, AlbumCard[]>;

/** Both lists are missing if there is no card to show. */
const makeGetAlbumAndUserCards = () =>
  createSelector(
    [albumsOf, infos, collectionOf],
    (albums, info, held): { albumCards?: ByAlbum; userCards?: ByAlbum } => {
      const lists = (albums ?? []).map((album) => [album.id, joined(album, info, held)] as const);
      if (!lists.some(([, cards]) => cards.length)) return {};
      return {
        albumCards: Object.fromEntries(lists.map(([id, cards]) => [id, byNumber(cards)])),
        userCards: Object.fromEntries(lists.map(([id, cards]) => [id, cards.filter(isOwned)])),
      };
    },
  );
export const getAlbumAndUserCards = makeGetAlbumAndUserCards();

export const makeGetAlbumCards = () =>
  createSelector([albumOf, infos, collectionOf], (album, info, held) => ({
    albumCards: byNumber(joined(album, info, held)),
  }));

/**
 * `undefined` if the viewer lacks the card, or if its title and picture (`CardInfo`) aren't loaded.
 */
export const makeGetUserCard = () =>
  createSelector(
    [
      (state: RootState, id: string) => collectionOf(state)[id],
      (state: RootState, id: string) => infos(state)[id],
    ],
    (held, info) =>
      held && info
        ? {
            ...held,
            ...info,
            unNumbered: held.unNumbered ?? 0,
            count: listedCopies(held) || undefined,
          }
        : undefined,
  );

/**
 * false if, of all these cards together, more copies are listed than the viewer has. Then some of
 * the listed serial numbers are outdated.
 */
export const checkAlbumLoaded = (cards: AlbumCard[]): boolean =>
  cards.reduce((excess, card) => excess + (card.total ? listedCopies(card) - card.total : 0), 0) <=
  0;

/**
 * The name under which `life.underWay` lists the viewer's answer to a trade while it is on its way.
 */
export const tradeKey = (tradeId: unknown) => `trade ${tradeId}`;

/**
 * The cards that wait to be shown: new ones, then those that somebody has sent to the viewer. What
 * the viewer has just accepted or sent back is left out.
 */
export const getNewCards = createSelector(
  [
    ({ life }: RootState) => life.newHofCard,
    ({ rezeduzi3 }: RootState) => rezeduzi3.trades,
    ({ life }: RootState) => life.underWay,
    infos,
    collectionOf,
  ],
  (fetched, trades, ways, info, held) => {
    const entries = [
      ...(fetched ?? []).map((cardId): QueueEntry => ({ type: 'newCard', cardId })),
      ...(trades ?? [])
        .filter(({ id }) => !ways.includes(tradeKey(id)))
        .map(({ id, ...rest }): QueueEntry => ({ ...rest, type: 'trade', tradeId: id })),
    ];
    const newCards = entries.map((entry): QueueEntry => {
      const { id, sn } = readCopy(entry.cardId);
      if (!info[id]) return entry;
      const { isNew = entry.type === 'trade' && !held[id], isBonus = false } = held[id] ?? {};
      return { ...entry, ...info[id], cardId: id, sn, isNew, isBonus };
    });
    return { newCards, cardQueue: newCards.length ? 1 : 0 };
  },
);
