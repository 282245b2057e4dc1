/*
 * Runs the account client against fake services and compares the requests it sends and the results
 * it gives back. A table pairs calls and their arguments with the request they should produce, and
 * one generic test works through it. The tests after it cover what a table row can't show: token
 * renewal, failures and the tracking helpers. Each test starts its own fake services, whose
 * callback decides the answer, while the returned list collects the requests.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { setVexonId } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { meaningOf } from '@/core/values/failures';
import { unchecked } from '@/core/values/unchecked';
import * as account from './accountClient';
import { fixValue, getContentType, sdkTracker, TrackAction } from './tracking';

/**
 * The table picks functions by name and their signatures differ, so they are viewed here as one
 * loose type. `Row` still checks the names against the real module, so a misspelt name doesn't
 * compile.
 */
const operations: Record<string, (...args: unknown[]) => Promise<unknown>> = unchecked(account);

const user = { userId: 'lo', accessToken: 'a', refreshToken: 'r', birthYear: 1990 };
const asUser = 'Bearer a';

/**
 * Leave out `body` for a request that sends none, and `bearer` for one that must go out without an
 * `Authorization` header.
 */
type Row = [
  name: keyof typeof account,
  args: unknown[],
  call: string,
  body?: object | string,
  bearer?: string,
];

/**
 * The body in the last row is form text, not JSON. Its token `a+b` must arrive as `a%2Bb`, because
 * a form reader takes a bare plus for a space.
 */
const rows: Row[] = [
  ['submitRegisterEmail', [{ email: 'e' }], 'POST /registration/email', { email: 'e' }],
  ['submitLoginEmail', [{ email: 'e' }], 'POST /login/email', { email: 'e' }],
  ['submitValidateEmail', [{ code: '1' }], 'POST /login/email/confirm', { code: '1' }],
  ['submitValidateUserEmail', [{ email: 'e' }], 'POST /login/email/verify', { email: 'e' }],
  [
    'submitRegisterGO',
    [{ externalToken: 't' }],
    'POST /registration/google',
    { externalToken: 't' },
  ],
  ['submitLoginGO', [{ externalToken: 't' }], 'POST /login/google', { externalToken: 't' }],
  [
    'submitRegisterAP',
    [{ externalToken: 't' }],
    'POST /registration/apple',
    { externalToken: 't' },
  ],
  ['submitLoginAP', [{ externalToken: 't' }], 'POST /login/apple', { externalToken: 't' }],
  ['submitLoginShared', [{ refreshToken: 's' }], 'POST /login/token', { refreshToken: 's' }],
  ['submitPhone', [{ phone: '07' }, user], 'PUT /users/me/phone', { phone: '07' }, asUser],
  ['submitValidatePhone', [{ code: 1 }, user], 'POST /users/me/phone/confirm', { code: 1 }, asUser],
  ['submitChangeEmail', [{ email: 'e' }, user], 'PATCH /users/me/email', { email: 'e' }, asUser],
  [
    'submitConfirmEmailValidation',
    [{ code: 1 }, user],
    'POST /users/me/email/confirmChange',
    { code: 1 },
    asUser,
  ],
  ['requestUser', [user], 'GET /users/me', undefined, asUser],
  ['requestTermsStatus', [user], 'GET /users/me/terms/status', undefined, asUser],
  ['requestTerms', [], 'GET /terms/latest'],
  ['checkGuardianApproval', [user], 'GET /users/me/terms/guardianApproval', undefined, asUser],
  [
    'setGuardianApprovalYear',
    [user],
    'POST /users/me/terms/guardianApproval',
    { birthYear: 1990 },
    asUser,
  ],
  [
    'setGuardianApprovalEmail',
    [user, 'g'],
    'PUT /users/me/terms/guardianApproval',
    { email: 'g' },
    asUser,
  ],
  ['submitTermsAccepted', [user, 4], 'PATCH /users/me/terms', { approvedTermsVersion: 4 }, asUser],
  ['getVexonId', [user], 'POST /token/id?scope=vexon_user_id%20user_id_hash', {}, asUser],
  ['submitRevokeToken', [{ refreshToken: 'a+b' }], 'POST /token/revoke', 'refreshToken=a%2Bb'],
];

