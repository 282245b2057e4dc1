/*
 * Drives the app in a browser through sign-in, registration, terms, profile changes and sign-out,
 * and checks both the state it ends up with and the requests it sent. `person` runs the app's
 * actions and reads its state, while `control` changes what the backend holds or makes it fail.
 * Reading requests with `person.calls` or `person.callNames` uses them up, so a bare `await
 * person.calls()` marks the point from which the next check counts. A sign-in by e-mail keeps one
 * order: ask for a code, `validateEmail` with code and secret, `requestPalvoProfile`, then `login`
 * or `register`.
 */
import { createHash } from 'node:crypto';

import { expect, test } from './app';
import { nameOf, type Person } from './person';

const LO = 'lo@kvintora.example';
const NEWCOMER = 'ny@kvintora.example';
/**
 * Taken from the clock, so that ages stay the same whenever the tests run: `YEAR - 30` is someone
 * who turns 30 this year.
 */
const YEAR = new Date().getFullYear();

/**
 * Computes the expected challenge independently of the app. Base64 can hold "+", "/" and "=",
 * which are percent-encoded here. A SHA-256 digest has 32 bytes, so its base64 ends in one "=" and
 * this result ends in "%3D".
 */
const digest = (secret: string) =>
  encodeURIComponent(createHash('sha256').update(secret).digest('base64'));

// The votes and predictions are put at the backend before the login, so finding them in the app's
// state shows that the login brought them.
test('a code by e-mail leads into the app, with all that the login brings', async ({
  person,
  control,
}) => {
  const votes = [{ e: 301, v: 3 }];
  // The `2: false` is there to be left out: the check further down wants no `comp2` in the state.
  const predictions = { 1: { 1: 101 }, 2: false, score: 7 };
  await control.post('user', { userId: 'lo', contest: { pt: 5, data: { votes, predictions } } });
  await person.calls();

  // The request carries the digest, while the secret itself stays with the app until
  // `validateEmail` sends it along with the code. The two must therefore belong together: a right
  // code with another secret is refused.
  const secret = await person.does('LoginEmail', LO);
  expect(secret).toMatch(/^[\w-]{7}$/);
  expect((await person.calls(/email/)).map(({ path, body }) => [path, body])).toEqual([
    ['/tavo/login/email', { email: LO, challenge: digest(secret), challengeMethod: 'S256' }],
  ]);
  // The code arrives outside the app, which may be ended in the meantime. The secret has to
  // outlive that, or the code would be of no use.
  await person.restarts();
  expect((await person.signingIn()).secret).toBe(secret);

  await person.calls();
  await person.does('validateEmail', LO, await person.codeTo(LO), secret);
  await person.does('requestPalvoProfile');
  await person.does('login', await person.signingIn());
  // The dots in the pattern stand for slashes. The `$` keeps `users.me` to the account itself, so
  // that requests below it, such as the one for the status of the terms, stay out of the list.
  // `toEqual` also fixes the order.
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
  // A finished login clears the sign-in data, so that nothing of it is left for the next one.
  expect(await person.signingIn()).toEqual({});

  const brought = async () => ({
    votes: await person.state('votes.users.lo'),
    predictions: await person.state('predictions.comps'),
    pushTopics: await person.state('app.pushTopics'),
  });
  // The app reshapes what it gets: the vote of 3 for entry 301 gains a type and a round,
  // prediction 1 moves to `comp1` under the user's id, and the posted `pt` of 5 shows up as
  // `pushTopics`.
  const expected = {
    votes: [{ entry: 301, vote: 3, type: 'v', round: 1 }],
    predictions: { comp1: { lo: { 1: 101 } } },
    pushTopics: 5,
  };
  expect(await brought()).toMatchObject(expected);
  // `toMatchObject` ignores additional members, so the absence of `comp2` needs a check of its
  // own.
  expect(await brought()).not.toHaveProperty('predictions.comp2');
  // With the login request dropped, the same data after the restart must come from what the app
  // has stored.
  await control.post('fail', { path: '/login/login', drop: true });
  await person.restarts();
  expect(await brought()).toMatchObject(expected);

  // A `null` gives the default of 1, but a 0 is a value of its own and has to stay. Treating the
  // two alike, as with `||`, would turn 0 into 1.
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
  // The refusal goes to the caller without a prompt, and the way leads on to `RegisterEmail` with
  // the same address.
  expect(await person.state('life.prompt')).toBeNull();
  const secret = await person.does('RegisterEmail', NEWCOMER);
  await person.does('validateEmail', NEWCOMER, await person.codeTo(NEWCOMER), secret);
  const phone = '0701740605';
  await person.does('addPhone', phone, await person.signingIn());
  // Mind the order of arguments: `validatePhone` takes the code before the number, whereas
  // `validateEmail` takes the address before the code.
  await person.does('validatePhone', await person.codeTo(phone), phone, await person.signingIn());
  await person.does('requestPalvoProfile');
  // Uses up the requests so far. The check of the first two calls below relies on `register` being
  // the first thing that is logged after this.
  await person.calls();
  await person.does('register', YEAR - 30);

  // The birth year gives the jury: 30 years back means 4, while 20 years back means 3 in the tests
  // further down. The person has chosen no name, so the app has to have one that ends in three
  // digits.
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
  // The log of `control` still has the requests that `person.calls` has used up. So the PUT that
  // creates the profile can be found, though it belongs to `requestPalvoProfile`, before
  // `register`.
  const earlier = await person.control.log();
  expect(earlier.map(nameOf)).toContain('PUT /palvo/users/me/profile');
});

