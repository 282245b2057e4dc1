/*
 * Checks how a session is kept and how it ends: over restarts and reloads, with expired or refused
 * tokens, in two tabs, during a lockdown and for a child. `control` arranges what the services do,
 * `person` acts on the app, and the result is judged by the user in the app's state and the calls
 * that went out. Most checks on calls depend on what came before, so a test lets the app settle,
 * or reads off earlier calls, ahead of the part it measures.
 */
import { expect, test } from '../support/app';
import { LO, nameOf, Person } from '../support/person';
import { trackedEvents } from '../support/phone';
import { rests } from '../support/time';
import { isReady } from '../support/way';

test.describe('a restart', () => {
  test('signs in without a question, and then asks for the rest in its order', async ({
    person,
  }) => {
    await person.signsIn(LO);
    await person.page.evaluate(() => window.app.device.push.setPermission('granted'));
    await person.settles();
    await person.restarts();
    // The achievements are listed twice because they are asked for twice. The comparison covers
    // the number of calls as well as their order.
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
    // Each look adds the calls that are new since the last one. `push` returns the new length, so
    // `&& names` hands the whole list to the check.
    await expect
      .poll(async () => names.push(...(await person.callNames())) && names)
      .toContain('POST /account/subscribe');
    // Starts at the terms status, the first of the rest, so calls of the same name from before it
    // don't count.
    const idle = names.slice(names.indexOf(rest[0]));
    expect(idle.filter((name) => rest.includes(name))).toEqual(rest);
    const login = [
      'GET /palvo/users/me/profile',
      'POST /login/login',
      'GetUserFeed',
      'GetGlobalFeed',
    ];
    // The start page loads both feeds again.
    const ofLogin = names.filter((name) => login.includes(name));
    expect(ofLogin.slice(login.length).sort()).toEqual(['GetGlobalFeed', 'GetUserFeed']);
    // The first four must come in exactly this order. The two feeds behind them may come either
    // way round, which is why those are sorted before they are compared.
    expect(ofLogin.slice(0, login.length)).toEqual(login);
  });

  test('needs no profile service, and survives a login that is refused', async ({
    person,
    control,
  }) => {
    await person.signsIn(LO);
    // With the profile unanswered throughout the restart, the user must be signed in without it.
    await control.post('fail', { path: '/palvo/users/me/profile', drop: true, times: 9 });
    await person.restarts();
    expect(await person.state('user.currentUserId')).toBe('lo');

    const blocked = { status: 400, body: { type: 'GEO_BLOCK' } };
    await control.post('fail', { path: '/login/login', ...blocked });
    await person.restarts();
    expect(await person.state('life.prompt')).toMatchObject({ code: 'GB-LOGI-LOGI', timed: 10 });
    expect(await person.state('user.currentUserId')).toBe('lo');
    await expect.poll(() => person.state('user.lastUserId')).toBe('lo');
  });

  test('keeps the tokens that it had to renew', async ({ person, control }) => {
    await person.signsIn(LO);
    const refused = { status: 401, body: { type: 'INVALID_TOKEN' } };
    await control.post('fail', { path: '/login/login', ...refused });
    // Reads off the calls so far, so that `renewals` counts from the restart on.
    await person.calls();
    await person.restarts();
    const renewals = async () => (await person.calls(/token.refresh/)).length;
    expect(await renewals()).toBe(1);

    await person.settles();
    // Makes the renewed tokens expire as well. The next call can succeed just if the app has kept
    // the refresh token from the first renewal; the 1 below is this second renewal, counted since
    // the last look.
    await control.post('expire');
    expect(await person.asks('requestUser', await person.me())).toMatchObject({ userId: 'lo' });
    expect(await renewals()).toBe(1);
    expect(await person.state('user.currentUserId')).toBe('lo');
  });
});

