import type { Locator, Page } from '@playwright/test';

import { expect, test as base, type Control } from '../support/app';
import { button } from '../support/hands';
import { heart } from '../support/hearts';
import { isKept } from '../support/isKept';

interface End {
  path: string;
  shows: (page: Page) => Locator;
}

const text = (words: string | RegExp) => (page: Page) =>
  page.getByText(words).filter({ visible: true });
const tab = (name: RegExp) => (page: Page) => page.getByRole('tab', { name, selected: true });

const START: End = { path: '/feed/init', shows: (page) => button(page, 'MER') };
const SETTINGS: End = { path: '/account/profile_select', shows: text('Logga ut') };
const VOTE_START = text('RÖSTA NU');
const WAITING = text('Snart är vi igång');

/** A link as a banner carries it, where it ends, and where it does for a child if that differs. */
const LINKS: [link: string, end: End, forChild?: End][] = [
  ['app://vote', { path: '/vote', shows: heart }],
  ['app://account', { path: '/account', shows: tab(/Profil/) }, SETTINGS],
  ['app://account/Trophies', { path: '/account/Trophies', shows: tab(/Troféer/) }, SETTINGS],
  [
    'app://account/rewards/true',
    { path: '/account/rewards/true', shows: text('Grattis till din nya nivå!') },
    SETTINGS,
  ],
  ['app://rezeduzi', { path: '/rezeduzi', shows: text(/Du har samlat/) }],
  ['app://tippa/4', { path: '/prediction/4', shows: tab(/Tippa/) }, START],
  ['app://start-field', { path: '/gamestate', shows: text(/Deltävling/i) }],
  [
    'app://artistinfo/301/3/Feed',
    { path: '/artistinfo/301/3/Feed', shows: tab(/Aktivitet/) },
    { path: '/artistinfo/301/3/Feed', shows: tab(/Artist info/) },
  ],
  ['app://friend/vera', { path: '/friend/vera', shows: text(/Vera/) }],
  ['app://profile/900', { path: '/profile/900', shows: tab(/./) }],
  ['app://account/Groups', { path: '/account/Groups', shows: tab(/Grupper/) }, SETTINGS],
  ['app://faq/6', { path: '/faq/6', shows: text(/Här hittar du svar/) }],
];
const CHAT: End = { path: '/groups/soffan/isChat', shows: tab(/Chatt/) };
const CHECK_IN = 'https://arena.kvintora.example/?id=ARENA-3';

const test = base.extend<{ stored: (userId: string) => Promise<void> }>({
  // Somebody who has used the app before; the next opening is their cold start.
  stored: ({ person, control }, use) =>
    use(async (userId) => {
      await control.post('state', { c: { o: 304 } });
      await control.post('user', { userId, trophies: 'all' });
      await person.signsIn(`${userId}@kvintora.example`);
      await expect(button(person.page, 'MER')).toBeVisible();
    }),
});

async function endsAt(page: Page, { path, shows }: End) {
  await expect.poll(() => page.evaluate(() => window.app.path())).toBe(path);
  await expect(shows(page).first()).toBeVisible();
}

const tapsPush = (page: Page, link: string) =>
  page.evaluate((data) => window.app.device.push.deliver({ data }, 'tapped'), { link });

async function tapsBanner(page: Page, link: string) {
  const data = { id: 1, type: 'notice', mess: 'Följ med', timed: false, link, prio: 0 };
  await page.evaluate((one) => window.app.store.dispatch({ type: 'addNotice', data: one }), data);
  await page.getByRole('alert').getByText('Följ med').click();
}

/** A cold start, held up at its first file until the system has told what caused it. */
async function startsBy(page: Page, cause: { push?: string; link?: string }) {
  let goOn = () => {};
  const told = new Promise<void>((resolve) => (goOn = resolve));
  await isKept(page);
  await page.route(
    ({ pathname }) => pathname.startsWith('/static/'),
    (route) => told.then(() => route.continue()).catch(() => {}),
  );
  await page.reload({ waitUntil: 'commit' });
  await page.waitForFunction(() => !!window.app);
  const wasLoading = await page.evaluate(async ({ push, link }) => {
    const { device, store } = window.app;
    device.links.initial = async () => link ?? null;
    if (push) await device.push.deliver({ data: { link: push } }, 'tapped');
    return store.getState().life.appLoading;
  }, cause);
  expect(wasLoading).toBe(true);
  goOn();
}

