/*
 * These browser tests hold back, refuse or alter what a page loads (its scripts, the server's
 * start page, its IndexedDB database) and check what the viewer then sees and whether the page
 * reloads. Playwright routes stand between page and server, and lifting one with `unroute` lets
 * the page's own next attempt succeed. Reloads are observed through the `load` event: a test
 * either waits for the next one or counts them in `starts`. Order matters throughout: a route or
 * listener has to be in place before the step that sets off the request or the load. Where the
 * page would wait for a minute, the tests move its clock instead.
 */
import type { Page, Route } from '@playwright/test';

import { expect, test } from '../support/app';
import { heading } from '../support/eyes';
import { button, typeInto } from '../support/hands';
import { heart } from '../support/hearts';
import { isAccessible } from '../support/isAccessible';
import { LO, Person } from '../support/person';
import { rests } from '../support/time';
import { goTo, isAt, isReady } from '../support/way';

/**
 * Matches a script by its last path segment, unless that begins with `index-` or
 * `__expo-metro-runtime-`. So `/VoteView-1a.js` is caught, while `/index-1a.2.js` goes through and
 * the app can still start.
 */
const LATE_SCRIPTS = /\/(?!index-|__expo-metro-runtime-)[^/]*\.js$/;

/** A text of each library that is still there after bundling. */
const HEAVY = {
  animations: '[Reanimated]',
  gestures: '[react-native-gesture-handler]',
  dates: 'Invalid DateTime',
  sealing: 'bad nonce size',
  'the later steps of a sign-in': 'btn_login_another_account',
};

test('the first screen stands without any late file, and a press outlasts them', async ({
  page,
  control: _control,
}) => {
  // Collects promises, not texts, because a body may still be arriving when its response is noted.
  // One that can't be read counts as empty, since a single rejection would make `Promise.all` in
  // `held` fail.
  const scripts: Promise<string>[] = [];
  page.on('response', (response) => {
    if (response.url().endsWith('.js')) scripts.push(response.text().catch(() => ''));
  });
  // Gives the names in the order of `HEAVY`, which is why the last check can compare with
  // `Object.keys(HEAVY)` directly.
  const held = async () => {
    const code = (await Promise.all(scripts)).join();
    return Object.entries(HEAVY).flatMap(([name, text]) => (code.includes(text) ? [name] : []));
  };

  await page.route(LATE_SCRIPTS, (route) => route.abort());
  await page.goto('/?waits=0');
  const login = page.getByRole('button', { name: 'Logga in', exact: true });
  await login.click();
  await expect(login).toHaveAttribute('aria-busy', 'true');
  await isAccessible(page);
  expect(await held()).toEqual([]);

  // Nobody presses again after this. The sheet has to open from the click made while the scripts
  // were being refused.
  await page.unroute(LATE_SCRIPTS);
  await expect(page.getByText('Fortsätt med e-postadress')).toBeInViewport();
  await expect.poll(held).toEqual(Object.keys(HEAVY));
});

test('screens are fetched unasked, so a lost connection takes none away', async ({
  page,
  open,
  control,
}) => {
  await control.post('state', { c: { o: 301 } });
  // The wait begins before the app opens, because the file may arrive at any moment from then on,
  // even during the sign-in.
  const fetched = page.waitForEvent('requestfinished', {
    predicate: (request) => request.url().includes('/VoteView-'),
    timeout: 60_000,
  });
  await open();
  await isReady(page);
  await new Person(page, control).signsIn(LO);
  await fetched;
  // Set up only once the file has arrived, so `/vote` can't appear by fetching it now.
  await page.route(LATE_SCRIPTS, (route) => route.abort('internetdisconnected'));
  await goTo(page, '/vote');
  await expect(heart(page)).toBeVisible();
});

test('a screen that cannot be fetched shows the background, and is asked for again', async ({
  page,
  open,
  control,
}) => {
  await control.post('state', { c: { o: 301 } });
  const file = '**/VoteView-*.js';
  await page.route(file, (route) => route.abort());
  await open();
  await isReady(page);
  await new Person(page, control).signsIn(LO);
  await page.getByRole('button', { name: 'RÖSTA', exact: true }).click();
  await expect(page.locator('img[src*="/img/background."]')).toBeVisible();
  await expect(heart(page)).toBeHidden();
  // The button isn't pressed a second time, so the heart appears only if the page itself asks for
  // the file again.
  await page.unroute(file);
  await expect(heart(page)).toBeVisible();
});