test('signing out tells the services, and is quiet afterwards', async ({ person, control }) => {
  await person.page.evaluate(() => window.app.device.push.setPermission('granted'));
  await person.signsIn(LO);
  // The filter and the seen intro belong to the person, and have to be there again after signing
  // out and in.
  await person.dispatch('updateFeedFilter', { user: await person.me(), filter: ['a', 'b'] });
  await person.dispatch('setSeenHofIntro');
  await expect.poll(() => person.state('app.pushToken')).toBeTruthy();
  await person.settles();
  // Taken before signing out, because afterwards there is no record to read them from.
  const { accessToken, refreshToken } = await person.me();
  await person.does('logout');
  await expect.poll(() => person.state('user.currentUserId')).toBeNull();
  expect(await person.state('app.pushTopics')).toBe(1);
  await expect.poll(() => control.count(/token.revoke/)).toBe(1);
  // Leaves a second and a half in which any stray call would show up.
  await rests(person.page, 1500);
  // The negative lookahead lets every call through except the GETs of static files and of
  // cards/checktrade, which may go on without a user.
  const calls = await person.calls(/^(?!GET .(static|cards.checktrade))/);
  expect(calls.map(nameOf)).toEqual(['POST /account/unsubscribe', 'POST /tavo/token/revoke']);
  expect(calls[1].body).toBe(`refreshToken=${refreshToken}`);
  const headers = { Authorization: `Bearer ${accessToken}` };
  // The 401 shows that the service itself has ended the old access token, and not merely that the
  // app has forgotten it.
  expect((await person.page.request.get('/tavo/users/me', { headers })).status()).toBe(401);

  await person.signsIn(LO);
  expect(await person.me()).toMatchObject({ feedFilter: ['a', 'b'], hofIntro: true });

  // Signing out during a login must stop everything that the login has started.
  await person.settles();
  // The delayed answer makes the sign-out fall into the middle of the login. When the answer
  // arrives at last, it must not start anything, so the revocation has to remain the last call.
  await control.post('fail', { path: '/tavo/users/me/terms/status', delayMs: 800 });
  await person.restarts();
  await expect.poll(() => person.calls(/terms.status/)).toHaveLength(1);
  await person.does('logout');
  // The count goes on from the first sign-out in this test, hence 2.
  await expect.poll(() => control.count(/token.revoke/)).toBe(2);
  await rests(person.page, 1500);
  expect((await person.callNames(/^(?!GET .static)/)).at(-1)).toBe('POST /tavo/token/revoke');
});

/** Reloads the page in the moment in which somebody has signed in or out. */
async function reloadsWhen(person: Person, isSignedIn: boolean, act: () => Promise<unknown>) {
  const loaded = person.page.waitForEvent('load');
  await person.page.evaluate((expected) => {
    const { store } = window.app;
    // Reloads from inside the store's own notification, which leaves the app no time to save
    // anything later. Other changes are ignored until the wanted state is there, and unsubscribing
    // first keeps the reload to one.
    const stop = store.subscribe(() => {
      if (!!store.getState().user.currentUserId !== expected) return;
      stop();
      location.reload();
    });
  }, isSignedIn);
  // The reload tears down the page in which `act` is still running, so `act` may fail. That is
  // expected here, and the load event is what counts.
  await Promise.all([loaded, act().catch(() => undefined)]);
  await isReady(person.page);
}

/** Everything that the app has stored, decrypted. */
const stored = ({ page }: Person) =>
  page.evaluate(async () => {
    const { storage, vault } = window.app.device;
    const values = Object.values<string | Uint8Array>(await storage.read());
    // Strings are stored as they are, while bytes have to be opened by the vault. Adding
    // localStorage makes sure that a token is found in either place.
    const texts = values.map((value) => (typeof value === 'string' ? value : vault.open(value)));
    return [...(await Promise.all(texts)), JSON.stringify({ ...localStorage })].join('\n');
  });

test('who has signed in stays so in a reload at once, and who has signed out leaves no token', async ({
  person,
}) => {
  // Signs in by single steps, so that the reload can be tied to `login` alone, the step that makes
  // somebody the current user.
  const secret = await person.does('LoginEmail', LO);
  await person.does('validateEmail', LO, await person.codeTo(LO), secret);
  await person.does('requestPalvoProfile');
  const record = await person.signingIn();
  await reloadsWhen(person, true, () => person.does('login', record));
  const { accessToken, refreshToken } = await person.me();
  // Also proves that the search can find a token at all. Without this, finding none after the
  // sign-out would say little.
  expect((await stored(person)).includes(refreshToken)).toBe(true);

  await person.settles();
  await reloadsWhen(person, false, () => person.does('logout'));
  expect(await person.state('user')).toMatchObject({ currentUserId: null, lastUserId: null });
  const left = await stored(person);
  // Lo's name is still stored, so the empty result below doesn't come from an empty store.
  expect(left.includes('"username":"Lo')).toBe(true);
  // Looks for the two known values and also for the field names. The closing quote matches a key
  // in JSON, so a token with another value would be noticed too.
  const found = [accessToken, refreshToken, 'accessToken"', 'refreshToken"', 'apToken"'];
  expect(found.filter((text) => left.includes(text))).toEqual([]);
});

test('a user who is put aside comes back, also after a restart', async ({ person }) => {
  await person.signsIn(LO);
  await person.does('putUserInNether');
  await person.restarts();
  // The ID has moved from `currentUserId` to `lastUserId`, and the restart must leave it there
  // until `reviveUser` moves it back.
  expect(await person.state('user')).toMatchObject({ currentUserId: null, lastUserId: 'lo' });
  await person.does('reviveUser');
  expect(await person.state('user')).toMatchObject({ currentUserId: 'lo', lastUserId: null });
});

