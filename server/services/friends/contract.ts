/*
 * Describes the calls under `/friends` by their bodies and answers, in a compact text notation,
 * together with the headers of `AS_VIEWER`. The friends service passes them on as its `calls`.
 */
import { AS_VIEWER, withHeaders } from '../../wire/contract';

export const calls = withHeaders(AS_VIEWER, {
  'POST /friends/get': {
    body: 'udid, ids',
    answer: `
      userId, jury#, rank?, profileStyle?, favoriteSong?, collecting?,
      voteVisible~, predictionVisible~`,
  },
  'GET /friends/profile/:userId': {
    answer: 'userId, predictionVisible, favoriteThisYear#?, favoriteSong?',
  },
  'POST /friends/votes': { body: 'udid, entry, userIds', answer: '* { e, v, type?, r }' },
  'POST /friends/notify': { body: 'udid, message { firstName, type }, recipientUserId, link' },
});