/** From now on, the page that the server gives names another release. */
const releaseNext = (page: Page) =>
  page.route('/', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<meta name="release" content="next">' }),
  );

test('after a release, an open page starts anew once nothing would be lost', async ({
  page,
  start,
}) => {
  const gone = '**/views-*.js';
  await page.route(gone, (route) => route.fulfill({ status: 404 }));
  await releaseNext(page);
  await start();
  await goTo(page, '/account/profile');
  const field = page.getByRole('textbox', { name: 'Användarnamn' });
  await typeInto(field, 'Lo 2');
  // The overlay is opened while `views-*.js` answers 404. The message shows that the page has
  // noticed the release, and the field still holding its text shows that it has not reloaded over
  // unsaved writing.
  await page.evaluate(() => window.app.store.dispatch({ type: 'openChatOverlay', data: true }));
  await expect(page.getByText('Appen har uppdaterats')).toBeVisible();
  await expect(field).toHaveValue('Lo 2');

  await page.unroute(gone);
  // Begun before `goTo`, as leaving the form is what allows the restart, and the load could
  // otherwise pass unnoticed.
  const restart = page.waitForEvent('load');
  await goTo(page, '/feed');
  await restart;
  // The overlay that was opened before the restart has to be there again after it.
  await expect(page.getByRole('dialog', { name: 'Live-tv' }).locator('video')).not.toHaveCount(0);
  await isAt(page, '/feed');
});

/**
 * Ends the page's connection to its database. From then on, the page can't open the database. What
 * a new frame in it finds there is `inFrames`.
 */
const losesDatabase = (page: Page, inFrames: 'the database' | 'a new database' | 'an error') =>
  page.evaluate(async (found) => {
    // Each window has its own `IDBFactory`, so replacing `open` in the page leaves a new frame
    // untouched. The error comes through `setTimeout` because the caller can attach `onerror` only
    // after `open` has returned.
    const refuse = (owner: any) => {
      owner.IDBFactory.prototype.open = () => {
        const request: any = { error: new DOMException('Lost.', 'UnknownError') };
        setTimeout(() => request.onerror());
        return request;
      };
    };
    // The app closes its connection when somebody wants to remove the database, or asks for a newer
    // version of it.
    const closing =
      found === 'a new database'
        ? indexedDB.deleteDatabase('kvintora')
        : indexedDB.open('kvintora', 2);
    // Aborting the upgrade keeps the database at its old version, with its contents. The request
    // then ends in an error, which the last line of this function also accepts as an end.
    closing.onupgradeneeded = () => closing.transaction!.abort();
    // Has to come after `closing` is created, which itself needs the real `indexedDB.open`.
    refuse(window);
    if (found === 'an error') {
      const frame = HTMLIFrameElement.prototype;
      const { get } = Object.getOwnPropertyDescriptor(frame, 'contentWindow')!;
      // Wraps the getter so that a frame's window already refuses to open a database when the page
      // first gets hold of it.
      Object.defineProperty(frame, 'contentWindow', {
        get() {
          const inner = get!.call(this);
          refuse(inner);
          return inner;
        },
      });
    }
    // The browser ends either request only once the other connections are closed, so after this
    // the app's own connection is gone.
    await new Promise((resolve) => (closing.onsuccess = closing.onerror = resolve));
  }, inFrames);

test('a page that has lost its database still stores new tokens, and starts anew once nothing would be lost', async ({
  page,
  start,
  signIn,
}) => {
  await isReady(await start());
  await goTo(page, '/account/profile');
  await typeInto(page.getByRole('textbox', { name: 'Användarnamn' }), 'Lo 2');
  await losesDatabase(page, 'the database');
  // Waits until the new tokens are stored.
  await signIn();
  const restart = page.waitForEvent('load');
  await goTo(page, '/feed');
  await restart;
  await isAt(page, '/feed');
});

test('a private window that loses its database twice does not start anew, and keeps its viewer', async ({
  page,
  start,
  open,
}) => {
  await isReady(await start());
  let starts = 0;
  page.on('load', () => (starts += 1));
  for (const pushToken of ['first', 'second']) {
    await losesDatabase(page, 'a new database');
    // Changes another part of the state than the one with the viewer.
    await page.evaluate((data) => {
      window.app.store.dispatch({ type: 'setPushToken', data });
    }, pushToken);
    const rows = () => page.evaluate(async () => window.app.device.storage.read('k19.'));
    // The path is given as an array because a plain `k19.user` would be read as `user` inside
    // `k19`. The database was deleted, so this row is there only if the page has written the
    // viewer again, although just the push token changed.
    await expect.poll(rows).toHaveProperty(['k19.user']);
  }
  await rests(page, 3000);
  expect(starts).toBe(0);
  await isReady(await open());
  const { user, app } = await page.evaluate(() => window.app.store.getState());
  expect([user.currentUserId, app.pushToken]).toEqual(['lo', 'second']);
});

