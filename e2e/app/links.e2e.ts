/*
 * Follows links from each place where they can come from, such as banners, push messages, posts,
 * scanned codes and mails, and checks on which screen the viewer ends. Tables pair a link with its
 * end, which is a path and something to be seen there, and with another end for a child where that
 * differs. The tests walk through the tables and go to a neutral place between two links, so that
 * each arrival is a real one. Links come to a running app, or to one that is held while it starts.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, test as base } from '../feed/reader';
import { search } from '../friends/steps';
import { groupRow } from '../groups/steps';
import { chooser, slot } from '../predictions/steps';
import { SignInSteps } from '../signin/signInSteps';
import type { Control } from '../support/app';
import { asksGuardian } from '../support/eyes';
import { button } from '../support/hands';
import { heart } from '../support/hearts';
import { isKept } from '../support/isKept';
import type { Person } from '../support/person';
import { returns } from '../support/phone';
import { goTo, isAt, scans } from '../support/way';

/**
 * The path alone doesn't prove much, since the app may show something else under it. In a
 * lockdown, for example, many paths show the start of the vote.
 */
interface End {
  path: string;
  /**
   * A function, because the tables are built when the file is loaded, before a test has its page.
   */
  shows: (page: Page) => Locator;
}

/**
 * Words may also stand in hidden parts of the page. These are dropped, so that endsAt doesn't pick
 * one of them as its first match.
 */
const text = (words: string | RegExp) => (page: Page) =>
  page.getByText(words).filter({ visible: true });
/**
 * A tab that is merely offered doesn't count as reached. It has to be the selected one.
 */
const tab = (name: RegExp) => (page: Page) => page.getByRole('tab', { name, selected: true });
const link = (name: RegExp) => (page: Page) => page.getByRole('link', { name });
const heading = (name: RegExp) => (page: Page) => page.getByRole('heading', { name });

const START: End = { path: '/feed/init', shows: heading(/Kvintoflödet/) };
const SETTINGS: End = { path: '/account/profile_select', shows: text('Logga ut') };
/** A link to a screen that is closed to children leads them here, and a sheet says why. */
const START_ASKS: End = { ...START, shows: asksGuardian };
const SETTINGS_ASK: End = { ...SETTINGS, shows: asksGuardian };
/**
 * Has no path of its own, since a lockdown shows this under whichever path the link has named.
 */
const VOTE_START = text('RÖSTA NU');
const WAITING = text('Snart är vi igång');

const TROPHIES: End = { path: '/account/Trophies', shows: tab(/Troféer/) };
const NEW_RANK: End = { path: '/account/rewards/true', shows: text('Grattis till din nya nivå!') };
const CARDS: End = { path: '/rezeduzi', shows: text(/kort totalt/) };
const CHAT: End = { path: '/groups/soffan/isChat', shows: tab(/Chatt/) };
/**
 * Carries the same code that other tests scan directly, so both ways ask for the same check-in.
 */
const CHECK_IN = 'https://arena.kvintora.example/?id=ARENA-3';

interface Link extends End {
  /** The link as the contest writes it, if that differs from the path. */
  link?: string;
  /** Another path of the same route, which is open when the link comes. */
  beside: string;
  /**
   * Where a child ends instead. Without it, a child is led to the same end as an adult.
   */
  forChild?: End;
}