test('an account that the contest doesn’t know registers, one that it knows can’t', async ({
  person,
}) => {
  // Stops short of `login` and `register`, so that each case below can try the one that it is
  // about.
  const opensAccount = async (email: string) => {
    const secret = await person.does('LoginEmail', email);
    await person.does('validateEmail', email, await person.codeTo(email), secret);
    await person.does('requestPalvoProfile');
  };
  await opensAccount(LO);
  expect(await person.tries('register', YEAR - 34)).toEqual({ refused: 'ACCOUNT_EXISTS' });
  // The second address must start without the sign-in data of the first.
  await person.dispatch('CLEAR');
  await opensAccount('ines@kvintora.example');
  expect(await person.tries('login', await person.signingIn())).toEqual({
    refused: 'USER_NOT_FOUND_KVINTO',
  });
  // The refused login turns the sign-in into a registration. Its data stays valid, so `register`
  // follows without another code.
  expect((await person.signingIn()).flow).toBe('register');
  await person.does('register', YEAR - 41);
  expect(await person.state('user.currentUserId')).toBe('ines');
});

test('each failure on the way is told in its own way, or left to the screen', async ({
  person,
  control,
}) => {
  const secret = await person.does('LoginEmail', LO);
  // Fetched once and used to the end: the refused attempts with a wrong code or another secret
  // must not spend it, since it signs the person in after the loop.
  const code = await person.codeTo(LO);
  const busy = { path: '/tavo/login/email', status: 429, body: { type: 'TOO_MANY_REQUESTS' } };
  // Each case has the action, its arguments, the expected refusal, the expected prompt and, if
  // needed, a fault for the backend. `null` means that no prompt may show, not that it goes
  // unchecked. The wrong code is 000000, unless that happens to be the real one.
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
      { code: 'ETMR-LOGI-LOGI', timed: 10, closeable: false },
      busy,
    ],
  ];
  for (const [action, given, refused, prompt, fault] of cases) {
    // Set right before its own action, since one of the two `LoginEmail` cases is meant to meet
    // the fault and the other isn't.
    if (fault) await control.post('fail', fault);
    expect(await person.tries(action, ...given)).toEqual({ refused });
    const shown = await person.state('life.prompt');
    if (prompt) expect(shown).toMatchObject(prompt);
    else expect(shown).toBeNull();
    // A prompt left standing would make the next case that expects none fail.
    await person.dispatch('hidePrompt');
  }
  // Without a network no service can name a reason, and the app shows no prompt either.
  await person.page.context().setOffline(true);
  expect(await person.tries('LoginEmail', LO)).toEqual({ refused: '' });
  expect(await person.state('life.prompt')).toBeNull();
  await person.page.context().setOffline(false);

  await person.does('validateEmail', LO, code, secret);
  await person.does('addPhone', '0701740699', await person.signingIn());
  const wrong = ['x', '0701740699', await person.signingIn()];
  // The same refusal as for a wrong e-mail code, but this one shows no prompt.
  expect(await person.tries('validatePhone', ...wrong)).toEqual({ refused: 'INVALID_CODE' });
  expect(await person.state('life.prompt')).toBeNull();
});

