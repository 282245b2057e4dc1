/*
 * Declares the quiz's calls, with the members of their bodies and answers. The constants are
 * spliced into several entries, so a change to one reaches each call that uses it, and they mirror
 * what `told.ts` returns.
 */
import { AS_VIEWER, UNCACHED, withHeaders } from '../../wire/contract';

const CATEGORY = 'i#, t, title';
const GAME = `
  id, p1, p2~, state, finished, nextPlayer~, round, latestActionTime, winner~, score~, opponent~`;
/**
 * An answer has either `c`, the offer, or `sc`, `cat` and `q` once a category is chosen.
 */
const ROUND = `c { ${CATEGORY} }, sc#, cat { ${CATEGORY} }, q { i#, q, a, c#, an, re }`;

export const calls = {
  ...withHeaders(AS_VIEWER, { 'GET /friends/profile/:userId': { answer: 'quiz?' } }),
  ...withHeaders(UNCACHED, {
    'GET /quiz/games': { answer: GAME },
    'GET /quiz/games/:id': { answer: GAME },
    'GET /quiz/categories': { answer: `c { ${CATEGORY} }` },
    'GET /quiz/result/:id': {
      answer: `${GAME}, result { score, rounds~ { * { category { ${CATEGORY} }, answers } } }`,
    },
    'GET /quiz/initrandom': { answer: GAME },
    'GET /quiz/initfriend/:userId': { answer: GAME },
    'GET /quiz/deny/:id': { answer: GAME },
    'GET /quiz/cat/:id/:round': { answer: ROUND },
    'POST /quiz/cat/:id/:round': { body: 'c', answer: ROUND },
    'POST /quiz/ans/:id/:round': { body: 'i, a, c, t' },
  }),
};
