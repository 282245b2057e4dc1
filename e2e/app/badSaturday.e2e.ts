/*
 * Gives the app files that are wrong, bare or late, screens that throw and sockets that drop, and
 * checks that it goes on with what it has or loses no more than it must. `serve` spoils files on
 * their way to the browser, while the backend's own copies stay right. The app is led to fetch a
 * file by a new version in the state file, so a test announces one with `control` and then lets
 * `pollFor` trigger the poll. Spoiled data that is already stored is tested by restarting the app
 * with it.
 */
import type { Page, WebSocketRoute } from '@playwright/test';

import { expect, test } from '../support/app';
import { heart } from '../support/hearts';
import { isAccessible } from '../support/isAccessible';
import { isKept } from '../support/isKept';
import { LO, type Person } from '../support/person';
import { restartWith } from '../support/restartWith';
import { goTo, isReady } from '../support/way';

const failureCard = (page: Page) => page.getByRole('heading', { name: 'Nämen!' });

test.beforeEach(async ({ person, control }) => {
  await control.post('state', { c: { o: 301 } });
  await person.signsIn(LO);
});

/**
 * May change the file in place or return something else altogether, as `serve` sends what is
 * returned.
 */
type Spoil = (file: any) => unknown;

/** Returns the file with another value at a path such as "c.vc". `undefined` removes the member. */
const withMember =
  (path: string, value: unknown): Spoil =>
  (file) => {
    // For "c.vc" the walk ends at `file.c`, whose `vc` is then set. With a single name such as "n"
    // there is nothing to walk, and the file itself is changed. A member set to undefined
    // disappears in `JSON.stringify`.
    const names = path.split('.');
    names.slice(0, -1).reduce((part, name) => part[name], file)[names.at(-1)!] = value;
    return file;
  };

/**
 * The first three cases replace the whole file, and one more follows for each value. For "state"
 * that makes 3 + 6 = 9, so "case 3" in a failure message is the file without `c`.
 */
const wrong = (members: Record<string, unknown[]>): Spoil[] => [
  ...[null, [], '<html>Fel</html>'].map((whole) => () => whole),
  ...Object.entries(members).flatMap(([path, values]) =>
    values.map((value) => withMember(path, value)),
  ),
];

/** Each published file, the member of the state file that has its version, and ways to spoil it. */
const POLLED: [path: string, announcedBy: string, Spoil[]][] = [
  ['state', 'ld', wrong({ c: [undefined], 'c.vc': ['3', null], 'c.p': [3], 'c.s': [{}], n: [1] })],
  ['settings', 'sv', wrong({ 'settings.static': [undefined, 7], 'settings.vote': ['vote'] })],
  ['features', 'fv', wrong({ seasons: [undefined, '5'], programs: [null] })],
  ['5/lineup', 'lv', wrong({ competitions: [undefined], entries: [{}], contestants: ['x'] })],
  ['5/results', 'rv', wrong({ results: [{}, 'x'], seasonId: [undefined] })],
];

async function serve(page: Page, address: string, spoil: Spoil) {
  await page.route(address, async (route) => {
    const wrongFile = spoil(await (await route.fetch()).json());
    // A string goes out as it is, so that the HTML arrives as something that isn't JSON. Through
    // `JSON.stringify` it would become a valid JSON string.
    const body = typeof wrongFile === 'string' ? wrongFile : JSON.stringify(wrongFile);
    await route.fulfill({ body });
  });
}

/** Lets the app come back to the foreground, where it polls at once. */
async function pollFor(person: Person, path: string) {
  // If the app doesn't ask for the file within two seconds, the wait fails and `toPass` starts
  // over with another return to the foreground.
  await expect(async () => {
    // Listens before the dispatches, or a quick answer could be missed.
    const answered = person.page.waitForResponse(`**/static/${path}`, { timeout: 2000 });
    await person.dispatch('startStopLife', false);
    await person.dispatch('startStopLife', true);
    await (await answered).finished();
  }).toPass();
}

/**
 * Gathers what the app has taken from the polled files as one string, so that a single comparison
 * shows any difference.
 */
const held = (person: Person) =>
  person.page.evaluate(() => {
    const { app, lineup, results } = window.app.store.getState();
    const { state, settings, seasons, programs } = app;
    return JSON.stringify([state, settings, seasons, programs, lineup, results]);
  });