test('a page whose database is damaged goes on without one, and does not start anew', async ({
  page,
  start,
}) => {
  await isReady(await start());
  await losesDatabase(page, 'an error');
  let starts = 0;
  page.on('load', () => (starts += 1));
  const reading = page.evaluate(() => window.app.device.storage.read());
  // `Lost.` is the message of the error made in `losesDatabase`, so the failure reaches whoever
  // reads instead of leaving them waiting.
  await expect(reading).rejects.toThrow('Lost.');
  await rests(page, 3000);
  await goTo(page, '/feed');
  await isAt(page, '/feed');
  await expect(page.locator('iframe')).toHaveCount(0);
  expect(starts).toBe(0);
});

test('after a release, a page on which nobody has signed in yet starts anew at once', async ({
  page,
  control: _control,
}) => {
  await page.route(LATE_SCRIPTS, (route) => route.fulfill({ status: 404 }));
  // The pattern `/` doesn't match `/?waits=0`. The page itself therefore opens as usual, and just
  // a request for the bare address is told of the other release.
  await releaseNext(page);
  await page.goto('/?waits=0');
  // `goto` has already waited for the first load, so this one is the restart.
  await page.waitForEvent('load');
  await page.unroute(LATE_SCRIPTS);
  await page.getByRole('button', { name: 'Logga in', exact: true }).click();
  await expect(page.getByText('Fortsätt med e-postadress')).toBeInViewport();
});

test('between servers with different releases, a page does not start anew again and again', async ({
  page,
  control: _control,
}) => {
  await page.route(LATE_SCRIPTS, (route) => route.fulfill({ status: 404 }));
  let release = 0;
  await page.route(
    ({ pathname }) => pathname === '/',
    async (route) => {
      const response = await route.fetch();
      // For the first answer the replacement reads `$11`. As the pattern has a single group, that
      // means the group followed by a 1, giving `content="1`.
      const body = (await response.text()).replace(
        /(name="release" content=")[^"]*/,
        `$1${(release += 1)}`,
      );
      await route.fulfill({ response, body });
    },
  );
  let starts = 0;
  page.on('load', () => (starts += 1));
  await page.goto('/?waits=0');
  // The first opening and one restart make two. The eight seconds after it leave time for a third,
  // which must not come.
  await expect.poll(() => starts).toBe(2);
  await rests(page, 8000);
  expect(starts).toBe(2);
});

test('a page whose first scripts do not come tries again, and starts only as a whole', async ({
  page,
  control: _control,
}) => {
  const faults: string[] = [];
  page.on('pageerror', ({ message }) => faults.push(message));
  const part = /\/index-\w+\.2\.js$/;
  let asked = 0;
  await page.route(part, (route) => {
    asked += 1;
    // Requests one and two get a 404 and the third goes through, hence the 3 expected below. The
    // empty `faults` shows that the first part, run without the second, threw nothing.
    return asked < 3 ? route.fulfill({ status: 404 }) : route.continue();
  });
  await page.goto('/?waits=0');
  await expect(page.getByText('Sidan försöker snart igen')).toBeVisible();
  await expect(button(page, 'Logga in')).toBeVisible();
  await expect(page.getByText('Sidan försöker snart igen')).toBeHidden();
  expect([asked, faults]).toEqual([3, []]);
});

/** How many scripts run before the second part of the app: the runtime and the first part. */
const BEFORE_PART_2 = 2;

const countsScripts = (page: Page) =>
  page.addInitScript(() => {
    let ran = 0;
    const note = ({ target }: Event) => {
      if (target instanceof HTMLScriptElement) Object.assign(window, { ran: (ran += 1) });
    };
    // `load` events don't bubble, so they are caught in the capture phase. Pictures and
    // stylesheets pass here too, hence the check of the target.
    document.addEventListener('load', note, true);
  });
const haveRun = (page: Page) => page.evaluate(() => (window as any).ran ?? 0);

