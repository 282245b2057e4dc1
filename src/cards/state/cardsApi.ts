import { callJson, getStatic } from '@/backend/http/http';
import { UNCACHED_JSON, type SendOptions } from '@/backend/http/send';
import type { UserRecord } from '@/backend/user/userRecord';
import { DEFAULTS } from '@/core/settings/defaults';
import * as v from '@/core/shapes';
import {
  album,
  cardInfo,
  cardTheme,
  cardTrade,
  userCardRow,
  type CardTrade,
  type Gift,
} from './records';

const FILES_OF: Record<string, string> = { staging: 'beta', alpha: 'dev', local: 'dev' };

export const fileEnding = (environment: string) =>
  environment === 'live' ? '.json' : `.${FILES_OF[environment] ?? environment}.json`;

/** Reads a published file about albums and cards, never from a cache. `undefined` if that fails. */
const readFile = <Of extends v.Shape>(name: string, shape: Of) =>
  getStatic('rezeduziFiles', `${name}${fileEnding(DEFAULTS.ENV)}?r=${Math.random()}`, shape).catch(
    () => undefined,
  );

const version = v.maybe(v.numeric);

export const requestVersions = () => readFile('version', v.object({ theme: version }));
export const requestAlbums = () =>
  readFile('albums', v.object({ albums: v.listOf(album), version }));
export const requestThemes = () =>
  readFile('themes', v.object({ themes: v.maybe(v.listOf(cardTheme)), version }));
export const requestAlbumCards = (albumId: number) =>
  readFile(`info.${albumId}`, v.object({ cards: v.tableOf(cardInfo) }));

/**
 * For a POST that only reads what a screen shows. If it fails, the open screens load again after a
 * pause, as they do after a failed GET.
 */
const READING = { isForScreen: true };

const requestRezeduzi3 = <Of extends v.Shape>(
  path: string,
  body: unknown,
  user: UserRecord,
  shape: Of,
  kind: Pick<SendOptions, 'isSentOnce' | 'isForScreen'> = {},
): Promise<v.Infer<Of>> => {
  const headers = { ...UNCACHED_JSON, Authorization: `Bearer ${user.accessToken}` };
  const method = body === undefined ? 'GET' : 'POST';
  const options = { method, headers, body: JSON.stringify(body), ...kind };
  return callJson('rezeduzi', path, options, shape);
};

const rows = v.object({ data: v.listOf(userCardRow) });

const counts = v.union([
  v.object({ transferring: v.literal(true) }),
  v.object({
    transferring: v.maybe(v.literal(false)),
    streak: v.maybe(v.tableOf(v.numeric)),
    data: v.object({ cards: v.listOf(userCardRow) }),
  }),
]);

const fetched = v.object({
  data: v.object({
    /** null if it is too early for new cards. */
    cards: v.nullish(v.listOf(v.text)),
    bonusCard: v.maybe(v.string()),
    next: v.maybe(v.numeric),
    streak: v.maybe(v.object({ bonus: v.maybe(v.numeric), warning: v.optional(v.unknown()) })),
  }),
});

const infos = v.object({ data: v.union([v.listOf(cardInfo), v.tableOf(cardInfo)]) });

export const requestUserCards = (user: UserRecord) =>
  requestRezeduzi3('user', {}, user, rows, READING);

export const requestUserCardsCount = (user: UserRecord) =>
  requestRezeduzi3('usercardscount', {}, user, counts, READING);

export const requestSelectedUserCards = (user: UserRecord, selection: object) =>
  requestRezeduzi3('userselectedcards', selection, user, rows, READING);

export const requestCardInfo = (ids: string[], user: UserRecord) =>
  requestRezeduzi3('info', ids, user, infos, READING);

export const requestNewCard = (albumId: number, user: UserRecord) =>
  requestRezeduzi3('get', { album: albumId }, user, fetched, { isSentOnce: true });

// Fails if one trade can't be read: otherwise a list without it would replace the stored list.
const trades = v.object({ data: v.array(cardTrade) });

/**
 * For calls that change the viewer's cards. A good status means that the change is made. If the
 * answer can't be read, the result is `undefined`, and the caller reads the cards anew.
 */
const rowsAfter = v.pipe(
  v.maybe(rows),
  v.transform((answer) => answer?.data),
);
const rowAfter = v.pipe(
  v.maybe(v.object({ data: v.object({ updatedCard: userCardRow }) })),
  v.transform((answer) => answer && [answer.data.updatedCard]),
);

type Answered = { tradeId: CardTrade['id']; sender?: string }[];

export const sendCard = (user: UserRecord, gift: Gift) =>
  requestRezeduzi3('send', gift, user, rowsAfter, { isSentOnce: true });

export const requestCardTrades = (user: UserRecord) =>
  requestRezeduzi3('checktrade', undefined, user, trades);

export const submitAcceptTrade = (user: UserRecord, list: Answered) =>
  requestRezeduzi3('accepttrade', list, user, rowsAfter);

export const submitDenyTrade = (user: UserRecord, list: Answered) =>
  requestRezeduzi3('denytrade', list, user, v.unknown());

export const submitExchangeCard = (cardId: string, user: UserRecord) =>
  requestRezeduzi3('exchange', cardId, user, rowAfter, { isSentOnce: true });

export const submitRecycleCard = (copies: { cardId: string; amount: number }, user: UserRecord) =>
  requestRezeduzi3('recycle', copies, user, rowAfter, { isSentOnce: true });
