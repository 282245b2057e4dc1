/*
 * Declares the fields that each prediction call takes and answers, in the one table that the
 * service hands out with its routes. The viewer calls carry the `AS_VIEWER` headers, the two lists
 * an empty set.
 */
import { AS_VIEWER, withHeaders } from '../../wire/contract';

/** A viewer's predictions by competition, and the score for the season. */
const PREDICTIONS = 'score~ { badge#, position, total, ordertotal }, *~';

/**
 * Both lists share these columns, because `scoreboard` builds the rows of either.
 */
const ROWS = 'userId, username~, position, diff~, badge#, total';

export const calls = {
  ...withHeaders(AS_VIEWER, {
    'POST /prediction/set': { body: 'udid, cid, prediction' },
    'POST /prediction/delete': { body: 'udid, cid' },
    'GET /prediction/get': { answer: PREDICTIONS },
    'GET /prediction/history': { answer: '*' },
    'POST /login/login': { answer: `city~, county~, data~ { predictions~ { ${PREDICTIONS} } }` },
    'GET /friends/profile/:userId': { answer: 'predictions?' },
    'POST /friends/predictions': { body: 'udid, userIds', answer: `* { ${PREDICTIONS} }` },
  }),
  ...withHeaders('', {
    'GET /static/predictionscoreboard': { answer: ROWS },
    'GET /static/scoreboard/:kind/:place': { answer: `location, data { ${ROWS} }` },
  }),
};