/** The links that the contest may send in a banner or a push message. */
const LINKS: Link[] = [
  { path: '/vote', shows: heart, beside: '/vote/start' },
  { path: '/vote/302', shows: link(/information Jonatan/), beside: '/vote/301' },
  { path: '/account', shows: tab(/Profil/), beside: '/account/Profile', forChild: SETTINGS },
  { ...TROPHIES, beside: '/account/Friends', forChild: SETTINGS_ASK },
  {
    path: '/account/Groups',
    shows: tab(/Grupper/),
    beside: '/friend/vera',
    forChild: SETTINGS_ASK,
  },
  { ...NEW_RANK, beside: '/account/rewards', forChild: SETTINGS_ASK },
  {
    link: 'app://tippa/4',
    path: '/prediction/4',
    shows: heading(/Deltävling 4/),
    beside: '/prediction/start',
    forChild: START_ASKS,
  },
  {
    link: 'app://start-field',
    path: '/gamestate',
    shows: text(/Deltävling/i),
    beside: '/gamestate/4',
  },
  {
    path: '/artistinfo/301/3/Feed',
    shows: tab(/Aktivitet/),
    beside: '/artistinfo/302/3',
    forChild: { path: '/artistinfo/301/3/Feed', shows: tab(/Artist info/) },
  },
  {
    path: '/artistfriends/301',
    shows: text('Ottofon'),
    beside: '/artistfriends/302',
    forChild: START_ASKS,
  },
  { path: '/profile/900/Feed', shows: tab(/Aktivitet/), beside: '/profile/900' },
  { ...CHAT, beside: '/groups/soffan', forChild: START_ASKS },
  {
    path: '/groups/koren',
    shows: text('Fikarummets kör'),
    beside: CHAT.path,
    forChild: START_ASKS,
  },
  {
    path: '/groups/soffan/settings',
    shows: text('Välj ikon'),
    beside: '/groups/koren/settings',
    forChild: START_ASKS,
  },
  { path: '/survey/12', shows: text('Väck mig!!'), beside: '/survey/99', forChild: START_ASKS },
  { path: '/faq/6', shows: text(/Här hittar du svar/), beside: '/faq' },
  { ...CARDS, beside: '/rezeduzi/5/grid', forChild: START_ASKS },
  {
    path: '/quiz',
    shows: (page) => button(page, 'Utmana en vän'),
    beside: '/quiz/result/q3',
    forChild: START_ASKS,
  },
  {
    path: '/friend/vera',
    shows: text(/VeraVisslar/),
    beside: '/friend/signe',
    forChild: START_ASKS,
  },
  {
    path: '/groups/create',
    shows: text(/Detta kan du göra/),
    beside: '/groups/templates',
    forChild: START_ASKS,
  },
];

/** Banners from the app itself. */
const BANNERS: [words: string, cause: (lo: Person) => Promise<unknown>, end: End][] = [
  ['Ny trofé', ({ page }) => scans(page, 'KIOSK-1'), TROPHIES],
  [
    'Du har fått nya vänförfrågningar',
    async (lo) => {
      // The request is posted first, so that it is there to be found when the viewer comes back to
      // the app.
      await lo.control.post('user', { userId: 'lo', requests: ['tuva'] });
      await returns(lo);
    },
    { path: '/account', shows: tab(/Profil/) },
  ],
  [
    'Grattis! Ny nivå!',
    ({ control }) =>
      control.post('event', {
        field: 'onRankUpdated',
        payload: { userId: 'lo', rank: { rank: 7, score: 430 } },
      }),
    NEW_RANK,
  ],
  [
    'Nu kör vi! Tävlingen är igång!',
    async (lo) => {
      // The banner belongs to a change, so the contest is first set to 0 and then to 1. Setting 1
      // alone might change nothing.
      for (const l of [0, 1]) await lo.directs({ l });
    },
    { path: '/vote', shows: heart },
  ],
  [
    'Du har fått ett kort!',
    ({ control }) => control.post('trade', { from: 'vera', to: 'lo', card: '706' }),
    { path: CARDS.path, shows: text(/Nya kort från/) },
  ],
];

/** What can be tapped on the start page, in a post or above the posts. A child has no widgets. */
const TAPS: [post: string | null, name: RegExp, end: End, forChild?: End | null][] = [
  [null, /Vindstilla/, { path: '/vote', shows: heart }],
  [null, /1 st är live/, { path: '/groups/koren/isChat', shows: tab(/Chatt/) }, null],
  [null, /tipp/i, { path: '/prediction/start', shows: text(/PLACERING/) }, null],
  [
    'liv',
    /Liv/,
    { path: '/artistinfo/301/3/Feed', shows: tab(/Aktivitet/) },
    { path: '/artistinfo/301/3/Feed', shows: tab(/Artist info/) },
  ],
  ['mimmi', /Mimmi/, { path: '/profile/900', shows: tab(/Information/) }],
  ['ask', /Öppna chatten/, { ...START, shows: (page) => page.getByTestId('tv-picture') }],
  ['vote', /Ottofon/, { path: '/friend/otto', shows: text('VÄN') }, null],
];

