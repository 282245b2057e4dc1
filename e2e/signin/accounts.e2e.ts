/*
 * Runs sign-in and registration through the app's actions instead of its screens, and compares the
 * outcome with the app's state and the recorded calls. By e-mail, `LoginEmail` or `RegisterEmail`
 * gives a secret, `validateEmail` needs that secret together with the mailed code, and after
 * `requestPalvoProfile` either `login` or `register` finishes. What is known in between is read
 * with `signingIn()` and handed to the next step. Google and Apple replace the first steps with a
 * dialog, and the last test takes a login over from another app's entry in the shared store.
 */
import { createHash } from 'node:crypto';

import { expect, test } from '../support/app';
import { LO, nameOf, type Person } from '../support/person';

const TUVA = 'tuva@kvintora.example';
const NEWCOMER = 'ny@kvintora.example';
const YEAR = new Date().getFullYear();

/**
 * The challenge that belongs to a secret: SHA-256 in base64, then percent-encoded, so that `+`,
 * `/` and `=` become `%2B`, `%2F` and `%3D`.
 */
const digest = (secret: string) =>
  encodeURIComponent(createHash('sha256').update(secret).digest('base64'));

test('a code by e-mail leads into the app, with all that the login brings', async ({
  person,
  control,
}) => {
  const votes = [{ e: 301, v: 3 }];
  await control.post('user', { userId: 'lo', contest: { pt: 5, data: { votes } } });
  // The result is dropped on purpose. It moves the starting point, so that the exact comparison
  // below sees only the calls of `LoginEmail`.
  await person.calls();

  const secret = await person.does('LoginEmail', LO);
  expect(secret).toMatch(/^[\w-]{7}$/);
  expect((await person.calls(/email/)).map(({ path, body }) => [path, body])).toEqual([
    ['/tavo/login/email', { email: LO, challenge: digest(secret), challengeMethod: 'S256' }],
  ]);
  // People leave the app to read their mail. The secret has to outlast a restart, because the code
  // can't be confirmed without it.
  await person.restarts();
  expect((await person.signingIn()).secret).toBe(secret);

  await person.calls();
  await person.does('validateEmail', LO, await person.codeTo(LO), secret);
  await person.does('requestPalvoProfile');
  await person.does('login', await person.signingIn());
  // The order counts here: the address is confirmed first, then the account and its profile are
  // read, and the contest's login comes last.
  expect(await person.callNames(/confirm|users.me$|me.profile|login.login/)).toEqual([
    'POST /tavo/login/email/confirm',
    'GET /tavo/users/me',
    'GET /palvo/users/me/profile',
    'POST /login/login',
  ]);
  expect(await person.me()).toMatchObject({
    userId: 'lo',
    username: 'LoSandvik',
    hasSeenIntro: true,
  });
  expect(await person.signingIn()).toEqual({});

  const brought = async () => ({
    votes: await person.state('votes.users.lo'),
    predictions: await person.state('predictions.comps'),
    pushTopics: await person.state('app.pushTopics'),
  });
  // The stored vote must come back in the app's own form, with `type` and `round` added to the
  // entry 301 and the vote 3.
  const expected = {
    votes: [{ entry: 301, vote: 3, type: 'v', round: 1 }],
    predictions: { comp1: { lo: { 1: 103 } } },
    pushTopics: 5,
  };
  expect(await brought()).toMatchObject(expected);
  // `toMatchObject` passes over additional keys, so a competition that must be absent needs a
  // check of its own.
  expect(await brought()).not.toHaveProperty('predictions.comp3');
  // The login after this restart gets no answer, so the same data can only come from what the app
  // has kept.
  await control.post('fail', { path: '/login/login', drop: true });
  await person.restarts();
  expect(await brought()).toMatchObject(expected);

  // A missing value and a zero differ: null becomes 1, while 0 stays 0. A fallback that treats 0
  // as missing would break the second case.
  for (const [pt, topics] of [
    [null, 1],
    [0, 0],
  ]) {
    await control.post('user', { userId: 'lo', contest: { pt } });
    await person.does('login', await person.me());
    expect(await person.state('app.pushTopics')).toBe(topics);
  }
});

