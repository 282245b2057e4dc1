/*
 * Runs the steps of a sign-in against a fake account service, and checks which step follows, who
 * is signed in and which prompt shows. `begin` resets the service's variables, puts a
 * half-finished sign-in into the shared store and starts the fake with `answer`. Tests then change
 * those variables or queue `faults`, and `run` dispatches an action through `withRecovery`. The
 * app has its own record, so what changes at the service after `begin` is news that it must learn
 * from a call.
 */
import {
  signIn,
  startFakeServices,
  type Answer,
  type SentRequest,
} from '@/app/testing/fakeServices';
import { heldBack, until } from '@/app/testing/waiting';
import { currentUser } from '@/backend/user/currentUser';
import { userLoggedOut } from '@/backend/user/userEvents';
import {
  getSettingsSuccess,
  setKvintoTerms,
  setTerms,
  TYPE_EMAIL,
} from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { errorText, type ErrorName } from '@/core/texts/errorText';
import { Step } from '../../state/Step';
import { getTerms } from '../../state/terms/getTerms';
import { revalidateKvintoTerms } from '../../state/terms/revalidateTerms';
import { updateUser, type SignInRecord } from '../../state/tmpUserActions';
import { agree } from './agree';
import { enterWithBirthYear, resume } from './finishAccount';
import type { StepAction } from './StepAction';
import { withRecovery } from './withRecovery';
import { askForEmailCode, redeemEmailCode } from './withEmail';
import { askForPhoneCode, redeemPhoneCode } from './withPhone';

const EMAIL = 'tuva@kvintora.example';
const PHONE = '0701740605';
const TUVA = { userId: 'tuva', email: EMAIL, type: TYPE_EMAIL };
const email = { type: 'email', value: EMAIL, verified: true };
/**
 * `PUT /users/me/phone` looks for this very object, so put `phone` itself into `accounts` for a
 * confirmed number. A spread copy counts as not confirmed.
 */
const phone = { type: 'phone', value: PHONE, verified: true };
const refusal = (type: string, status = 400): Answer => ({ status, body: { type } });
const BUSY = { status: 503, body: '<h1>503</h1>' };

/**
 * What the account service knows: the latest version of the terms, the version that the viewer has
 * accepted, their accounts, and the session whose tokens are valid.
 */
let latest: number;
let accepted: number;
let accounts: object[];
let session: string;
/** Whether the viewer has registered for the contest. */
let isKnown: boolean;
/** By path: the next answers, which come in place of the service's own. */
let faults: Record<string, (Answer | Promise<Answer>)[]>;
let sent: SentRequest[];

const terms = () => ({ version: latest, elements: [{ type: 'p', content: `${latest}` }] });
/**
 * Derived from `session`, so a new value there makes both tokens that the app holds invalid at
 * once.
 */
const tokens = () => ({ accessToken: `${session}-access`, refreshToken: `${session}-refresh` });

let sessions = 0;
/** Never the same name twice, because the app remembers all tokens that it has seen. */
const nextSession = () => `session-${++sessions}`;

interface Sent {
  refreshToken?: string;
  approvedTermsVersion?: number;
}

const openCalls: Record<string, (body: Sent) => Answer> = {
  '/terms/latest': () => ({ body: terms() }),
  '/terms': () => ({ body: { kvinto: terms() } }),
  '/login/email': () => ({}),
  '/registration/email': () => refusal('EMAIL_ALREADY_EXISTS', 409),
  '/login/email/confirm': () => {
    session = nextSession();
    return { body: tokens() };
  },
  '/token/refresh': ({ refreshToken }) => {
    // After `session = 'ended'` only `ended-refresh` would fit, so a stored `session-5-refresh`
    // gets a 401.
    if (refreshToken !== tokens().refreshToken) {
      return { status: 401, body: { type: 'INVALID_GRANT', status: 401 } };
    }
    // A refresh token works once: `session-5` becomes `session-5+`, and the tokens from before no
    // longer fit.
    session += '+';
    return { body: tokens() };
  },
};
/**
 * `answer` tries these before it checks for outdated terms. Otherwise nobody could accept version
 * 2 while `accepted` is still 1.
 */