const test = base.extend<{ stored: (userId: string) => Promise<void> }>({
  // Signs a viewer in. When the page is loaded again, the app starts with what it has stored.
  stored: ({ person, control }, use) =>
    use(async (userId) => {
      await control.post('state', { c: { o: 304 } });
      await control.post('user', { userId, trophies: 'all' });
      await person.signsIn(`${userId}@kvintora.example`);
      // The bar shows that the viewer is in. The dispatch after it then belongs to this viewer.
      await expect(button(person.page, 'MER')).toBeVisible();
      // With its introduction marked as seen, the quiz can show its own page when a link leads
      // there.
      await person.dispatch('setSeenQuizIntro');
    }),
});

/**
 * Waits for the path first and then for the content. The first match is enough, since a name may
 * occur several times, and Playwright refuses to judge a locator that finds more than one element.
 */
async function endsAt(page: Page, { path, shows }: End) {
  await isAt(page, path);
  await expect(shows(page).first()).toBeVisible();
}

/**
 * Hands the message to the app's own device layer as one that was tapped, so no push service takes
 * part.
 */
const tapsPush = (page: Page, link: string) =>
  page.evaluate((data) => window.app.device.push.deliver({ data }, 'tapped'), { link });

async function tapsBanner(page: Page, link: string) {
  const data = { id: 1, type: 'notice', mess: 'Följ med', timed: false, link, prio: 0 };
  await page.evaluate((one) => window.app.store.dispatch({ type: 'addNotice', data: one }), data);
  await page.getByRole('alert').getByText('Följ med').click();
}

/**
 * Starts the app, and holds back its first file until the system has reported the push message or
 * the link.
 */
async function startsBy(page: Page, cause: { push?: string; link?: string }) {
  // Begins as an empty function, because TypeScript can't see that the Promise replaces it at
  // once.
  let goOn = () => {};
  const told = new Promise<void>((resolve) => (goOn = resolve));
  // The reload throws away what is only in memory, so the state must have been stored by then.
  await isKept(page);
  // A test may start the app several times. The route of the last start is taken away first, and
  // errors of requests that end with the old page are ignored.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  // Each request for a static file waits for goOn. The page may have dropped a request by then, in
  // which case continue rejects. The catch keeps that from failing the test.
  await page.route(
    ({ pathname }) => pathname.startsWith('/static/'),
    (route) => told.then(() => route.continue()).catch(() => {}),
  );
  // A reload normally waits for the load event, which can't come while files are held back. With
  // commit it returns as soon as the new page has begun to arrive.
  await page.reload({ waitUntil: 'commit' });
  await page.waitForFunction(() => !!window.app);
  const wasLoading = await page.evaluate(async ({ push, link }) => {
    const { device, store } = window.app;
    if (link) {
      // The link is in place before the app is told that it is in the foreground, so it can be
      // found at that moment.
      device.links.setOpener(link);
      device.foreground.set('active');
    }
    if (push) await device.push.deliver({ data: { link: push } }, 'tapped');
    return store.getState().life.appLoading;
  }, cause);
  // Guards the whole arrangement. If the app had finished loading, this would test no more than a
  // tap in a running app.
  expect(wasLoading).toBe(true);
  goOn();
}

/**
 * Changes the settings that the app loads, so the tests post it before they start the app anew.
 */
const lockDown = (control: Control) =>
  control.post('file', { path: 'settings', merge: { settings: { lockdown: 1 } } });

/**
 * Gives the users who have checked in, in the order of the calls and with repeats: ['lo', 'lo']
 * means two check-ins by Lo. Calls without such a body are skipped.
 */
const checkedIn = async (control: Control) =>
  (await control.log(0, /graphql/))
    .filter(({ body }) => body?.variables?.input?.type === 'CHECKIN')
    .map(({ user }) => user);

const follows = (page: Page, address: string) =>
  page.evaluate((link) => window.app.openLink(link), address);

async function opens(page: Page, path: string) {
  await goTo(page, path);
  await isAt(page, path);
  // The path can change before the screen does. One animation frame gives the app a chance to
  // draw, so that the next link meets the screen and not just its path.
  await page.evaluate(() => new Promise(requestAnimationFrame));
}

/**
 * None of the links in the tables names this path. An end that is reached afterwards can't be one
 * where the app had already been.
 */
const leaves = (page: Page) => opens(page, '/limbo');

test('banners and push messages lead to their screens, also from one of the same route', async ({
  page,
  stored,
}) => {
  await stored('lo');
  for (const end of LINKS) {
    await test.step(end.path, async () => {
      await leaves(page);
      await tapsBanner(page, end.link ?? `app:/${end.path}`);
      await endsAt(page, end);
      await leaves(page);
      // Coming from the same route is the harder case, as the screen may stay and must then take
      // up the new parameters.
      await opens(page, end.beside);
      await tapsPush(page, end.link ?? end.path);
      await endsAt(page, end);
    });
  }
});