test('wrong files leave the stored ones in use, and corrected ones are taken', async ({
  person,
  control,
}) => {
  const { page } = person;
  await goTo(page, '/vote');
  await expect.poll(() => person.state('app.state.current.onStage')).toBe(301);
  await pollFor(person, 'state');
  await person.settles();
  const before = await held(person);
  // The versions as they were, to be announced again once all cases of a file are through.
  const versions = await control.published('state');
  for (const [path, announcedBy, spoils] of POLLED) {
    for (const spoil of spoils) {
      await serve(page, `**/static/${path}`, spoil);
      await control.post('state', { [announcedBy]: 999 });
      await pollFor(person, path);
      await expect(heart(page)).toBeAttached();
      expect(await held(person), `${path}, case ${spoils.indexOf(spoil)}`).toBe(before);
    }
    await control.post('state', { [announcedBy]: versions[announcedBy] });
    // Lets handlers that are still fetching finish before the next file has its turn.
    await page.unrouteAll({ behavior: 'wait' });
  }

  // Here one contestant is wrong and the file otherwise right. The year 2040 shows that the file
  // was taken, and the count that it cost this one contestant.
  await serve(page, '**/static/5/lineup', withMember('contestants.0', { so: [] }));
  const songs = await person.state('lineup.contestants.length');
  await control.post('file', { path: '5/lineup', merge: { year: 2040 } });
  await control.post('state', { c: { o: 302 } });
  await expect.poll(() => person.state('lineup.year')).toBe(2040);
  expect(await person.state('lineup.contestants.length')).toBe(songs - 1);
  expect(await person.state('app.state.current.onStage')).toBe(302);
  await goTo(page, '/gamestate');
  await expect(page.getByText('Liv Stjärnholm').first()).toBeAttached();
  await expect(failureCard(page)).toHaveCount(0);
});

test('files with nothing but what they must have still give working screens', async ({
  person,
  control,
}) => {
  const { page } = person;
  // A name that the row lacks gives undefined, which `JSON.stringify` leaves out.
  const only = (row: any, ...names: string[]) =>
    Object.fromEntries(names.map((name) => [name, row[name]]));
  await serve(page, '**/static/settings', ({ settings }) => ({
    settings: only(settings, 'version', 'year', 'static', 'login', 'vote', 'tavo', 'palvo'),
  }));
  await serve(page, '**/static/5/lineup', (file) => ({
    ...only(file, 'seasonId', 'version', 'season'),
    competitions: file.competitions.map(({ id }: any) => ({ id, st: {}, fo: { ro: '2', av: 1 } })),
    contestants: file.contestants.slice(1).map((row: any) => only(row, 'id', 'so', 'ar')),
    entries: file.entries.map((row: any) => only(row, 'id', 'coid', 'cid')),
  }));
  // Nothing is merged. Publishing the files anew makes the app fetch them, this time through the
  // routes above.
  await control.post('file', { path: 'settings', merge: {} });
  await control.post('file', { path: '5/lineup', merge: {} });
  await pollFor(person, 'state');
  // Both polls wait until the bare files are in use. Otherwise the screens could pass with the
  // full ones that were stored before.
  await expect.poll(() => person.state('lineup.profiles')).toEqual([]);
  await expect.poll(() => person.state('app.settings.images')).toBeUndefined();
  for (const path of ['/gamestate', '/vote']) {
    await goTo(page, path);
    await expect(page.getByText('Liv Stjärnholm').first().or(heart(page)).first()).toBeAttached();
    await expect(failureCard(page)).toHaveCount(0);
  }
  await expect(heart(page)).toBeVisible();
});

test('a start with wrong settings, terms and languages goes on with the stored ones', async ({
  person,
}) => {
  const { page } = person;
  await person.settles();
  const before = await person.state('app.termsKvintoContent');
  // Four rounds: in the first three all files are replaced by null, an empty list or HTML, and in
  // the last one each has a wrong member.
  const rounds: [settings: Spoil, terms: Spoil, languages: Spoil][] = [
    ...wrong({}).map((whole): [Spoil, Spoil, Spoil] => [whole, whole, whole]),
    [
      withMember('settings.static', undefined),
      withMember('kvinto.elements', [{ content: {} }]),
      withMember('en', { locale: 7 }),
    ],
  ];
  // The routes of earlier rounds stay in place, but Playwright asks the one added last first, so
  // each round gets its own files.
  for (const [settings, terms, languages] of rounds) {
    await serve(page, '**/static/settings', settings);
    await serve(page, '**/static/terms', terms);
    await serve(page, '**/master_languages.json*', languages);
    await person.restarts();
    await goTo(page, '/vote');
    await expect(heart(page)).toBeVisible();
    expect(await person.state('app.termsKvintoContent')).toEqual(before);
  }
  // The app keeps stored data that it can't read under "damaged.". Nothing that it has written
  // itself may be there.
  expect(await page.evaluate(() => window.app.device.storage.read('damaged.'))).toEqual({});
});