const lockDown = (control: Control) =>
  control.post('file', { path: 'settings', merge: { settings: { lockdown: 1 } } });

const checkedIn = async (control: Control) =>
  (await control.log(0, /graphql/))
    .filter(({ body }) => body?.variables?.input?.type === 'CHECKIN')
    .map(({ user }) => user);

const leaves = (page: Page) => page.evaluate(() => window.app.navigate('/limbo'));

test('banners and push messages lead to their screens', async ({ page, stored }) => {
  await stored('lo');
  for (const [link, end] of LINKS) {
    await test.step(link, async () => {
      await leaves(page);
      await tapsBanner(page, link);
      await endsAt(page, end);
      await leaves(page);
      await tapsPush(page, end.path);
      await endsAt(page, end);
    });
  }
});

test('a link turns a screen that is open to the page that it names', async ({ page, stored }) => {
  await stored('lo');
  for (const end of [
    { path: '/account', shows: tab(/Profil/) },
    { path: '/account/Trophies', shows: tab(/Troféer/) },
    { path: '/groups/soffan', shows: tab(/Start/) },
    CHAT,
  ]) {
    await tapsPush(page, end.path);
    await endsAt(page, end);
  }
});

test('a child, who sees no banners, is led where the guards say', async ({ page, stored }) => {
  await stored('milo');
  for (const [link, end, forChild = end] of LINKS) {
    await test.step(link, async () => {
      await leaves(page);
      await tapsPush(page, end.path);
      await endsAt(page, forChild);
    });
  }
});

const COLD: [userId: string, push: string, end: End][] = [
  ['lo', CHAT.path, CHAT],
  ['milo', '/account/Trophies', SETTINGS],
];
for (const [userId, push, end] of COLD) {
  test(`a push message starts the app for ${userId}`, async ({ page, stored, person }) => {
    await stored(userId);
    await startsBy(page, { push });
    await endsAt(page, end);
    // The start's own login, which answers later, leads nowhere else.
    await person.settles();
    await endsAt(page, end);
  });
}

test('in a lockdown every link ends at the vote or in the waiting room', async ({
  page,
  stored,
  control,
}) => {
  await stored('lo');
  await lockDown(control);
  await startsBy(page, { push: CHAT.path });
  await endsAt(page, { path: CHAT.path, shows: VOTE_START });
  for (const path of [
    CHAT.path,
    '/quiz/game/q1',
    '/prediction',
    ...LINKS.map(([, end]) => end.path),
  ]) {
    await page.evaluate(() => window.app.navigate('/lockdown'));
    await expect(WAITING(page)).toBeVisible();
    await tapsPush(page, path);
    await endsAt(page, { path, shows: path === '/vote' ? heart : VOTE_START });
  }
  await control.post('state', { c: { l: 0 } });
  await page.waitForFunction(() => !window.app.store.getState().app.state.current.live);
  await tapsPush(page, CHAT.path);
  await endsAt(page, { path: CHAT.path, shows: WAITING });
});

test('signed out, a push message is forgotten, and a check-in is for the first who signs in', async ({
  page,
  person,
  control,
}) => {
  await startsBy(page, { push: '/faq', link: CHECK_IN });
  await expect(button(page, 'Logga in')).toBeVisible();
  await person.signsIn('lo@kvintora.example');
  await expect.poll(() => checkedIn(control)).toEqual(['lo']);
  await endsAt(page, START);

  await person.does('logout');
  await expect(button(page, 'Logga in')).toBeVisible();
  await person.signsIn('otto@kvintora.example');
  await endsAt(page, START);
  await person.settles();
  expect(await checkedIn(control)).toEqual(['lo']);
});

test('a scanned code starts the app and checks in', async ({ page, stored, control }) => {
  await stored('lo');
  await startsBy(page, { link: CHECK_IN });
  await page.getByText('Välkommen till Kvarnhamn').click();
  await endsAt(page, START);
  await expect.poll(() => checkedIn(control)).toEqual(['lo']);
});
