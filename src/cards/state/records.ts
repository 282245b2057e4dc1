import * as v from '@/core/shapes';

const words = v.maybe(v.text);
const picture = v.object({ uri: words, sfv: words });

export const album = v.object({
  id: v.numeric,
  name: words,
  short: words,
  cover: words,
  updated: v.maybe(v.numberOrText),
  /** The version of each card's `CardInfo`, by card id. */
  cards: v.tableOf(v.numberOrText),
});
export type Album = v.Infer<typeof album>;

/** A card's title, pictures and texts. Any of them may be missing: the card then shows the rest. */
export const cardInfo = v.object({
  id: words,
  cardNumber: v.maybe(v.numberOrText),
  version: v.maybe(v.numberOrText),
  title: words,
  theme: words,
  variant: words,
  rarityName: words,
  badges: v.maybe(v.listOf(v.string())),
  images: v.maybe(v.object({ big: v.maybe(picture), thumb: v.maybe(picture) })),
  infoValues: v.maybe(
    v.listOf(v.object({ showLabel: v.optional(v.unknown()), labelText: words, infoValue: words })),
  ),
});
export type SentCardInfo = v.Infer<typeof cardInfo>;
export type CardInfo = Omit<SentCardInfo, 'id' | 'cardNumber'> & { id: string; cardNumber: number };

export const cardTheme = v.object({
  short: v.text,
  frontImage: words,
  backImage: words,
  textColor: words,
});
export type CardTheme = v.Infer<typeof cardTheme>;

/** The viewer's copies of one card. */
export const userCardRow = v.object({
  /** The card's id. */
  i: v.text,
  /** The number of copies without a serial number. */
  u: v.maybe(v.numeric),
  /** The serial numbers of the other copies. */
  sn: v.maybe(v.listOf(v.numeric)),
  /** The number of all copies. */
  c: v.maybe(v.numeric),
});
export type UserCardRow = v.Infer<typeof userCardRow>;

export interface CollectedCard {
  i?: string;
  id?: string;
  total: number;
  unNumbered: number;
  /**
   * The serial numbers. Missing if only the counts of copies were loaded. Loading the counts again
   * leaves a known list as it is.
   */
  sn?: number[];
  /**
   * Set when the viewer has fetched new cards and this one was among them: `isNew` if they had none
   * before, `isBonus` if it is shown as the bonus card.
   */
  isNew?: boolean;
  isBonus?: boolean;
}

/** By card id. */
export type Collection = Record<string, CollectedCard>;

export const cardTrade = v.object({
  id: v.numberOrText,
  /** The card's id and the copy's serial number, such as "701:12" (see `readCopy`). */
  cardId: v.string(),
  senderUserId: words,
  wasDenied: v.optional(v.unknown()),
  amount: v.maybe(v.numeric),
});
export type CardTrade = v.Infer<typeof cardTrade>;

export interface TradeAnswer {
  /** The ids of trades, not of cards. */
  cards: CardTrade['id'][];
  /** The user id of the sender, if they are a friend. */
  sender?: string;
}

export interface Gift {
  userId: string;
  card: string;
  sn: number | null;
  recipient: string;
  amount: number;
}

/**
 * Reads a copy of a card, which is sent as "card:serial number". A copy may have no serial number:
 * then `sn` is 0.
 */
export function readCopy(copy: string): { id: string; sn: number } {
  const [id, serial] = copy.split(':');
  return { id, sn: Number(serial) || 0 };
}