test('silent services at the start are given up, and the heart opens when they are back', async ({
  person,
  control,
}) => {
  const { page } = person;
  await person.settles();
  await isKept(page);
  // Must come before the reload, so that the app sets its time limits on a clock that the test can
  // move.
  await page.clock.install();
  const silent = ['/vote/ping', '/static/state', '/palvo/users/me/profile', '/login/login'];
  // Ten minutes, far beyond the limits of 10 and 30 seconds below, so it is the app that has to
  // give up.
  for (const path of silent) await control.post('fail', { path, delayMs: 600_000 });
  const aborted: string[] = [];
  page.on('requestfailed', (request) => aborted.push(new URL(request.url()).pathname));
  // Set up before the reload so that no request is missed, and without a time limit, since a later
  // one may not go out until an earlier one has been given up.
  const asked = silent.map((path) => page.waitForRequest(`**${path}`, { timeout: 0 }));
  await page.reload();
  for (const [index, limit] of [10_000, 10_000, 30_000, 30_000].entries()) {
    // The limit runs from the request, so the clock may move on once it has been sent.
    await asked[index];
    await page.clock.fastForward(limit);
    await expect.poll(() => aborted).toContain(silent[index]);
  }
  await isReady(page);
  await goTo(page, '/vote');
  await expect(heart(page)).toBeVisible();
  await expect.poll(() => person.state('app.geoRestricted')).toBe(false);
});

test('a screen that throws costs that screen, and is reported without the viewer', async ({
  person,
  control,
}) => {
  const { page } = person;
  const envelopes: string[] = [];
  await page.route('https://crashes.example/**', (route) => {
    envelopes.push(route.request().postData() ?? '');
    // The reports go to another origin, so the browser needs this header to let the page read the
    // answer.
    return route.fulfill({ json: {}, headers: { 'Access-Control-Allow-Origin': '*' } });
  });
  await goTo(page, '/vote');
  await expect(heart(page)).toBeVisible();
  await person.settles();
  const { accessToken, refreshToken } = await person.me();
  // What must not turn up in any report. The last one is put into the message as a piece of JSON,
  // to cover text that looks like data.
  const secrets = [accessToken, refreshToken, LO, '0701740611', 'hemlig'];
  const tags = { version: '47.0.0', os: 'Android 15', device: 'Test' };
  const settings = { endpoint: 'https://key@crashes.example/7', environment: 'staging', tags };
  await page.evaluate(
    ([given, told]) => {
      const { device, store } = window.app;
      // Captured before the reports are started, so it has to be kept until `start` and then sent
      // as the first event.
      device.crashReports.capture(
        new Error(`Early: ${told.join(' and ').replace('hemlig', '{"hemlig":1}')}`),
      );
      device.crashReports.start(given);
      // Makes the vote screen throw. The app checks what it loads, so dispatch the faulty state
      // directly.
      const { current } = store.getState().app.state;
      store.dispatch({
        type: 'getStateSuccess',
        data: { c: { s: 5, l: 1, v: 1, c: 3, r: 1, o: current.onStage, vc: 3 } },
      });
    },
    [settings, secrets] as const,
  );
  await expect(failureCard(page)).toBeVisible();
  await isAccessible(page);

  // The faulty state also stops the sending of hearts, until the next poll replaces it.
  await expect.poll(() => person.state('app.state.current.votingClosed')).toEqual([]);
  // A vote that is given while the faulty state is in use must not get lost: it is sent after the
  // next poll.
  await person.dispatch('registerVote', { entryId: 301, userId: 'lo', round: 1, type: 'v' });
  await expect.poll(() => control.log(0, /POST \/vote\/set/)).toHaveLength(1);
  // Going to another screen and back shows that the failure was limited to the one, which works
  // again with the corrected state.
  await page.getByRole('button', { name: 'BIDRAG', exact: true }).click();
  await expect(failureCard(page)).toHaveCount(0);
  await page.getByRole('button', { name: 'RÖSTA', exact: true }).click();
  await expect(heart(page)).toBeVisible();

  await expect.poll(() => envelopes.length).toBeGreaterThanOrEqual(2);
  // An envelope consists of lines of JSON. The event is the third, after two headers.
  const events = envelopes.map((text) => JSON.parse(text.split('\n')[2]));
  expect(events[0]).toMatchObject({ environment: 'staging', tags });
  expect(events.map(({ exception }) => exception.values[0].type)).toContain('TypeError');
  expect(events[0].exception.values[0].value).toMatch(/^Early/);
  for (const secret of secrets) expect(envelopes.join()).not.toContain(secret);

  // A prompt lies above every screen, so if it throws, a failure replaces the whole app.
  await person.dispatch('showPrompt', { mess: { no: 'text' }, children: [null] });
  const startAnew = page.getByRole('button', { name: 'Starta om' });
  await expect(startAnew).toBeVisible();
  await isAccessible(page);
  await startAnew.click();
  await expect(page.getByRole('button', { name: 'RÖSTA', exact: true })).toBeVisible();
});