// A missing `bearer` becomes null because `headers.get` gives null for an absent header. The fake
// answer has no body, so the calls that read their answer by a shape must also accept one without
// fields.
test.each(rows)('%s', async (...[name, args, call, body, bearer = null]) => {
  const sent = startFakeServices(() => ({}));
  await operations[name](...args);
  const [{ method, url, headers, body: sentBody }] = sent;
  expect(`${method} ${url.replace('https://tavo.example', '')}`).toBe(call);
  expect(sentBody).toEqual(body);
  expect(headers.get('Authorization')).toBe(bearer);
  expect(headers.get('X-Tavo-Client')).toBe('kvintora-android');
  expect(headers.get('x-device-id')).toBe(globalStore.getState().app.deviceID);
});

// The old token gets a 401, the refresh brings `renewed`, and the repeated call succeeds.
// `requestAuth` then adds the newer pair to the answer, so a caller that stores it doesn't put
// outdated tokens back.
test('an answer brings the tokens of its user, the newer ones if the call has renewed them', async () => {
  const renewed = { accessToken: 'renewed', refreshToken: 'renewed-refresh' };
  const answer = ({ url, headers }: SentRequest) => {
    if (url.endsWith('/token/refresh')) return { body: renewed };
    const isGood = headers.get('Authorization') === 'Bearer renewed';
    return isGood ? { body: { email: 'e' } } : { status: 401, body: { type: 'INVALID_TOKEN' } };
  };
  startFakeServices(answer);
  const pair = signIn();
  await expect(account.requestUser({ ...pair })).resolves.toEqual({ email: 'e', ...renewed });

  // An access token without a refresh token is no complete pair, so the answer stays as the
  // service sent it.
  startFakeServices(() => ({ body: { email: 'e' } }));
  await expect(account.requestUser({ accessToken: 'alone' })).resolves.toEqual({ email: 'e' });
});

test('failures tell the code, and nothing when there was no answer', async () => {
  startFakeServices(() => ({ status: 409, body: { type: 'EMAIL_ALREADY_EXISTS' } }));
  const failure = { type: 'EMAIL_ALREADY_EXISTS', status: 409 };
  await expect(account.submitChangeEmail({}, user)).rejects.toMatchObject(failure);
  // The service refuses with the same 409 as above, but `submitTermsAccepted` passes its failures
  // through `renamed`, so its caller sees this type instead.
  await expect(account.submitTermsAccepted(user, 4)).rejects.toMatchObject({
    type: 'INVALID_TERMS_VERSION',
  });
  await expect(account.submitRevokeToken(user)).resolves.toBe(false);
  // The service still refuses here, and a refused call gives false, as above. So true shows that
  // no request is made without a refresh token.
  await expect(account.submitRevokeToken({})).resolves.toBe(true);

  // `fetch` rejects with a `TypeError` when it gets no response at all, which must stay distinct
  // from a refusal by the service.
  startFakeServices(() => new TypeError('Load failed'));
  const unanswered = await account.requestTerms().catch((silence) => silence);
  expect(unanswered).toMatchObject({ type: '' });
  expect(meaningOf(unanswered)).toBe('noAnswer');
});

test('tracking tells nothing without an id, and uses plain names', () => {
  startFakeServices(() => ({}));
  const click = jest.fn();
  sdkTracker().trackClickEvent = click;
  // Dropped, not kept for later: once the id is set, `click` has seen just `b`.
  TrackAction('a');
  globalStore.dispatch(setVexonId('id'));
  TrackAction('b');
  expect(click.mock.calls).toEqual([[{ name: 'b' }]]);

  // The slash goes, but the space on either side of it becomes a hyphen, hence two in a row.
  expect(fixValue('Över Älven / Igen')).toBe('over-alven--igen');
  expect(fixValue('Café™ Noël, 2.0!')).toBe('cafe-noel-20!');
  expect([fixValue('a  b'), fixValue('a\r\nb'), fixValue('')]).toEqual(['a--b', 'a-b', 'nan']);
  expect(['groups/chat', 'my-account', 'konto'].map(getContentType)).toEqual([
    'navigationssida',
    'installningar',
    'ovrigt',
  ]);
});