test.describe('an identity of Google or Apple', () => {
  // Decides how the provider's dialog will end: closed by the user, or with the given identity.
  const answers = (person: Person, provider: string, answer: unknown) =>
    person.page.evaluate(
      ([name, next]) => window.app.device[name as string].dialog.set(next),
      [provider, answer],
    );
  const opened = (person: Person) =>
    person.page.evaluate(() => window.app.device.apple.dialog.opened);

  // The providers report a failure differently. For "CANCELED", `outcomeOf` gives `{ value: {
  // type: 'CANCELED' } }` with Google, whose login resolves, and `{ refused: 'CANCELED' }` with
  // Apple, whose login rejects.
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
      // The names come from the provider's answer, as nothing else in this test gives them.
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
    // These are the expected totals after each login. The first opens the dialog, and the second
    // finds a token that still holds, so the total stays at 1.
    for (const dialogs of [1, 1]) {
      await person.tries('loginAp');
      expect(await opened(person)).toBe(dialogs);
    }
    // Two hours are 7,200,000 ms, enough for the token to run out. `setFixedTime` changes the time
    // that the page reads, while its timers go on running.
    await person.page.clock.setFixedTime(Date.now() + 2 * 60 * 60 * 1000);
    await person.tries('loginAp');
    expect(await opened(person)).toBe(2);
  });
});

test('the maker’s apps share their logins', async ({ person, control }) => {
  // Returns undefined when the app has no entry, which is what the check after the logout waits
  // for. It finds the entry by a part of the app's id, so use it before the entry of the other app
  // is put in, whose id has that part too.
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
  // Makes the access token run out, so that the next request has to renew the tokens. The shared
  // entry must follow, or it would go on offering the old refresh token.
  await control.post('expire');
  await person.asks('requestUser', await person.me());
  expect((await person.me()).refreshToken).not.toBe(refreshToken);
  await expect
    .poll(async () => (await ownLogin()).refreshToken)
    .toBe((await person.me()).refreshToken);
  await person.does('logout');
  await expect.poll(() => person.me()).toBeNull();
  await expect.poll(ownLogin).toBeUndefined();

  // Plays another app that has left a login in the shared store. The backend's answer supplies a
  // refresh token for it.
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
  const [entry] = await person.asks('getUserData');
  await person.does('loginShared', entry);
  expect(await person.me()).toMatchObject({ userId: 'tuva', username: 'tuvatjo' });
});

