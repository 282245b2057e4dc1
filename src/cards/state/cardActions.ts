/*
 * Defines the actions that carry answers about albums, cards and trades into the store. Some take
 * their payload as it is; others build it from separate arguments. What belongs to a viewer, such
 * as copies, times and streaks, travels with the user id. The cards that wait to be shown are
 * changed through `newHofCard`, an action of the `life` state.
 */
import { newHofCard } from '@/core/life/lifeActions';
import { action } from '@/core/store/actions';
import type {
  Album,
  CardTheme,
  CardTrade,
  Gift,
  SentCardInfo,
  TradeAnswer,
  UserCardRow,
} from './records';

export const onGetAlbums = action<{ albums: Album[]; version?: number }>('onGetAlbums');
export const onGetThemes = action<{ themes?: CardTheme[]; version?: number }>('onGetThemes');
export const onGetCardInfo = action<SentCardInfo[] | Record<string, SentCardInfo>>('onGetCardInfo');
export const toggleInfoLoading = action<boolean>('toggleInfoLoading');

/**
 * Both actions share this payload, but rows with counts lack serial numbers. There, a missing `sn`
 * doesn't mean that the viewer has no numbered copies.
 */
const ofUser = (userId: string, rows: UserCardRow[]) => ({ userId, rows });
export const onGetUserCards = action('onGetUserCards', ofUser);
export const onGetUserCardsCount = action('onGetUserCardsCount', ofUser);
export const toggleUserLoading = action<boolean>('toggleUserLoading');
export const transferring = action<boolean>('transferring');

/**
 * Each entry of `cards` is one copy, written as card id and serial number: `1:44`, or `1:0` for an
 * unnumbered one.
 */
export const newCard = action(
  'newCard',
  (cards: string[], album: number, userId: string, bonusCard: string | false = false) => ({
    cards,
    album,
    userId,
    bonusCard,
  }),
);
/** `next` is when the viewer can get new cards for the album, in seconds since the epoch. */
export const addTime = action('addTime', (next: number, album: number, userId: string) => ({
  next,
  album,
  userId,
}));
export const addStreak = action(
  'addStreak',
  (album: number, userId: string, bonus: number = 0, bonusCard: string | false = false) => ({
    album,
    userId,
    bonus,
    bonusCard,
  }),
);
export const updateStreaks = action(
  'updateStreaks',
  (counts: Record<string, number>, userId: string) => ({ counts, userId }),
);
/**
 * The type string is `setAnimated`, unlike the name of the constant.
 */
export const albumAnimated = action('setAnimated', (album: number | string, userId: string) => ({
  album,
  userId,
}));

export const cardTrades = action<CardTrade[]>('cardTrades');
export const removeTrade = action<TradeAnswer>('removeTrade');
export const sharedCard = action<Gift>('sharedCard');

/** Removes a card from those that wait to be shown. Without an id, the first one. */
export const clearNewCard = (cardId?: string) => newHofCard({ rem: cardId });
export const clearAllNewCard = () => newHofCard({ all: true });