test('a new person registers, with a phone and a birth year', async ({ person }) => {
  expect(await person.tries('LoginEmail', NEWCOMER)).toEqual({ refused: 'USER_NOT_FOUND' });
  expect(await person.state('life.prompt')).toBeNull();
  const secret = await person.does('RegisterEmail', NEWCOMER);
  await person.does('validateEmail', NEWCOMER, await person.codeTo(NEWCOMER), secret);
  const phone = '0701740605';
  // Each step changes what is known of the sign-in, so `signingIn()` is read again for every call
  // and not kept in a variable.
  await person.does('addPhone', phone, await person.signingIn());
  await person.does('validatePhone', await person.codeTo(phone), phone, await person.signingIn());
  await person.does('requestPalvoProfile');
  // Leaves the calls of the earlier steps behind, so that the registration is the first one in the
  // list checked below.
  await person.calls();
  await person.does('register', YEAR - 30);

  expect(await person.me()).toMatchObject({
    jury: 4,
    hasSeenIntro: false,
    username: expect.stringMatching(/\d{3}$/),
    accounts: [
      { type: 'email', value: NEWCOMER, verified: true },
      { type: 'phone', value: phone, verified: true },
    ],
  });
  expect(await person.state('app.pushTopics')).toBe(1);
  const calls = await person.calls(/register|profile|CreateUserFeed/);
  // The first two calls have a fixed order, the contest's registration and then the profile.
  // `CreateUserFeed` only has to be among the calls, wherever it comes.
  expect(calls.slice(0, 2).map((call) => [nameOf(call), call.body])).toEqual([
    [
      'POST /login/register',
      {
        birthDate: YEAR - 30,
        udid: await person.state('app.deviceID'),
        termsKvintoVersion: await person.state('app.termsKvintoVersion'),
      },
    ],
    ['POST /palvo/users/me/profile', { birthYear: YEAR - 30 }],
  ]);
  expect(calls.map(nameOf)).toContain('CreateUserFeed');
  // The PUT belongs to the steps before `register`, which `calls()` has already passed, so the
  // whole log is searched.
  const earlier = await person.control.log();
  expect(earlier.map(nameOf)).toContain('PUT /palvo/users/me/profile');
});

test('an account that the contest doesn’t know registers, one that it knows can’t', async ({
  person,
}) => {
  // Stops just before the contest is involved, so that the caller can try either `login` or
  // `register` on the same half-finished sign-in.
  const opensAccount = async (email: string) => {
    const secret = await person.does('LoginEmail', email);
    await person.does('validateEmail', email, await person.codeTo(email), secret);
    await person.does('requestPalvoProfile');
  };
  await opensAccount(LO);
  expect(await person.tries('register', YEAR - 34)).toEqual({ refused: 'ACCOUNT_EXISTS' });
  // Removes the first account's sign-in, so that the second one starts from nothing.
  await person.dispatch('CLEAR');
  await opensAccount('ines@kvintora.example');
  expect(await person.tries('login', await person.signingIn())).toEqual({
    refused: 'USER_NOT_FOUND_KVINTO',
  });
  // The refused login has turned the sign-in into a registration, which can go on without a new
  // code.
  expect((await person.signingIn()).flow).toBe('register');
  await person.does('register', YEAR - 41);
  expect(await person.state('user.currentUserId')).toBe('ines');
});

test('each failure on the way is told in its own way, or left to the screen', async ({
  person,
  control,
}) => {
  const secret = await person.does('LoginEmail', LO);
  const code = await person.codeTo(LO);
  const busy = { path: '/tavo/login/email', status: 429, body: { type: 'TOO_MANY_REQUESTS' } };
  // Each case holds the action, its arguments, the expected refusal, the prompt and, if needed, a
  // fault to set beforehand. A null prompt means that the app shows none and leaves the message to
  // the screen. The wrong code is '000000', or '1' should that happen to be the real one.
  const cases: [
    string,
    unknown[],
    string,
    Record<string, unknown> | null,
    Record<string, unknown>?,
  ][] = [
    [
      'validateEmail',
      [LO, code === '000000' ? '1' : '000000', secret],
      'INVALID_CODE',
      { mess: 'Engångskoden är felaktig.', code: 'CR-LOGI-VALI', layout: 2 },
    ],
    ['validateEmail', [LO, code, 'another'], 'INVALID_SECRET', null],
    ['LoginEmail', ['lo'], 'INVALID_FORMAT', null],
    ['RegisterEmail', ['lo'], 'EMAIL_INVALID_REQUEST', { code: 'EIR-LOGI-LOGI' }],
    [
      'LoginEmail',
      [LO],
      'EMAIL_TOO_MANY_REQUESTS',
      { code: 'ETMR-LOGI-LOGI', timed: 10, closeable: true },
      busy,
    ],
  ];
  for (const [action, given, refused, prompt, fault] of cases) {
    if (fault) await control.post('fail', fault);
    expect(await person.tries(action, ...given)).toEqual({ refused });
    const shown = await person.state('life.prompt');
    if (prompt) expect(shown).toMatchObject(prompt);
    else expect(shown).toBeNull();
    // A prompt left open would spoil the next case that expects none.
    await person.dispatch('hidePrompt');
  }
  await person.page.context().setOffline(true);
  expect(await person.tries('LoginEmail', LO)).toEqual({ refused: '' });
  expect(await person.state('life.prompt')).toBeNull();
  await person.page.context().setOffline(false);

  await person.does('validateEmail', LO, code, secret);
  // Reads `signingIn()` at the time of the call, so the same number is tried for whoever is
  // signing in: first Lo, who is refused, then Tuva.
  const adds = async () => person.tries('addPhone', '0701740699', await person.signingIn());
  expect(await adds()).toEqual({ refused: 'PHONE_ALREADY_ADDED' });
  // Tuva has no confirmed number yet, so she may add this one.
  const other = await person.does('LoginEmail', TUVA);
  await person.does('validateEmail', TUVA, await person.codeTo(TUVA), other);
  expect(await adds()).toMatchObject({ value: {} });
  // Unlike a wrong code from an e-mail, a wrong code from an SMS brings up no prompt.
  const wrong = ['x', '0701740699', await person.signingIn()];
  expect(await person.tries('validatePhone', ...wrong)).toEqual({ refused: 'INVALID_CODE' });
  expect(await person.state('life.prompt')).toBeNull();
});