test.describe('a restart', () => {
  test('signs in without a question, and then asks for the rest in its order', async ({
    person,
  }) => {
    await person.signsIn(LO);
    // The restart below waits for `POST /account/subscribe`, the last request in the list, which
    // has to do with push messages.
    await person.page.evaluate(() => window.app.device.push.setPermission('granted'));
    await person.settles();
    await person.restarts();
    // The achievements stand here twice on purpose: the comparison counts repetitions as well as
    // order.
    const rest = [
      'GET /tavo/users/me/terms/status',
      'GetUserUnfollow',
      'GET /palvo/users/me/achievements/kvintora',
      'GetMember',
      'GET /palvo/users/me/demographic?props=gender,postal_code',
      'GET /palvo/users/me/achievements/kvintora',
      'POST /account/subscribe',
    ];
    const names: string[] = [];
    // Each round gets the requests since the previous one, so they are gathered in `names`. `push`
    // returns the new length, and `&& names` hands on the array instead.
    await expect
      .poll(async () => names.push(...(await person.callNames())) && names)
      .toContain('POST /account/subscribe');
    // Looks at what follows the question for the terms and ignores names outside the list. If that
    // question were missing, `indexOf` would give -1 and `slice` the last name alone, so the
    // comparison would fail.
    const idle = names.slice(names.indexOf(rest[0]));
    expect(idle.filter((name) => rest.includes(name))).toEqual(rest);
    const login = [
      'GET /palvo/users/me/profile',
      'POST /login/login',
      'GetUserFeed',
      'GetGlobalFeed',
    ];
    expect(names.filter((name) => login.includes(name))).toEqual(login);
  });

  test('needs no profile service, and survives a login that is refused', async ({
    person,
    control,
  }) => {
    await person.signsIn(LO);
    // Nine failures, so that further attempts within the restart fail too.
    await control.post('fail', { path: '/palvo/users/me/profile', drop: true, times: 9 });
    await person.restarts();
    expect(await person.state('user.currentUserId')).toBe('lo');

    const blocked = { status: 400, body: { type: 'GEO_BLOCK' } };
    await control.post('fail', { path: '/login/login', ...blocked });
    await person.restarts();
    expect(await person.state('life.prompt')).toMatchObject({ code: 'GB-LOGI-LOGI', timed: 10 });
    expect(await person.state('user.currentUserId')).toBe('lo');
    // The user is still the current one while the prompt stands and is put aside later, hence the
    // poll. `lastUserId` is also where `putUserInNether` leaves a user.
    await expect.poll(() => person.state('user.lastUserId')).toBe('lo');
  });

  test('keeps the tokens that it had to renew', async ({ person, control }) => {
    await person.signsIn(LO);
    const refused = { status: 401, body: { type: 'INVALID_TOKEN' } };
    await control.post('fail', { path: '/login/login', ...refused });
    await person.calls();
    await person.restarts();
    // Counts the renewals since it was last called, because reading the requests uses them up. The
    // second 1 below is therefore one more renewal, not the same one again.
    const renewals = async () => (await person.calls(/token.refresh/)).length;
    expect(await renewals()).toBe(1);

    await person.settles();
    // A second expiry shows that the tokens from the first renewal were kept: the next one has to
    // start from them.
    await control.post('expire');
    expect(await person.asks('requestUser', await person.me())).toMatchObject({ userId: 'lo' });
    expect(await renewals()).toBe(1);
    expect(await person.state('user.currentUserId')).toBe('lo');
  });
});

