/*
 * Describes the calls for trophies, their rules and the rank table, grouped by the headers that
 * they are sent with.
 */
import { AS_VIEWER, withHeaders } from '../../wire/contract';
import { PALVO_HEADERS } from '../palvo/contract';

/**
 * Stands at the innermost level of the achievements tree. The three `*` above it are the category,
 * its single group `all`, and the trophy code.
 */
const TROPHY = `
  info {
    code, sort_order, description_locked, description_unlocked, image_locked, image_unlocked, unlocks#
  },
  unlocked`;

export const calls = {
  ...withHeaders(PALVO_HEADERS, {
    'GET /palvo/users/:userId/achievements/kvintora': {
      answer: `
        info { name },
        children { * { info { name, sort_order }, children { * { children { * { ${TROPHY} } } } } } }`,
    },
    'PUT /palvo/users/me/achievements': { body: 'code' },
  }),
  ...withHeaders(AS_VIEWER, { 'GET /friends/profile/:userId': { answer: 'trophies?' } }),
  ...withHeaders('', {
    'GET /metadata/set.json': { query: 'nr', answer: 'v#' },
    'GET /metadata/:file': { query: 'nr', answer: 'translation' },
    'GET /static/rankdata': {
      answer: 'version, ranks, rewards { r, trophy#, rewards~ { t, id# } }',
    },
  }),
};
