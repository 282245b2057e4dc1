/*
 * Lists the calls about users, their profiles and their friendships, with what each takes and
 * gives. Answers that several calls share are constants, so that they can't drift apart.
 */
import { withHeaders } from '../../wire/contract';

export const PALVO_HEADERS = 'Authorization, Content-Type, X-Tavo-Client';

/**
 * Pasted into the answers for the own profile, the friends and both searches. A field added here
 * is added to all of them.
 */
const PERSON = 'username, firstName?, lastName?, profile? { imageUrl, color }';
const OWN_PROFILE = { answer: `userId?, birthYear#, jury#?, ${PERSON}` };
const DEMOGRAPHICS = 'demographics { prop, value }';
/**
 * Used for the viewer's own friends and for those of another user, so both lists tell a `state`.
 */
const FRIENDS = { answer: `friends~ { userId, state, ${PERSON} }` };

export const calls = withHeaders(PALVO_HEADERS, {
  'GET /palvo/users/me/profile': OWN_PROFILE,
  'PUT /palvo/users/me/profile': OWN_PROFILE,
  'POST /palvo/users/me/profile': {
    body: 'username?, firstName?, lastName?, color?, birthYear?',
    ...OWN_PROFILE,
  },
  'GET /palvo/users/me/demographic': { query: 'props', answer: DEMOGRAPHICS },
  'POST /palvo/users/me/demographic': { body: DEMOGRAPHICS, answer: DEMOGRAPHICS },
  'GET /palvo/users/me/friends': FRIENDS,
  'GET /palvo/users/:userId/friends': FRIENDS,
  'POST /palvo/users/me/friends/:userId/request': {},
  'POST /palvo/users/me/friends/:userId/accept': {},
  'DELETE /palvo/users/me/friends/:userId': {},
  'GET /palvo/users/search/': { query: 'q', answer: `results { userId, ${PERSON} }` },
  'GET /palvo/users/profile/search': {
    query: 'tavoUserIds',
    answer: `users~ { userId, ${PERSON} }`,
  },
});