test('signing out tells the services, and is quiet afterwards', async ({ person, control }) => {
  await person.page.evaluate(() => window.app.device.push.setPermission('granted'));
  await person.signsIn(LO);
  // The filter and the seen intro are set in the app itself. They have to outlast the logout and
  // be back after the next login.
  await person.dispatch('updateFeedFilter', { user: await person.me(), filter: ['a', 'b'] });
  await person.dispatch('setSeenHofIntro');
  // Without a push token there would be no subscription for the logout to end.
  await expect.poll(() => person.state('app.pushToken')).toBeTruthy();
  await person.settles();
  const { refreshToken } = await person.me();
  await person.does('logout');
  await expect.poll(() => person.state('user.currentUserId')).toBeNull();
  expect(await person.state('app.pushTopics')).toBe(1);
  // That nothing more is sent can't be polled for, so the test waits a fixed time before it looks.
  await person.page.waitForTimeout(1500);
  // Leaves out the published files, which the app may go on fetching when nobody is signed in. The
  // rest must be exactly the two requests below, the unsubscribing first.
  const calls = await person.calls(/^(?!GET .static)/);
  expect(calls.map(nameOf)).toEqual(['POST /account/unsubscribe', 'POST /tavo/token/revoke']);
  expect(calls[1].body).toBe(`refreshToken=${refreshToken}`);

  await person.signsIn(LO);
  expect(await person.me()).toMatchObject({ feedFilter: ['a', 'b'], hofIntro: true });

  // Whoever leaves in the middle of what a login begins leaves nothing running.
  await person.settles();
  // Holds the answer back for 800 ms, so that the logout falls while the request is under way. The
  // poll below makes sure that the request has gone out.
  await control.post('fail', { path: '/tavo/users/me/terms/status', delayMs: 800 });
  await person.restarts();
  await expect.poll(() => person.calls(/terms.status/)).toHaveLength(1);
  await person.does('logout');
  await person.page.waitForTimeout(1500);
  // The revocation has to be the last request: anything after it would come from the login that
  // was left.
  expect((await person.callNames(/^(?!GET .static)/)).at(-1)).toBe('POST /tavo/token/revoke');
});

const ACCEPT = 'Jag godkänner användarvillkoren';
const DECLINE = 'Jag godkänner inte användarvillkoren';

test.describe('new terms', () => {
  // The empty `merge` changes nothing in the text. Publishing the file again is enough to make the
  // terms count as new.
  const raise = (person: Person) =>
    person.control.post('file', { path: 'tavo/terms/latest', merge: {} });
  const press = (person: Person, name: string) =>
    person.page.getByText(name, { exact: true }).click();
  /** Makes two calls, the second once the first has led to the question. */
  const asksTwice = (person: Person) =>
    person.page.evaluate(async () => {
      const { services, store } = window.app;
      const { users, currentUserId } = store.getState().user;
      const me = users[currentUserId];
      // Put on `window`, because `outcome` reads it in a later `evaluate`. `first` stays undefined
      // for as long as the call is held.
      const outcome = { first: undefined as any, second: undefined as any };
      Object.assign(window, { outcome });
      // Not awaited, since this call settles once the user has answered. Awaiting it would keep
      // `evaluate` from returning, and the test would never get to press a button.
      services.requestUser(me).then(
        (value: any) => (outcome.first = value),
        (failure: any) => (outcome.first = failure.type),
      );
      while (!store.getState().life.prompt) await new Promise((next) => setTimeout(next, 20));
      outcome.second = await services.requestFriends(me);
    });
  const outcome = (person: Person) => person.page.evaluate(() => (window as any).outcome);

  test('hold all calls until the user agrees', async ({ person }) => {
    await person.signsIn(LO);
    await person.settles();
    await raise(person);
    await asksTwice(person);
    // The second call isn't left hanging: it comes back with 2 while the question is still open.
    expect((await outcome(person)).second).toBe(2);
    const prompt = await person.state('life.prompt');
    expect(prompt).toMatchObject({ type: 'terms', closeable: false });
    expect(prompt.children.map(({ text }: { text: string }) => text)).toEqual([ACCEPT, DECLINE]);

    // Another prompt may take the place, and gives it back.
    await person.dispatch('hidePrompt');
    await expect.poll(() => person.state('life.prompt.type')).toBe('terms');

    await person.calls();
    await press(person, ACCEPT);
    await expect
      .poll(async () => (await outcome(person)).first)
      .toMatchObject([{ userId: 'lo' }, {}]);
    // The order matters: the consent has to reach the service and a new token has to be fetched
    // before the held requests go out.
    const names = await person.callNames(/tavo|friends/);
    expect(names).toEqual([
      'PATCH /tavo/users/me/terms',
      'POST /tavo/token/refresh',
      'GET /tavo/users/me',
      'GET /palvo/users/me/friends',
    ]);
    expect(await person.state('user.currentUserId')).toBe('lo');
  });

  test('sign out whoever declines, and are asked anew', async ({ person }) => {
    await person.signsIn(LO);
    await person.settles();
    await raise(person);
    await asksTwice(person);
    await press(person, DECLINE);
    // The held call must be rejected, not left pending, so that whoever waits for it can go on.
    await expect.poll(async () => (await outcome(person)).first).toBe('NOT_ACCEPTED_TERMS');
    await expect.poll(() => person.state('user.currentUserId')).toBeNull();
    expect(await person.state('life.prompt')).toBeNull();
  });

  test('are a step of the sign-in', async ({ person }) => {
    await raise(person);
    await person.restarts();
    const secret = await person.does('LoginEmail', LO);
    const given = [LO, await person.codeTo(LO), secret];
    expect(await person.tries('validateEmail', ...given)).toEqual({
      refused: 'ACCEPTED_TERMS_OUTDATED',
    });
    const before = await person.signingIn();
    // Though refused, the sign-in keeps its tokens and notes that the terms are due.
    // `acceptedNewTerms` goes on from there, without another code.
    expect(before).toMatchObject({ needTerms: 1, refreshToken: expect.any(String) });
    await person.does('acceptedNewTerms');
    const after = await person.signingIn();
    // An array inside `toMatchObject` must agree in length and order, so these are exactly the
    // three accounts.
    expect(after).toMatchObject({
      needTerms: 0,
      termsVersion: await person.state('app.termsVersion'),
      accounts: [{ type: 'email' }, { type: 'google' }, { type: 'phone' }],
    });
    expect(after.refreshToken).not.toBe(before.refreshToken);
    await person.does('requestPalvoProfile');
    await person.does('login', after);
    expect(await person.state('user.currentUserId')).toBe('lo');
  });

  test('of the contest are asked for after a restart', async ({ person, control }) => {
    await person.signsIn(LO);
    // Unlike the terms of the login service, which interrupt a running session, those of the
    // contest come up here at a restart.
    await control.post('file', { path: 'terms', merge: { kvinto: {} } });
    await person.restarts();
    await person.calls();
    await press(person, ACCEPT);
    const termsKvintoVersion = await person.state('app.termsKvintoVersion');
    await expect.poll(async () => (await person.me()).termsKvintoVersion).toBe(termsKvintoVersion);
    const accepted = (await person.calls(/verifyterms/))[0];
    expect(accepted?.body).toEqual({ termsKvintoVersion });

    await control.post('file', { path: 'terms', merge: { kvinto: {} } });
    await person.restarts();
    await press(person, DECLINE);
    await expect.poll(() => person.state('user.currentUserId')).toBeNull();
  });
});