async function inAnotherTab({ page, control }: Person) {
  // The new page belongs to the same browser context, so both tabs share their storage, which is
  // what these tests depend on.
  const other = new Person(await page.context().newPage(), control);
  await other.page.goto('/?waits=0');
  await isReady(other.page);
  return other;
}

test('two tabs stay signed in while the tokens end, and after a restart', async ({
  person,
  control,
}) => {
  await person.signsIn(LO);
  await person.settles();
  const other = await inAnotherTab(person);
  await other.settles();
  const asks = async (one: Person) => one.asks('requestUser', await one.me());
  // Lets the tokens end before each round. Together, both tabs need new ones at the same time;
  // alone, a tab must cope with whatever the other has renewed since.
  for (const tabs of [[person, other], [person], [other], [other, person]]) {
    await control.post('expire');
    expect(await Promise.all(tabs.map(asks))).toEqual(
      tabs.map(() => expect.objectContaining({ userId: 'lo' })),
    );
  }
  // Both tabs store the viewer's tokens, so the stored ones may be either's. Close this tab before
  // they expire: otherwise it would renew them at once, and lose the new ones as it closes.
  const address = person.page.url();
  await person.page.goto('about:blank');
  await control.post('expire');
  await person.page.goto(address);
  await isReady(person.page);
  expect(await asks(person)).toMatchObject({ userId: 'lo' });
  // No revocation means that neither tab has signed out on the way.
  expect(await control.count(/token.revoke/)).toBe(0);
});

test('a forgotten tab brings back nobody who has signed out in another', async ({ person }) => {
  await person.signsIn(LO);
  await person.settles();
  const forgotten = await inAnotherTab(person);
  await person.signsOut();
  await person.signsInAs('vera');
  // The forgotten tab starts again when Lo signs out. It then has nobody, or Vera if she is in by
  // then.
  await expect.poll(() => forgotten.state('user.currentUserId').catch(() => 'lo')).not.toBe('lo');
  await isReady(forgotten.page);
  // Gives the forgotten tab time to store whatever it would, before the reload shows whom the
  // storage holds.
  await rests(forgotten.page, 500);
  await person.page.reload();
  await isReady(person.page);
  expect(await person.state('user.currentUserId')).toBe('vera');
});

test('during a lockdown a login asks for nothing more, but at its end', async ({
  person,
  control,
}) => {
  const lock = (lockdown: number) =>
    control.post('file', { path: 'settings', merge: { settings: { lockdown } } });
  const shared = () => person.page.evaluate(() => window.app.device.sharedStore.read());
  // Makes the first carousel due. Otherwise its absence during the lockdown would prove nothing.
  await control.post('user', { userId: 'lo', contest: { onboarding: 0 } });
  await lock(1);
  await person.restarts();
  await person.signsIn(LO);
  expect(await person.state('user.currentUserId')).toBe('lo');
  expect(await person.state('life.appReady')).toBe(true);
  await rests(person.page, 500);
  // The pattern would also catch the guardian, the ID token and the feeds, so this list shows that
  // the login came alone.
  expect(await person.callNames(/login.login|guardian|token.id|Feed/)).toEqual([
    'POST /login/login',
  ]);
  expect(await shared()).toEqual({});
  await expect(person.page.getByText('Piffa till din profilsida')).toHaveCount(0);

  await lock(0);
  // Nothing is restarted here: the app has to notice the end of the lockdown by itself, which may
  // take a while.
  await expect(person.page.getByText('Piffa till din profilsida')).toBeVisible({ timeout: 30_000 });
  expect(await person.callNames(/guardian|token.id/)).toEqual([
    'GET /tavo/users/me/terms/guardianApproval',
    expect.stringContaining('POST /tavo/token/id'),
  ]);
  expect(await shared()).not.toEqual({});
});

test('a child is tracked only once a guardian has approved', async ({ person, control }) => {
  const tracked = () => trackedEvents(person.page);
  await person.signsInAs('milo');
  await expect.poll(async () => (await person.me()).guardianStatus?.state).toBe('needed');
  // Leaves time for a call or an event that must not come; checking at once would miss a late one.
  await rests(person.page, 500);
  expect(await person.calls(/token.id/)).toEqual([]);
  expect(await tracked()).toEqual([]);

  await control.post('user', { userId: 'milo', guardian: 'approved' });
  await person.restarts();
  // The array has to match in length too, so exactly one event may be there after the approval.
  await expect.poll(tracked).toMatchObject([{ type: 'usersignedin', name: 'signedin' }]);
  await person.does('logout');
  // Wait until the user is gone before reading the last event, which should then be the sign-out.
  await expect.poll(() => person.me()).toBeNull();
  expect((await tracked()).at(-1)).toMatchObject({ type: 'usersignedout' });
});
