import { AS_VIEWER, withHeaders } from '../../wire/contract';

export const calls = withHeaders(AS_VIEWER, {
  'POST /account/subscribe': { body: 'token, topics, platform' },
  'POST /account/unsubscribe': { body: 'token, topics, platform' },
  'POST /account/verifyterms': { body: 'termsKvintoVersion' },
  'POST /account/set-profiledata': {
    body: `
      udid, onboarding?, favoriteSong?, favoriteThisYear?, collecting?, gender?, postal_code?,
      predictionVisible?, voteVisible?, userPostsVisible?, vidoraScore?, shareVidora?, profileStyle?`,
  },
  // The next two calls accept any further field, because the app sends the viewer's whole record.
  'POST /account/checkjurylock': { body: '*', answer: 'juryLock' },
  'POST /account/birthdate': { body: 'birthDate, *', answer: 'birthDate#, jury#' },
  'GET /account/rank/:kind': {},
});