test('a child is tracked only once a guardian has approved', async ({ person, control }) => {
  const tracked = () => person.page.evaluate(() => window.app.device.trackingClient.events);
  await person.signsIn('milo@kvintora.example');
  await expect.poll(async () => (await person.me()).guardianStatus.state).toBe('needed');
  // Gives a wrong request or event time to happen, as its absence can't be waited for.
  await person.page.waitForTimeout(500);
  expect(await person.calls(/token.id/)).toEqual([]);
  expect(await tracked()).toEqual([]);

  await control.post('user', { userId: 'milo', guardian: 'approved' });
  await person.restarts();
  // The expected array has one element, so a second event for the same sign-in would fail too.
  await expect.poll(tracked).toMatchObject([{ type: 'usersignedin', name: 'signedin' }]);
  await person.does('logout');
  await expect.poll(() => person.me()).toBeNull();
  expect((await tracked()).at(-1)).toMatchObject({ type: 'usersignedout' });
});

test('a profile changes at the services first', async ({ person, control }) => {
  await person.signsIn(LO);
  await person.settles();
  await person.does('updateProfile', { voteVisible: false });
  // Takes the first matching request. This relies on `settles` above, so that none from the login
  // is still to come. The service gets the text "0", while the app keeps `false`.
  const [sent] = await person.calls(/account|palvo/);
  expect([sent.path, sent.body]).toEqual([
    '/account/set-profiledata',
    { voteVisible: '0', udid: await person.state('app.deviceID') },
  ]);
  expect((await person.me()).voteVisible).toBe(false);
  await person.does('updateProfile', { username: 'Nova', favoriteSong: 'Regnbron' });
  expect(await person.me()).toMatchObject({ username: 'Nova', favoriteSong: 'Regnbron' });

  expect(await person.tries('updateProfile', { username: 'tuvatjo' })).toEqual({
    refused: 'USERNAME_ALREADY_TAKEN',
  });
  expect(await person.state('life.prompt')).toBeNull();
  // Tries a new name that must not stick, because a service fails. Called without an argument it
  // expects no prompt: the state is then `null`, whose `?.code` is undefined.
  const keepsName = async (prompt?: string) => {
    await person.does('updateProfile', { username: 'Ljus' });
    expect((await person.me()).username).toBe('Nova');
    expect((await person.state('life.prompt'))?.code).toBe(prompt);
  };
  await person.page.context().setOffline(true);
  await keepsName();
  await person.page.context().setOffline(false);
  // Naming the method limits the fault to the change, so that reading the profile from the same
  // path still works.
  await control.post('fail', { path: 'POST /palvo/users/me/profile', status: 500 });
  await keepsName('UN-USER-UPDA');
});