const termsCalls: Record<string, (body: Sent) => Answer> = {
  'PATCH /users/me/terms': ({ approvedTermsVersion }) => {
    // Refuses an outdated version, but also one that is accepted already: with `latest` and
    // `accepted` at 2, sending 2 again fails. The status call tells the two cases apart.
    if (approvedTermsVersion !== latest || accepted === latest) {
      return refusal('INVALID_TERMS_VERSION');
    }
    accepted = latest;
    return {};
  },
  'GET /users/me/terms/status': () => ({ body: { isLatest: accepted === latest } }),
};
const ownCalls: Record<string, () => Answer> = {
  'GET /users/me': () => ({ body: { ...TUVA, accounts, termsVersion: accepted } }),
  'PUT /users/me/phone': () => {
    if (accounts.includes(phone)) return refusal('PHONE_ALREADY_ADDED', 409);
    accounts = [email, { ...phone, verified: false }];
    return {};
  },
  'POST /users/me/phone/confirm': () => {
    accounts = [email, phone];
    return {};
  },
  'GET /users/me/profile': () => ({ body: { userId: 'tuva', username: 'Tuva' } }),
  'POST /users/me/profile': () => ({ body: { userId: 'tuva', birthYear: 1990 } }),
  'POST /login': () => (isKnown ? { sealed: { jury: 4 } } : { ...sealedRefusal, status: 400 }),
  'POST /register': () => ({ sealed: { jury: 4 } }),
};
const sealedRefusal = { body: { type: 'USER_NOT_FOUND' } };

/**
 * The order of the checks matters. A queued fault comes first, even without a valid token. Then
 * come the open calls, the token, the terms calls, the check for outdated terms, and last all
 * other calls.
 */
function answer({ method, url, headers, body }: SentRequest): Answer | Promise<Answer> {
  const path = url.replace(/^https:..\w+\.example/, '');
  // Taken out of the queue, so a fault answers one call, and a second press can meet the normal
  // answer.
  const fault = faults[path]?.shift();
  if (fault) return fault;
  if (openCalls[path]) return openCalls[path](body as Sent);
  const call = `${method} ${path}`;
  if (headers.get('Authorization') !== `Bearer ${tokens().accessToken}`) {
    return refusal('INVALID_TOKEN', 401);
  }
  if (termsCalls[call]) return termsCalls[call](body as Sent);
  const isContest = !/tavo|palvo/.test(url);
  if (accepted < latest && !isContest) return refusal('ACCEPTED_TERMS_OUTDATED', 403);
  return ownCalls[call]?.() ?? { sealed: {} };
}

const { dispatch } = globalStore;
const run = (action: StepAction) => dispatch(withRecovery(action));
const signingIn = () => globalStore.getState().tmpUser.user;
const prompt = () => globalStore.getState().life.prompt?.mess;
const viewerNow = () => currentUser(globalStore.getState());
const viewer = () => viewerNow()?.userId;
const paths = () => sent.map(({ url }) => url.replace(/.*example/, ''));

/** Accepts the latest terms, as the step `TC` does. */
const acceptsTerms = () => run(agree(getTerms()));

/** Puts the app in the middle of a sign-in. A test can then raise `latest` to publish new terms. */
function begin(record: SignInRecord = {}) {
  // Version 1 is published and accepted, so `latest = 2` is enough to make the acceptance
  // outdated.
  [latest, accepted, session, isKnown, faults] = [1, 1, nextSession(), true, {}];
  accounts = record.accounts ?? [email];
  sent = startFakeServices(answer);
  const { settings } = globalStore.getState().app;
  // During lockdown, no other calls follow a login. These tests don't need any.
  dispatch(getSettingsSuccess({ settings: { ...settings, lockdown: 1 } }));
  dispatch(setTerms({ tavo: terms() }));
  dispatch(setKvintoTerms({ kvinto: terms() }));
  dispatch(updateUser({ ...TUVA, accounts: [email], ...tokens(), ...record }));
}

test('terms that came out while the app is open let in at the first press', async () => {
  begin({ accounts: [email, phone] });
  latest = 2;
  expect(await run(resume(Step.birthYear))).toEqual({ step: Step.terms });
  expect(await acceptsTerms()).toEqual({});
  expect([viewer(), accepted, prompt()]).toEqual(['tuva', 2, undefined]);
});

test('terms that come out while their step shows are asked for once more, and only they', async () => {
  begin({ accounts: [email, phone], needTerms: 1 });
  latest = 2;
  // Version 1 from the store is sent and refused. `agree` then loads version 2, shows a prompt and
  // resolves to `{}`, so a second press can send the new version.
  expect(await run(agree())).toEqual({});
  expect([viewer(), prompt()]).toEqual([undefined, errorText('INVALID_TERMS_VERSION')]);
  expect(globalStore.getState().app.termsContent).toEqual(terms().elements);
  expect(await run(agree())).toEqual({});
  expect([viewer(), accepted]).toEqual(['tuva', 2]);
});

