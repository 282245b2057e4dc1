/*
 * States the body, query and answer of each call of the cards service as short strings. The calls
 * are grouped by the headers they share, and `withHeaders` adds those to a whole group. The
 * service passes the result on beside its routes, so a changed answer there needs a change here.
 */
import { AS_VIEWER, UNCACHED, withHeaders } from '../../wire/contract';

const ROWS = { answer: 'data { i, u, sn~ }' };
/**
 * Exchanging and recycling touch a single card, so they answer with one row and not a list.
 */
const CHANGED_ROW = { answer: 'data { updatedCard { i, u, sn~ } }' };
/**
 * Shared by `POST /cards/info` and the album files, since both hand out the catalogue's
 * descriptions.
 */
const INFO = `
  id, cardNumber#, version#, title, theme, images { big { uri, sfv? }, thumb? { uri, sfv? } },
  infoValues { id, showLabel, labelText, infoValue }, variant~, badges~, rarityName?, videoId?`;
const ANSWERED = 'tradeId, sender?';

/**
 * The groups are spread into one record, so a call named in two of them would keep only the later
 * entry.
 */
export const calls = {
  ...withHeaders(UNCACHED, {
    'POST /cards/user': ROWS,
    'POST /cards/usercardscount': {
      answer: 'transferring~, streak~, data { cards { i, u, c } }',
    },
    'POST /cards/userselectedcards': { body: 'cardId?, album?', ...ROWS },
    'POST /cards/info': { answer: `data { ${INFO} }` },
    'POST /cards/get': {
      body: 'album',
      answer: 'data { cards, bonusCard~, next, streak~ { bonus, warning~ } }',
    },
    'POST /cards/send': { body: 'userId, card, sn, recipient, amount', ...ROWS },
    'GET /cards/checktrade': {
      answer: 'data { id, cardId, senderUserId~, wasDenied~, amount }',
    },
    'POST /cards/accepttrade': { body: ANSWERED, ...ROWS },
    'POST /cards/denytrade': { body: ANSWERED },
    // The body is the card's id itself, not a record, so there are no members to name.
    'POST /cards/exchange': CHANGED_ROW,
    'POST /cards/recycle': { body: 'cardId, amount', ...CHANGED_ROW },
  }),
  ...withHeaders(AS_VIEWER, { 'GET /friends/profile/:userId': { answer: 'cards?' } }),
  ...withHeaders('', {
    'GET /cardfiles/version.dev.json': { query: 'r', answer: 'theme#' },
    'GET /cardfiles/albums.dev.json': {
      query: 'r',
      answer: 'version#, albums { id#, name, short, cover, updated, cards }',
    },
    'GET /cardfiles/themes.dev.json': {
      query: 'r',
      answer: 'version#, themes~ { short, textColor?, frontImage?, backImage? }',
    },
    'GET /cardfiles/:name': { query: 'r', answer: `cards { * { ${INFO} } }` },
  }),
};