test('another e-mail address counts once confirmed, another viewer group once', async ({
  person,
}) => {
  await person.signsIn(LO);
  const { accounts, birthYear } = await person.me();
  const email = 'lo.ny@kvintora.example';
  await person.does('changeUserEmail', email);
  // Until the code is confirmed, the old address counts everywhere.
  expect(await person.me()).toMatchObject({ email: LO, accounts });
  await person.does('confirmValidation', email, await person.codeTo(email));
  // The new address takes the place of the old one in the list, and the other accounts stay as
  // they were.
  expect(await person.me()).toMatchObject({
    email,
    accounts: [{ type: 'email', value: email, verified: true }, ...accounts.slice(1)],
  });
  await person.tries('changeUserEmail', 'tuva@kvintora.example');
  expect((await person.state('life.prompt')).code).toBe('EAEC-USER-CHAN');

  await person.does('changeBirthDate', YEAR - 20);
  // Though its name says date, `birthDate` holds a year. It changes together with the jury, while
  // `birthYear` keeps its former value, and the choice is locked afterwards.
  expect(await person.me()).toMatchObject({ jury: 3, birthDate: YEAR - 20, birthYear });
  expect(await person.state('life.juryLock')).toEqual({ lockChecked: true, isLocked: true });
});

test('whoever has no profile gets one on the first call', async ({ person, control }) => {
  await person.signsIn(LO);
  await person.settles();
  // Taking the username away makes the profile count as missing, which the 404 below confirms.
  await control.post('user', { userId: 'lo', username: null });
  const profile = await person.asks('requestProfile', await person.me());
  expect(profile.username).toMatch(/\d{3}$/);
  expect((await person.calls(/profile/)).map((call) => [nameOf(call), call.status])).toEqual([
    ['GET /palvo/users/me/profile', 404],
    ['PUT /palvo/users/me/profile', 200],
    ['GET /palvo/users/me/profile', 200],
  ]);
  await person.asks('submitSearchFriends', 'http a&b', await person.me());
  // The "&" has to be encoded, or the search text would end at "http a" and "b" would become a
  // parameter of its own.
  expect(await person.callNames(/search/)).toEqual(['GET /palvo/users/search/?q=http%20a%26b']);
});