test('a first script that is held back is asked for again', async ({ page, control: _control }) => {
  await page.clock.install();
  await countsScripts(page);
  let asked = 0;
  await page.route(/\/index-\w+\.2\.js$/, (route) => {
    asked += 1;
    // Returning without answering leaves the request hanging, which is different from a failure:
    // the page gets no error and has to go by time.
    return asked > 1 ? route.continue() : undefined;
  });
  // Waits for `commit` only, since `load` can't come while a script is held.
  await page.goto('/?waits=0', { waitUntil: 'commit' });
  await expect.poll(() => asked).toBe(1);
  await expect.poll(() => haveRun(page)).toBe(BEFORE_PART_2);
  await page.clock.fastForward(61_000);
  await expect(page.getByText('Sidan försöker snart igen')).toBeVisible();
  await page.clock.fastForward(1000);
  await expect(button(page, 'Logga in')).toBeVisible();
});

test('a start over a weak connection is not broken off', async ({ page, control: _control }) => {
  await page.clock.install();
  await countsScripts(page);
  const held: Route[] = [];
  await page.route(/\/index-\w+\.[12]\.js$/, (route) => void held.push(route));
  await page.route('/', (route) => void held.push(route));
  await page.goto('/?waits=0', { waitUntil: 'commit' });
  await expect.poll(() => held.length).toBe(2);
  // The two requests may arrive in either order. Sorting by address puts part 1 first, and as
  // `sort` works in place, the later request for `/` still lands at `held[2]`.
  const [first, second] = held.sort((one, other) =>
    one.request().url().localeCompare(other.request().url()),
  );
  const note = page.getByText('Sidan försöker snart igen');
  await page.clock.fastForward(50_000);
  await first.continue();
  await expect.poll(() => haveRun(page)).toBe(BEFORE_PART_2);
  // By now 100 seconds have passed since the start, but only 50 since part 1 ran. The note stays
  // hidden, so the wait counts from the last script that came. The next 11 seconds bring it to 61.
  await page.clock.fastForward(50_000);
  await expect(note).toBeHidden();

  // The page asks whether the server is there, and the last script comes before the answer.
  await page.clock.fastForward(11_000);
  await expect(note).toBeVisible();
  await page.clock.fastForward(1000);
  await expect.poll(() => held.length).toBe(3);
  await second.continue();
  await expect(button(page, 'Logga in')).toBeVisible();
  await held[2].abort();
  await rests(page, 500);
  await expect(note).toBeHidden();
  // Two scripts and one question to the server: neither script was asked for twice.
  expect(held).toHaveLength(3);
});

for (const [name, path, leave, back] of [
  [
    'a group’s chat',
    '/groups/soffan',
    (page: Page) => page.getByRole('tab', { name: 'Chatt' }).click(),
    '/groups/soffan/isChat',
  ],
  [
    'a new game, without beginning another',
    '/quiz/initrandom',
    (page: Page) => expect(heading(page, 'Söker efter en motståndare')).toBeVisible(),
    '/quiz',
  ],
] as const) {
  test(`a page that starts anew leads back to ${name}`, async ({ page, start, control }) => {
    await releaseNext(page);
    await start();
    await goTo(page, path);
    await leave(page);
    const needs = (year: number) =>
      control.post('file', { path: 'settings', merge: { settings: { year } } });
    const restart = page.waitForEvent('load');
    await needs(1000);
    await restart;
    // Takes the demand back once the page has reloaded, so that the new page is accepted and can
    // go to `back`.
    await needs(1);
    await isAt(page, back);
    // Allows one call, the one that began the game before the restart. A second would mean that
    // coming back had begun another.
    expect((await control.log(0, /quiz\/init/)).length).toBeLessThan(2);
  });
}

test('a page that is too old starts anew, also when somebody was writing, until it is replaced', async ({
  page,
  start,
  control,
}) => {
  // While a release spreads, one server tells of it and another still gives the old page.
  await releaseNext(page);
  await page.clock.install();
  await start();
  await goTo(page, '/account/profile');
  await typeInto(page.getByRole('textbox', { name: 'Användarnamn' }), 'Lo 2');
  let starts = 0;
  page.on('load', () => (starts += 1));
  await control.post('file', { path: 'settings', merge: { settings: { year: 1000 } } });
  await expect.poll(() => starts).toBe(1);
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await rests(page, 5000);
  expect(starts).toBe(1);
  // Each attempt moves the clock on by 20 seconds before counting, and the pause of a second
  // between attempts gives a reload time to finish.
  await expect(async () => {
    await page.clock.fastForward(20_000);
    expect(starts).toBe(2);
  }).toPass({ intervals: [1000] });
});
