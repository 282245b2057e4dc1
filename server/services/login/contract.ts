/*
 * Describes the bodies and answers of the login calls in the contract's short notation. The login
 * service passes it on as its `calls`, beside the routes that answer them.
 */
import { AS_VIEWER, withHeaders } from '../../wire/contract';

export const calls = withHeaders(AS_VIEWER, {
  'POST /login/login': {
    body: 'udid, postal_code?',
    answer: `
      ts, pt#~, jury#, birthDate#, termsKvintoVersion, onboarding#~, rank?, profileStyle?,
      favoriteSong?, favoriteThisYear?, collecting?, gender?, postal_code?,
      predictionVisible#, voteVisible#, userPostsVisible#, shareVidora#?`,
  },
  'POST /login/register': {
    body: 'birthDate, udid, termsKvintoVersion',
    answer: 'ts?, birthDate#?, jury#?, termsKvintoVersion?',
  },
});