test.describe('the GraphQL service', () => {
  test('knows the user by the token, which is renewed when it has run out', async ({
    person,
    control,
  }) => {
    await person.signsIn(LO);
    await person.settles();
    const { accessToken } = await person.me();
    await control.post('expire');
    const answers = await person.page.evaluate(async (deadToken) => {
      const { services, store } = window.app;
      const token = store.getState().user.users.lo.accessToken;
      const client = await services.createClient(token);
      const isSame = client === (await services.createClient(token));
      // Sent with the dead token on purpose. The first answer is a 401, then the client renews the
      // token and repeats the query.
      const own = await client.query(
        'query Mine { FEEDgetUserUnfollow { userId } }',
        {},
        { headers: { authorization: deadToken } },
      );
      const open = await client
        .query('query Open { FEEDlistGlobalPosts { nextToken } }')
        .then(Object.keys);
      return { isSame, own, open };
    }, accessToken);
    expect(answers).toEqual({
      isSame: true,
      own: { FEEDgetUserUnfollow: { userId: 'lo' } },
      open: ['FEEDlistGlobalPosts'],
    });
    const calls = await person.calls(/Mine|Open|refresh/);
    // Whatever else runs may have noticed the dead token first; they share the renewal.
    const ofKind = (kind: RegExp) =>
      calls.filter((call) => kind.test(nameOf(call))).map(({ status, user }) => [status, user]);
    expect(ofKind(/refresh/)).toEqual([[200, null]]);
    expect(ofKind(/Mine/)).toEqual([
      [401, null],
      [200, 'lo'],
    ]);
    // The open query is answered without a user, although the client was created with a token.
    expect(ofKind(/Open/)).toEqual([[200, null]]);
  });

  test('tells live events to those whom they are for', async ({ person, control }) => {
    await person.signsIn(LO);
    await person.page.evaluate(async () => {
      const { services, store } = window.app;
      const client = await services.createClient(store.getState().user.users.lo.accessToken);
      const heard: object[] = [];
      Object.assign(window, { heard });
      client.subscribe(
        'subscription Rank($userId: ID!) { onRankUpdated(userId: $userId) { rank { rank score } } }',
        { userId: 'lo' },
        { next: (data: object) => heard.push(data) },
      );
    });
    const rank = { rank: 2, score: 60 };
    const tell = (userId: string) =>
      control.post('event', { field: 'onRankUpdated', payload: { userId, rank } });
    const heard = () => person.page.evaluate(() => (window as any).heard);
    // The page gives no sign of when the subscription stands, so both events are sent anew in each
    // round until one arrives.
    await expect
      .poll(async () => {
        await tell('tuva');
        await tell('lo');
        return heard();
      })
      .toContainEqual({ onRankUpdated: { rank } });
    // The rounds above show what arrives, this part what doesn't: one more event for another user
    // must leave the number of heard events as it is.
    const before = (await heard()).length;
    await tell('tuva');
    await person.page.waitForTimeout(300);
    expect(await heard()).toHaveLength(before);
  });
});

test('a user who is put aside comes back, also after a restart', async ({ person }) => {
  await person.signsIn(LO);
  await person.does('putUserInNether');
  await person.restarts();
  expect(await person.state('user')).toMatchObject({ currentUserId: null, lastUserId: 'lo' });
  await person.does('reviveUser');
  expect(await person.state('user')).toMatchObject({ currentUserId: 'lo', lastUserId: null });
});

test('during a lockdown a login asks for nothing more', async ({ person, control }) => {
  await control.post('file', { path: 'settings', merge: { settings: { lockdown: 1 } } });
  // The restart lets the app load the settings with the lockdown before anyone signs in.
  await person.restarts();
  await person.signsIn(LO);
  expect(await person.state('user.currentUserId')).toBe('lo');
  expect(await person.state('life.appReady')).toBe(true);
  await person.page.waitForTimeout(500);
  expect(await person.callNames(/login.login|guardian|token.id|Feed/)).toEqual([
    'POST /login/login',
  ]);
  // A login during the lockdown isn't shared with the other apps either.
  const logins = await person.page.evaluate(() => window.app.device.sharedStore.read());
  expect(logins).toEqual({});
});
