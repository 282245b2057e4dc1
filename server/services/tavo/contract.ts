/*
 * Describes the bodies and answers of the calls under `/tavo`, in two groups by the headers they
 * take. Signing in by email takes two calls: the first brings the address and a challenge, and
 * `confirm` brings the code with the verifier and gets the tokens. Google and Apple need one call,
 * which answers with the account as well.
 */
import { withHeaders } from '../../wire/contract';

const TOKENS = 'accessToken, refreshToken';
/**
 * The same fields as in `accountRecord`, which leaves `email` undefined for a viewer without an
 * email account.
 */
const ACCOUNT =
  'userId, email?, firstName?, lastName?, accounts { type, value, verified }, termsVersion';
/**
 * Shared by the three methods of the approval path, which all answer through `status` in
 * `tavoGuardian`.
 */
const GUARDIAN = { answer: 'state, guardianEmail~' };
/**
 * For confirming a phone number or a new address. The changed account is then read from
 * `/tavo/users/me`.
 */
const CODE = { body: 'code' };

/**
 * Both groups are spread into one object, so a call belongs in just one of them: a later entry
 * would replace an earlier one with the same key.
 */
export const calls = {
  ...withHeaders('Authorization, Content-Type, x-device-id, X-Tavo-Client', {
    'POST /tavo/login/email': { body: 'email, challenge, challengeMethod' },
    'POST /tavo/login/email/confirm': { body: 'email, code, challengeVerifier', answer: TOKENS },
    'POST /tavo/login/email/verify': { body: 'email' },
    'POST /tavo/login/google': { body: 'externalToken, email?', answer: `${TOKENS}, ${ACCOUNT}` },
    'POST /tavo/login/apple': { body: 'externalToken', answer: `${TOKENS}, ${ACCOUNT}` },
    'POST /tavo/login/token': { body: 'refreshToken', answer: TOKENS },
    'POST /tavo/registration/email': {
      body: 'email, approvedTermsVersion, challenge, challengeMethod',
    },
    'POST /tavo/registration/:provider': {
      body: 'externalToken, approvedTermsVersion',
      answer: `${TOKENS}, ${ACCOUNT}`,
    },
    'POST /tavo/token/refresh': { body: 'refreshToken', answer: TOKENS },
    'POST /tavo/token/revoke': { body: 'refreshToken' },
    'POST /tavo/token/id': { query: 'scope', answer: 'idToken' },
    'GET /tavo/users/me': { answer: ACCOUNT },
    'PUT /tavo/users/me/phone': { body: 'phone' },
    'POST /tavo/users/me/phone/confirm': CODE,
    'PATCH /tavo/users/me/email': { body: 'email' },
    'POST /tavo/users/me/email/confirmChange': CODE,
    'PATCH /tavo/users/me/terms': { body: 'approvedTermsVersion' },
    'GET /tavo/users/me/terms/status': { answer: 'isLatest, acceptedTermsVersion' },
    'GET /tavo/users/me/terms/guardianApproval': GUARDIAN,
    'POST /tavo/users/me/terms/guardianApproval': { body: 'birthYear', ...GUARDIAN },
    'PUT /tavo/users/me/terms/guardianApproval': { body: 'email', ...GUARDIAN },
    'GET /tavo/terms/latest': { answer: 'version, elements' },
  }),
  // The guardian opens this link in a browser, so the call has none of the app's headers.
  ...withHeaders('', { 'GET /tavo/guardian/:key': {} }),
};