test('a link that names no screen, or one for others, leads home', async ({ page, stored }) => {
  await stored('lo');
  // The first path has a part too many, the second lacks the number of the survey, and the third
  // is for those who are signed out.
  for (const link of ['/faq/rostning/mer', '/survey', '/login']) {
    await leaves(page);
    await tapsPush(page, link);
    await endsAt(page, START);
  }
});

/** What may be open when a link comes, and over which screen. */
const OPEN: [path: string, opens: (page: Page) => Locator, shows: (page: Page) => Locator][] = [
  ['/prediction/4', (page) => slot(page, 1), chooser],
  ['/account/Friends', (page) => button(page, 'Lägg till vänner'), search],
  [
    '/friend/vera',
    (page) => button(page, 'Ta bort vän'),
    (page) => page.getByRole('alertdialog', { name: /^Vill du sluta vara vän/ }),
  ],
  [
    '/account/profile_select',
    (page) => button(page, 'Användarvillkor'),
    (page) => page.getByRole('dialog', { name: 'Användarvillkor' }),
  ],
  [
    '/groups/soffan',
    (page) => button(page, /Skapa (ett|party)/).first(),
    (page) => page.getByRole('dialog', { name: 'Skapa Watchparty' }),
  ],
];

test('whoever follows a link leaves what is open, also if its screen stays', async ({
  page,
  stored,
  control,
}) => {
  await control.post('state', { c: { p: [3, 4] } });
  await stored('lo');
  for (const [path, opener, shows] of OPEN) {
    // The second link names the screen that is already there. Its path doesn't change, so what
    // lies above it must be closed by the link itself and not by leaving the screen.
    for (const link of [CARDS.path, path]) {
      await test.step(`from ${path} to ${link}`, async () => {
        await leaves(page);
        await opens(page, path);
        await opener(page).click();
        await expect(shows(page)).toBeVisible();
        await tapsPush(page, link);
        await isAt(page, link);
        await expect(shows(page)).toHaveCount(0);
        // After a link to the same screen, its button is still there once. After a link elsewhere,
        // it must have gone with its screen.
        await expect(opener(page)).toHaveCount(link === path ? 1 : 0);
      });
    }
  }
  // The same with a banner, which is tapped while the search for friends is open.
  await opens(page, '/account/Friends');
  await button(page, 'Lägg till vänner').click();
  await tapsBanner(page, `app:/${CARDS.path}`);
  await endsAt(page, CARDS);
  await expect(search(page)).toHaveCount(0);

  // A menu isn't a screen either, and a link has to close it too.
  await button(page, 'MER').click();
  await expect(button(page, 'Kvinto quiz')).toBeVisible();
  await tapsPush(page, '/gamestate');
  await isAt(page, '/gamestate');
  await expect(button(page, 'Kvinto quiz')).toHaveCount(0);
});

test('a child is led to nobody else, and told why, until a guardian agrees', async ({
  page,
  stored,
  control,
}) => {
  await stored('milo');
  for (const end of LINKS) {
    await test.step(end.path, async () => {
      await leaves(page);
      await tapsPush(page, end.path);
      await endsAt(page, end.forChild ?? end);
      // Closes the sheet if there is one. If it stayed, the next link could pass by showing the
      // old sheet.
      await page.keyboard.press('Escape');
      await expect(asksGuardian(page)).toHaveCount(0);
    });
  }

  // The app doesn't know yet that the guardian has agreed. The first of these links makes it ask.
  await control.post('user', { userId: 'milo', guardian: 'approved' });
  // OPENED is declared further down. That works because a test's body runs after the whole file
  // has been loaded.
  for (const end of LINKS.filter(({ path }) => OPENED.includes(path))) {
    await test.step(`${end.path} after the yes`, async () => {
      await leaves(page);
      await tapsPush(page, end.path);
      await endsAt(page, end);
    });
  }
});

/** What a child can open once a guardian has agreed, even without friends and groups. */
const OPENED = ['/friend/vera', TROPHIES.path, '/prediction/4', CARDS.path, '/groups/create'];

