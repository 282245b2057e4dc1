/*
 * Keeps the cards part of the app's state: the catalogue of albums, themes and card descriptions,
 * the waiting trades, and tables by user id with what belongs to each viewer. Actions enter at
 * `rezeduzi3Reducer`, which leaves changes to a collection to the `with…` functions of
 * `changeCollection` and stores the result through `withNews` for shared fields or `withOwn` for
 * one viewer's. Apart from the handler for `PERSIST`, the same state object comes back when the
 * new values equal the stored ones. Code that changes state here must keep to that, and must cope
 * with fields that are missing.
 */
import { putUserInNether } from '@/backend/user/userEvents';
import * as v from '@/core/shapes';
import { PERSIST, resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { sameJson } from '@/core/values/compare';
import { integer } from '@/core/values/numbers';
import * as actions from './cardActions';
import { withCounts, withFetched, withoutGift, withRows } from './changeCollection';
import type { Album, CardInfo, CardTheme, CardTrade, Collection, SentCardInfo } from './records';

interface Streak {
  bonus: number;
  /**
   * false if the streak came from `updateStreaks`, whose counts name no card.
   */
  bonusCard: string | false;
}

/** Stored for each viewer who has signed in on this device. */
interface OfViewer {
  collected: Collection;
  /**
   * By album: when its next cards can be fetched, in milliseconds. Older versions of the app have
   * stored a date as text.
   */
  cardTimer: Record<string, number | string>;
  streak: Record<string, Streak>;
  /** How many gifts were sent from this device. */
  sharedCard: number;
  /** The albums that the viewer has seen turn gold. */
  hasAnimated: (number | string)[];
}

/** The stored state of an older version may lack any of these. */
export type CardsState = Partial<
  {
    /**
     * Like `cardInfoLoaded`, this goes back to false on `PERSIST`, though the cards themselves
     * stay.
     */
    userCardsLoaded: boolean;
    cardInfoLoaded: boolean;
    albums: Album[] | null;
    albumsVersion: number;
    themes: Record<string, CardTheme> | null;
    themesVersion: number;
    cardInfo: Record<string, CardInfo>;
    /**
     * null at the start, after `resetAll` and after `putUserInNether`. If the last trade is
     * removed from a list, an empty list remains.
     */
    trades: CardTrade[] | null;
    transferring: boolean;
  } & { [Field in keyof OfViewer]: Record<string, OfViewer[Field]> }
>;

const initial: CardsState = {
  userCardsLoaded: false,
  cardInfoLoaded: false,
  albums: null,
  albumsVersion: 0,
  themes: null,
  themesVersion: 0,
  collected: {},
  cardInfo: {},
  cardTimer: {},
  streak: {},
  trades: null,
  sharedCard: {},
  hasAnimated: {},
  transferring: false,
};

/**
 * A missing table passes, which lets records of older versions through.
 */
const tableOf = (item: v.Shape) => v.optional(v.record(v.string(), item));

/**
 * Describes only the parts that a stored record must have in the right form, and not all fields of
 * `CardsState`. In `collected`, the outer key is the user id and the inner one the card id.
 */
const stored = v.object({
  albums: v.nullish(v.array(v.object({ cards: v.object({}) }))),
  trades: v.nullish(v.array(v.object({ cardId: v.string() }))),
  cardInfo: tableOf(v.object({})),
  collected: tableOf(tableOf(v.object({ sn: v.nullish(v.array(v.numberOrText)) }))),
  cardTimer: tableOf(v.object({})),
  streak: tableOf(v.object({})),
  sharedCard: tableOf(v.number()),
  hasAnimated: tableOf(v.array(v.numberOrText)),
});

/** If the catalogue is read again and is still the same, the screens needn't redraw. */
function withNews(state: CardsState, fields: CardsState): CardsState {
  // Fields with equal content are left out, so their old objects stay in place and selectors that
  // are memoized on them needn't compute again.
  const news = Object.entries(fields).filter(
    ([field, value]) => !sameJson(state[field as keyof CardsState], value),
  );
  return news.length ? { ...state, ...Object.fromEntries(news) } : state;
}

/**
 * An equal value leaves the state as it is. Otherwise the app would store this whole slice again,
 * with the catalogue.
 */
function withOwn<Field extends keyof OfViewer>(
  state: CardsState,
  field: Field,
  userId: string,
  value: OfViewer[Field],
): CardsState {
  if (sameJson(state[field]?.[userId], value)) return state;
  // Copies only the table and the state around it. The entries of other viewers remain the same
  // objects.
  return { ...state, [field]: { ...state[field], [userId]: value } };
}

/**
 * `change` gets an empty collection if the viewer has none yet. It must return a new collection
 * rather than alter the one it gets, or the comparison in `withOwn` would find no difference.
 */
const changeCollection = (
  state: CardsState,
  userId: string,
  change: (cards: Collection) => Collection,
) => withOwn(state, 'collected', userId, change(state.collected?.[userId] ?? {}));

/**
 * Albums that `streaks` doesn't name keep theirs. A named one is replaced whole, including its
 * `bonusCard`.
 */
const withStreaks = (state: CardsState, userId: string, streaks: Record<string, Streak>) =>
  withOwn(state, 'streak', userId, { ...state.streak?.[userId], ...streaks });

/**
 * Albums with the same `updated` are ordered by id, the higher first, which keeps the result
 * independent of the order in which they were sent.
 */
function newestFirst(one: Album, other: Album): number {
  const [a, b] = [one.updated ?? 0, other.updated ?? 0];
  return a === b ? other.id - one.id : a < b ? 1 : -1;
}

/**
 * In a list, the id comes from the description itself, and one without an id is dropped. In a
 * record, the key is the id, whatever the description says. A `cardNumber` of '002' becomes 2, and
 * one that yields no number becomes 0, so that sorting by number works.
 */
function byId(sent: SentCardInfo[] | Record<string, SentCardInfo>): Record<string, CardInfo> {
  const pairs = Array.isArray(sent)
    ? sent.map((info) => [info.id, info] as const)
    : Object.entries(sent);
  return Object.fromEntries(
    pairs.flatMap(([id, info]) =>
      id ? [[id, { ...info, id, cardNumber: integer(info.cardNumber) || 0 }]] : [],
    ),
  );
}

export const rezeduzi3Reducer = reducerOf(initial, stored)
  .on(actions.onGetAlbums, (state, { albums, version }) =>
    withNews(state, {
      albums: [...albums].sort(newestFirst),
      albumsVersion: version,
      cardInfoLoaded: true,
    }),
  )
  .on(actions.onGetThemes, (state, { themes = [], version }) => {
    const named = themes.map((theme) => [theme.short.replace('_C:', ''), theme]);
    // With no themes in the answer, the stored ones stay as they are, even null, and just the
    // version is updated. Otherwise new themes are added to the known ones: '_C:17' is stored
    // under '17'.
    const known = named.length ? { ...state.themes, ...Object.fromEntries(named) } : state.themes;
    return withNews(state, { themes: known, themesVersion: version });
  })
  .on(actions.onGetCardInfo, (state, sent) =>
    withNews(state, { cardInfo: { ...state.cardInfo, ...byId(sent) } }),
  )
  .on(actions.toggleInfoLoading, (state, cardInfoLoaded) => withNews(state, { cardInfoLoaded }))
  .on(actions.toggleUserLoading, (state, userCardsLoaded) => withNews(state, { userCardsLoaded }))
  .on(actions.transferring, (state, flag) => withNews(state, { transferring: !!flag }))
  .on(actions.onGetUserCards, (state, { userId, rows }) =>
    withNews(
      changeCollection(state, userId, (cards) => withRows(cards, rows)),
      { userCardsLoaded: true },
    ),
  )
  .on(actions.onGetUserCardsCount, (state, { userId, rows }) =>
    changeCollection(state, userId, (cards) => withCounts(cards, rows)),
  )
  .on(actions.newCard, (state, { userId, cards, bonusCard }) =>
    withOwn(state, 'collected', userId, withFetched(state.collected?.[userId], cards, bonusCard)),
  )
  .on(actions.addTime, (state, { userId, album, next }) =>
    withOwn(state, 'cardTimer', userId, { ...state.cardTimer?.[userId], [album]: next * 1000 }),
  )
  .on(actions.addStreak, (state, { userId, album, bonus, bonusCard }) =>
    withStreaks(state, userId, { [album]: { bonus: integer(bonus), bonusCard } }),
  )
  .on(actions.updateStreaks, (state, { userId, counts }) => {
    // Counts of { 3: 2 } become { 3: { bonus: 2, bonusCard: false } }.
    const streaks = Object.entries(counts).map(([album, bonus]) => [
      album,
      { bonus: integer(bonus), bonusCard: false },
    ]);
    return withStreaks(state, userId, Object.fromEntries(streaks));
  })
  .on(actions.albumAnimated, (state, { userId, album }) => {
    const seen = state.hasAnimated?.[userId] ?? [];
    // Stored ids may be numbers or text, so both are compared as text. Otherwise '3' would be
    // added beside 3.
    const isSeen = seen.some((id) => String(id) === String(album));
    return isSeen ? state : withOwn(state, 'hasAnimated', userId, [...seen, album]);
  })
  .on(actions.cardTrades, (state, trades) => withNews(state, { trades }))
  .on(actions.removeTrade, (state, { cards }) =>
    withNews(state, {
      trades: state.trades && state.trades.filter(({ id }) => !cards.includes(id)),
    }),
  )
  .on(actions.sharedCard, (state, gift) => {
    const { userId } = gift;
    // Counts gifts, not copies: 40 copies in one gift add 1.
    const counted = withOwn(state, 'sharedCard', userId, (state.sharedCard?.[userId] ?? 0) + 1);
    // Goes on from `counted`, not from `state`, or the raised count would be lost.
    return changeCollection(counted, userId, (cards) => withoutGift(cards, gift));
  })
  .on(resetAll, (state) => withNews(state, { transferring: false, trades: null }))
  // The trades are this viewer's, and somebody else may sign in next.
  .on(putUserInNether, (state) => withNews(state, { trades: null }))
  .on(PERSIST, (state) => ({ ...state, userCardsLoaded: false, cardInfoLoaded: false }));

/**
 * Adds this slice to the type of the whole state, which is how selectors can read `rezeduzi3` with
 * its type.
 */
declare module '@/core/store/RootState' {
  interface RootState {
    rezeduzi3: CardsState;
  }
}
