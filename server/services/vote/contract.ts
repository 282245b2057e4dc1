/*
 * Names the fields that voting calls take and return, including those in the login and profile
 * answers, because a viewer's votes show up there too.
 */
import { AS_VIEWER, withHeaders } from '../../wire/contract';

export const calls = {
  ...withHeaders('', { 'GET /vote/ping': { answer: 'status' } }),
  ...withHeaders(AS_VIEWER, {
    'POST /login/login': { answer: 'data~ { votes~ { e, v, type?, r } }' },
    'GET /friends/profile/:userId': { answer: 'voteClicks?' },
    'POST /vote/set': { body: 'udid, votes { entry, vote, type, round }, verified' },
    'POST /vote/hero': {
      body: 'udid, vote { entry, vote, type }, verified',
      answer: 'status, hero',
    },
  }),
};