test('terms that are accepted already, unheard or elsewhere, hold nobody up', async () => {
  begin({ accounts: [email, phone], needTerms: 1 });
  // The `PATCH` for version 1 is refused here, but the status call says `isLatest`, so the refusal
  // mustn't stop the sign-in.
  accepted = latest;
  await run(agree());
  expect(viewer()).toBe('tuva');
});

test('whoever has accepted terms isn’t asked again because the contest hears of it late', async () => {
  const late = heldBack<Answer>();
  begin({ userId: undefined, accounts: [email, phone], needTerms: 1 });
  // This answer is held back until `late.release`, so the sign-in has to finish without it.
  faults['/verifyterms'] = [late.answer];
  await run(agree());
  expect(viewer()).toBe('tuva');
  void revalidateKvintoTerms();
  // Waits for either outcome, so that a prompt shown by mistake fails the next check instead of
  // the wait.
  await until(() => !!viewerNow()?.termsKvintoVersion || !!globalStore.getState().life.prompt);
  expect(globalStore.getState().life.prompt).toBeNull();

  // The late answer is about Tuva, so it must not change the record of Lo, the next viewer.
  dispatch(userLoggedOut());
  signIn('lo');
  late.release({ sealed: {} });
  // That nothing changes can't be waited for, so give the late answer 50 ms to do its work first.
  await new Promise((next) => setTimeout(next, 50));
  expect(viewerNow()?.termsKvintoVersion).toBeUndefined();
});

test('new terms on the way to a phone number lead back to it', async () => {
  begin();
  latest = 2;
  expect(await run(askForPhoneCode(PHONE))).toEqual({ step: Step.terms });
  // The refused number isn't in the record, so `agree` leads to `Step.phone`. After the next
  // request it is there, and new terms then lead back to `Step.phoneCode`.
  expect(await acceptsTerms()).toEqual({ step: Step.phone });
  expect(await run(askForPhoneCode(PHONE))).toEqual({ step: Step.phoneCode });
  latest = 3;
  expect(await run(redeemPhoneCode('123456'))).toEqual({ step: Step.terms });
  expect(await acceptsTerms()).toEqual({ step: Step.phoneCode });
  expect(await run(redeemPhoneCode('123456'))).toEqual({});
  expect([viewer(), prompt()]).toEqual(['tuva', undefined]);
});

test.each<[string, SignInRecord, StepAction]>([
  ['resumes', {}, resume(Step.phone)],
  ['gives a number', {}, askForPhoneCode(PHONE)],
  ['types an SMS code', { phone: PHONE }, redeemPhoneCode('123456')],
  ['gives a birth year', { accounts: [email, phone] }, enterWithBirthYear(1990)],
  ['accepts terms', { needTerms: 1 }, agree()],
])('whoever %s after the session has ended gets a new code by mail', async (_, record, action) => {
  begin(record);
  // Neither the access token nor the refresh token fits now, so only a new login helps.
  session = 'ended';
  // The first mail can't be sent.
  faults['/login/email'] = [BUSY];
  expect(await run(action)).toEqual({ isUnanswered: true });
  expect(await run(action)).toEqual({ step: Step.emailCode, secret: expect.any(String) });
  expect(prompt()).toBeUndefined();
  accounts = [email, phone];
  expect(await run(redeemEmailCode(EMAIL, '123456', false))).toEqual({});
  expect(viewer()).toBe('tuva');
  expect(sent.some(({ headers }) => /undefined/.test(`${headers.get('Authorization')}`))).toBe(
    false,
  );
});

describe('a number that was entered, but not confirmed before the sheet was closed', () => {
  // The account may have the number in international form. Compared as text it differs from
  // `PHONE`, though both mean the same number.
  const entered = { ...phone, value: '+46701740605', verified: false };

  test('is confirmed with its code, in the form that the account has', async () => {
    begin();
    await run(askForPhoneCode(PHONE));
    accounts = [email, entered];
    expect(await run(resume(Step.phoneCode))).toEqual({ step: Step.phoneCode });
    expect(signingIn().accounts).toEqual([email, entered]);
    await run(redeemPhoneCode('123456'));
    // The fake now has the number as `0701740605`. The `+46` form here shows that the app marked
    // its own entry as verified.
    expect(viewerNow()?.accounts).toEqual([email, { ...entered, verified: true }]);
  });

  test('lets nobody in when the code is wrong', async () => {
    begin({ accounts: [email, entered], phone: PHONE });
    faults['/users/me/phone/confirm'] = [refusal('INVALID_CODE')];
    expect(await run(redeemPhoneCode('123456'))).toEqual({ isRefused: true });
    expect(viewer()).toBeUndefined();
  });

  test('can be confirmed though it can’t be added again', async () => {
    begin();
    accounts = [email, entered];
    // By itself the fake refuses only if `accounts` has the `phone` object. Here it has `entered`,
    // so the refusal is queued.
    faults['/users/me/phone'] = [refusal('PHONE_ALREADY_ADDED', 409)];
    expect(await run(askForPhoneCode('0701740699'))).toEqual({ step: Step.phoneCode });
    // The number to confirm is the account's, not the refused `0701740699`. The record gets
    // `+46701740605` in its local form, `0701740605`.
    expect([signingIn().phone, prompt()]).toEqual([PHONE, errorText('PHONE_ALREADY_ADDED')]);
  });

  test.each<[string, StepAction]>([
    ['resumes', resume(Step.phone)],
    ['types it again', askForPhoneCode(PHONE)],
  ])('and was confirmed elsewhere meanwhile lets in whoever %s', async (_, action) => {
    begin({ accounts: [email, entered] });
    accounts = [email, phone];
    expect(await run(action)).toEqual({});
    expect([viewer(), prompt()]).toEqual(['tuva', undefined]);
  });
});