test('a broken friend costs nothing, and what breaks the start page is set aside after two crashes', async ({
  person,
}) => {
  const { page } = person;
  const user = await person.state('user');
  user.users.lo.friends.vera = null;
  await restartWith(page, { 'k19.user': user });
  const vote = page.getByRole('button', { name: 'RÖSTA', exact: true });
  await expect(vote).toBeVisible();
  await isReady(page);

  const lineup = await person.state('lineup');
  // Both lists are spoiled, as an entry carries a contestant of its own. `?? one` is for the
  // contestants themselves.
  for (const one of [...lineup.entries, ...lineup.contestants]) {
    Object.assign(one.contestant ?? one, { song_title: { no: 'text' } });
  }
  await restartWith(page, { 'k19.lineup': lineup });
  await expect(failureCard(page)).toBeVisible();
  await isReady(page);
  // The stored lineup is still in use at this start and fails a second time. The start after that
  // sets it aside.
  await person.restarts();
  await expect(failureCard(page)).toBeVisible();
  await person.restarts();
  await expect(vote).toBeVisible();
  await expect(page.getByText('Tusen trianglar').first()).toBeVisible();
  await expect(failureCard(page)).toHaveCount(0);
  // Setting the lineup aside leaves the rest of the stored data alone, so the user is still signed
  // in.
  expect(await person.state('user.currentUserId')).toBe('lo');
});

test('a count and a rank that were raised while the socket was down show when it is back', async ({
  person,
  control,
}) => {
  const { page } = person;
  const sockets: WebSocketRoute[] = [];
  let isDown = false;
  await page.routeWebSocket(/realtime/, (socket) => {
    // Closing each new socket at once keeps the app cut off, however often it tries again.
    if (isDown) return void socket.close();
    sockets.push(socket);
    socket.connectToServer();
  });
  // The route applies to sockets that are opened after it was set, so the app has to connect anew.
  await person.restarts();
  await person.settles();
  const [{ groupId }] = await person.state('group.groups');
  // Set before the closing, or a quick new connection could still get through.
  isDown = true;
  await sockets.at(-1)!.close();
  const payload = { userId: 'lo', groupId, count: 41 };
  await control.post('event', { field: 'onUserUnreadMessages', payload });
  const rank = { rank: 2, score: 4711 };
  await control.post('event', { field: 'onRankUpdated', payload: { userId: 'lo', rank } });
  // Makes sure that the event was missed. The 41 below must then come from the app asking again
  // when it reconnects.
  expect(await person.state('group.groups.0.unreadMessages')).not.toBe(41);
  isDown = false;
  await expect.poll(() => person.state('group.groups.0.unreadMessages')).toBe(41);
  await expect.poll(async () => (await person.me()).rank).toMatchObject(rank);
});

test('unread counts come, and are followed, though their first queries fail', async ({
  person,
  control,
}) => {
  await person.settles();
  const [{ groupId }] = await person.state('group.groups');
  const count = () => person.state('group.groups.0.unreadMessages');
  const raise = (to: number) =>
    control.post('event', {
      field: 'onUserUnreadMessages',
      payload: { userId: 'lo', groupId, count: to },
    });
  // The refusals have to be in place before the restart, which sends the first queries.
  await control.refuse('CHATgetUserUnreadMessages', { times: 3 });
  await person.restarts();
  await raise(41);
  await expect.poll(count).toBe(41);
  await person.settles();
  // The first number could come from a repeated query. A further change, after everything has
  // settled, shows that the count is also followed.
  await raise(42);
  await expect.poll(count).toBe(42);
});