/**
 * Starting the app takes seconds, so links start it only for these screens, which depend most on
 * loaded data.
 */
const COLD: Record<string, string[]> = {
  lo: ['/vote/302', '/prediction/4', '/artistinfo/301/3/Feed', CHAT.path],
  milo: [TROPHIES.path, CHAT.path],
};

for (const userId of ['lo', 'milo']) {
  const isChild = userId === 'milo';

  test(`a push message starts the app for ${userId}`, async ({ page, stored, person }) => {
    await stored(userId);
    for (const link of LINKS.filter(({ path }) => COLD[userId].includes(path))) {
      await test.step(link.path, async () => {
        // For an adult, or a link without an end of its own for children, the bracket gives false
        // or undefined, and the link itself is the end.
        const end = (isChild && link.forChild) || link;
        await startsBy(page, { push: link.path });
        await endsAt(page, end);
        // The login of the start answers later, and must not lead to another screen.
        await person.settles();
        await endsAt(page, end);
      });
    }
  });

  test(`posts and widgets lead ${userId} on`, async ({ page, reads, control }) => {
    await control.post('user', { userId, trophies: 'all', friends: ['vera', 'otto'] });
    const reader = await reads(userId, { o: 304, p: [3, 4], pr: 2 });
    // The default fills in only where the fourth item is left out, and the child then ends like an
    // adult. A null stays null and means that a child must not find the target at all.
    for (const [post, name, forAdult, forChild = forAdult] of TAPS) {
      await test.step(String(name), async () => {
        const end = isChild ? forChild : forAdult;
        await leaves(page);
        await opens(page, START.path);
        await endsAt(page, START);
        // Here the whole post must be absent for a child. The step ends before the reader would go
        // looking for it.
        if (post && !end) return expect(reader.post(post)).toHaveCount(0);
        const within = post ? await reader.finds(post) : page;
        // Some targets are links and others are buttons. The table doesn't tell which, so either
        // will do.
        const target = within.getByRole('link', { name }).or(within.getByRole('button', { name }));
        if (!end) return expect(target).toHaveCount(0);
        await target.first().click();
        await endsAt(page, end);
        // Closes a dialog that the tap may have opened, so that it doesn't lie above the page in
        // the next step.
        await page.keyboard.press('Escape');
        await expect(page.getByRole('dialog')).toHaveCount(0);
      });
    }
  });
}

test('the banners that the app raises lead to their screens', async ({ page, reads }) => {
  const { person } = await reads('lo', { o: 304 });
  await person.settles();
  for (const [words, cause, end] of BANNERS) {
    await test.step(words, async () => {
      await leaves(page);
      await cause(person);
      // Looks inside the alert, because the same words may also stand on the screen below it.
      await page.getByRole('alert').getByText(words).first().click();
      await endsAt(page, end);
    });
  }
});

test('an invitation leads into its group', async ({ page, stored }) => {
  await stored('lo');
  await tapsPush(page, '/account/Groups');
  // Joining puts the group in the list. The way into it is then the link in its row.
  await button(page, 'Gå med i Finalfesten').click();
  await groupRow(page, 'Finalfesten').getByRole('link').click();
  await endsAt(page, { path: '/groups/finalen', shows: tab(/Start/) });
});

test('in a lockdown every link ends at the vote or in the waiting room', async ({
  page,
  stored,
  control,
}) => {
  await stored('lo');
  await lockDown(control);
  await startsBy(page, { push: CHAT.path });
  // The path remains the one that the push message named, while the screen is that of the vote.
  await endsAt(page, { path: CHAT.path, shows: VOTE_START });
  for (const path of ['/quiz/game/q1', '/prediction', ...LINKS.map(({ path }) => path)]) {
    // The waiting room comes between two links. What the last link has shown can thus not pass for
    // the end of the next.
    await page.evaluate(() => window.app.navigate('/lockdown'));
    await expect(WAITING(page)).toBeVisible();
    await tapsPush(page, path);
    // Links to the vote itself, such as /vote/302, show the heart. Others, such as /faq/6, show
    // the button that starts the vote.
    await endsAt(page, { path, shows: path.startsWith('/vote') ? heart : VOTE_START });
  }
  await control.post('state', { c: { l: 0 } });
  // The app has to know that the contest is no longer live before the link comes, or it would
  // still lead to the vote.
  await page.waitForFunction(() => !window.app.store.getState().app.state.current.live);
  await tapsPush(page, CHAT.path);
  await endsAt(page, { path: CHAT.path, shows: WAITING });
});