test.describe('an identity of Google or Apple', () => {
  // Sets what the device's dialog will answer. `evaluate` hands over a single argument, so both
  // values travel in one array.
  const answers = (person: Person, provider: string, answer: unknown) =>
    person.page.evaluate(
      ([name, next]) => window.app.device[name as string].dialog.set(next),
      [provider, answer],
    );
  const opened = (person: Person) =>
    person.page.evaluate(() => window.app.device.apple.dialog.opened);

  // The providers report the same outcome differently: for 'CANCELED' Google's action succeeds
  // with `{ type: 'CANCELED' }`, while Apple's is refused with 'CANCELED'.
  for (const [provider, login, register, outcomeOf] of [
    ['google', 'loginGo', 'registerGo', (type: string) => ({ value: { type } })],
    ['apple', 'loginAp', 'registerAp', (type: string) => ({ refused: type })],
  ] as const) {
    test(`${provider}: a closed dialog, a stranger, a new account`, async ({ person }) => {
      await answers(person, provider, 'closed');
      expect(await person.tries(login)).toMatchObject(outcomeOf('CANCELED'));
      await answers(person, provider, { email: NEWCOMER, firstName: 'Nova', lastName: 'Ekdal' });
      expect(await person.tries(login)).toMatchObject(outcomeOf('USER_NOT_FOUND'));
      expect((await person.signingIn()).flow).toBe('register');
      expect(await person.does(register)).toBe(true);
      await person.does('register', YEAR - 20);
      expect(await person.me()).toMatchObject({ firstName: 'Nova', jury: 3, email: NEWCOMER });
    });
  }

  test('Google lets a known person in', async ({ person }) => {
    await answers(person, 'google', { email: LO });
    await person.does('loginGo');
    expect(await person.state('user.currentUserId')).toBe('lo');
  });

  test('Apple’s token serves until it runs out', async ({ person }) => {
    await answers(person, 'apple', { email: NEWCOMER });
    // The numbers are running totals. The first round opens the dialog, and the second must use
    // the token again, so the total stays at 1.
    for (const dialogs of [1, 1]) {
      await person.tries('loginAp');
      expect(await opened(person)).toBe(dialogs);
    }
    // Two hours on, the token no longer counts, and the dialog has to open a second time.
    await person.page.clock.setFixedTime(Date.now() + 2 * 60 * 60 * 1000);
    await person.tries('loginAp');
    expect(await opened(person)).toBe(2);
  });
});

test('the maker’s apps share their logins', async ({ person, control }) => {
  // The store is keyed by app id. The result is undefined when no id matches, which is how the
  // logout is recognised. Use it only before the other app's entry is stored, as that id contains
  // the same word.
  const ownLogin = async () => {
    const logins: Record<string, any> = await person.page.evaluate(() =>
      window.app.device.sharedStore.read(),
    );
    return Object.entries(logins).find(([appId]) => appId.includes('kvintora'))?.[1];
  };
  await person.signsIn(LO);
  const { refreshToken } = await person.me();
  await expect
    .poll(ownLogin)
    .toMatchObject({ tavoId: 'lo', displayName: 'Lo Sandvik', refreshToken });
  // The next request must fetch new tokens. The shared entry has to follow, or the maker's other
  // apps would be left with the old refresh token.
  await control.post('expire');
  await person.asks('requestUser', await person.me());
  expect((await person.me()).refreshToken).not.toBe(refreshToken);
  await expect
    .poll(async () => (await ownLogin())?.refreshToken)
    .toBe((await person.me()).refreshToken);
  await person.does('logout');
  await expect.poll(() => person.me()).toBeNull();
  await expect.poll(ownLogin).toBeUndefined();

  const left = await control.post('user', { userId: 'tuva' });
  await person.page.evaluate(
    ({ refreshToken }) =>
      window.app.device.sharedStore.put('example.kvintora.other', {
        tavoId: 'tuva',
        userName: 'tuvatjo',
        refreshToken,
      }),
    left,
  );
  // The logout has removed this app's own entry, so the first one found is the other app's. It
  // signs Tuva in without a code.
  const [entry] = await person.asks('getUserData');
  await person.does('loginShared', entry);
  expect(await person.me()).toMatchObject({ userId: 'tuva', username: 'tuvatjo' });
});