test('terms are accepted without tokens, too', async () => {
  begin({ accessToken: '', refreshToken: '' });
  accounts = [email, phone];
  faults['/login/email/confirm'] = [refusal('NOT_ACCEPTED_TERMS', 403)];
  await run(askForEmailCode(EMAIL));
  expect(await run(redeemEmailCode(EMAIL, '123456', false))).toEqual({ step: Step.terms });
  // Emptied in place, because the fake goes on writing to this array.
  sent.length = 0;
  expect(await acceptsTerms()).toMatchObject({ step: Step.emailCode });
  // The address has an account, so registering is refused with a 409, and `registerAddress` asks
  // for a login code instead.
  expect(paths()).toEqual(['/terms/latest', '/terms', '/registration/email', '/login/email']);
  expect(await run(redeemEmailCode(EMAIL, '654321', false))).toEqual({});
  expect(viewer()).toBe('tuva');
});

/**
 * Each row has what is sent, the path that fails, the record to begin with, and the action. In the
 * last row the number is confirmed first, and only the contest's login fails.
 */
const steps: [string, string, SignInRecord, StepAction][] = [
  ['an address', '/login/email', {}, askForEmailCode(EMAIL)],
  ['a code', '/login/email/confirm', {}, redeemEmailCode(EMAIL, '123456', false)],
  ['terms', '/users/me/terms', { needTerms: 1 }, agree()],
  ['a number', '/users/me/phone', {}, askForPhoneCode(PHONE)],
  ['an SMS code', '/users/me/phone/confirm', { phone: PHONE }, redeemPhoneCode('123456')],
  ['a year', '/register', { accounts: [email, phone] }, enterWithBirthYear(1990)],
  ['the last code', '/login', { accounts: [email, phone], phone: PHONE }, redeemPhoneCode('1')],
];

test.each(steps)('%s can be sent again after no answer, and after a gateway’s', async (...step) => {
  const [what, path, record, action] = step;
  for (const fault of [new TypeError('Failed to fetch'), BUSY]) {
    begin(record);
    faults[path] = [fault];
    const result = await run(action);
    // Failures to submit terms have the code `INVALID_TERMS_VERSION`. `agree` rethrows one without
    // an answer, but takes the 503 for refused terms, and shows its prompt.
    const isTold = what === 'terms' && fault === BUSY;
    expect(result).toEqual(isTold ? {} : { isUnanswered: true });
    expect(prompt()).toBe(isTold ? errorText('INVALID_TERMS_VERSION') : undefined);
  }
});

// Six steps with three failures each make 18 cases. The filter drops `terms`, whose failures get
// the code `INVALID_TERMS_VERSION`, so these texts wouldn't show.
test.each(
  steps.flatMap(([what, path, record, action]) =>
    (['SERVICE_THROTTLED', 'INTERNAL_SERVER_ERROR', 'USER_SCHEDULED_FOR_DELETION'] as const)
      .filter(() => what !== 'terms')
      .map((type): [string, ErrorName, string, SignInRecord, StepAction] => [
        what,
        type,
        path,
        record,
        action,
      ]),
  ),
)('after %s the viewer reads what %s means', async (_, type, path, record, action) => {
  begin(record);
  faults[path] = [refusal(type, 400)];
  expect((await run(action)).isUnanswered).toBeFalsy();
  expect(prompt()).toBe(errorText(type));
  // The begun record must survive the failure, so that the viewer can go on with it.
  expect(signingIn().userId).toBe('tuva');
});