test('signed out, a push message is forgotten, and a check-in is for the first who signs in', async ({
  page,
  person,
  control,
}) => {
  // Both come while nobody is signed in. The push message names /faq, so ending on the start page
  // shows that it wasn't kept.
  await startsBy(page, { push: '/faq', link: CHECK_IN });
  await expect(button(page, 'Logga in')).toBeVisible();
  // The same check-in again, before the sign-in. The log must still name Lo just once.
  await follows(page, CHECK_IN);
  await person.signsIn('lo@kvintora.example');
  await expect.poll(() => checkedIn(control)).toEqual(['lo']);
  await endsAt(page, START);

  await person.does('logout');
  await expect(button(page, 'Logga in')).toBeVisible();
  await person.signsIn('otto@kvintora.example');
  await endsAt(page, START);
  // The list is right already and would pass at once. A second check-in, for Otto, gets the time
  // to be sent first.
  await person.settles();
  expect(await checkedIn(control)).toEqual(['lo']);
});

const WELCOME = 'Välkommen till Kvarnhamn';

/**
 * Who scans a code in the arena. A child sees no banner of that, and its friends aren't told.
 * During lockdown nobody sees a banner.
 */
const CHECK_INS: [who: string, userId: string, isLocked: boolean, end: End][] = [
  ['Lo', 'lo', false, START],
  ['a child', 'milo', false, START],
  ['somebody in a lockdown', 'lo', true, { path: '/vote/start', shows: VOTE_START }],
];
for (const [who, userId, isLocked, end] of CHECK_INS) {
  test(`a scanned code checks ${who} in, at a start and later`, async ({
    page,
    stored,
    person,
    control,
  }) => {
    await stored(userId);
    if (isLocked) await lockDown(control);
    const isChild = userId === 'milo';
    // Searches all notices in the store as one text, so it also finds a welcome that is shown in
    // no banner.
    const isWelcomed = async () => JSON.stringify(await person.state('notice')).includes(WELCOME);
    // These are functions, so that the second scan doesn't begin until the first has been checked.
    const ways = [() => startsBy(page, { link: CHECK_IN }), () => scans(page, 'ARENA-3')];
    for (const [before, scan] of ways.entries()) {
      await scan();
      await expect.poll(isWelcomed).toBe(true);
      // For a child the expected list is empty and would match before anything was sent. So the
      // calls have to end first.
      if (isChild) await person.settles();
      // The index plus one is the number of scans so far: Lo is expected once after the first and
      // twice after the second.
      const told = isChild ? [] : Array(before + 1).fill(userId);
      await expect.poll(() => checkedIn(control)).toEqual(told);
      // Only here is there a banner to tap, and the tap must take it away. In the other cases none
      // may show at all.
      if (userId === 'lo' && !isLocked) await page.getByText(WELCOME).click();
      await expect(page.getByText(WELCOME)).toHaveCount(0);
      await endsAt(page, end);
    }
  });
}

test('a code that is scanned during the sign-in counts when the viewer is in, and only once', async ({
  page,
  person,
  control,
}) => {
  await control.post('state', { c: { o: 304 } });
  // Two scans before anybody is in, and yet one check-in is expected for Lo.
  for (let scanned = 0; scanned < 2; scanned++) await scans(page, 'ARENA-3');
  await person.signsIn('lo@kvintora.example');
  await expect.poll(() => checkedIn(control)).toEqual(['lo']);
});

test('a mailed link signs in, and does nothing to somebody who is in', async ({
  page,
  person,
  control,
}) => {
  // Uses the single steps and stops halfway: the address is given, but no code is typed. The link
  // from the mail has to do the rest.
  const viewer = new SignInSteps(person);
  await viewer.choosesEmail();
  await viewer.givesAddress('lo@kvintora.example');
  await viewer.sees('lo@kvintora.example');
  // The @ of the address is written as %40, since it stands in a query.
  const { link } = await control.get('codes?to=lo%40kvintora.example');
  await follows(page, link);
  await endsAt(page, START);

  await leaves(page);
  await follows(page, link);
  // Gives a second sign-in the time to happen. After that, both the path and the user must be
  // unchanged.
  await person.settles();
  await isAt(page, '/limbo');
  expect((await person.me()).userId).toBe('lo');
});
