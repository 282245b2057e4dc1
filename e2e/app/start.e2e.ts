/*
 * Starts the app under good and bad conditions and checks what it fetches, shows and keeps. The
 * control sets how files are answered, the app opens, and then its store and the request log are
 * compared with what is expected. Tests of a second start let the first one finish and store its
 * data before they change any answers. The start-up screen is measured on a paused clock, which
 * makes its times independent of the machine.
 */
import type { Page } from '@playwright/test';

import { expect, test, type Control } from '../support/app';
import { isKept } from '../support/isKept';
import { restartWith } from '../support/restartWith';
import { rests } from '../support/time';
import { isReady } from '../support/way';

const UNFORESEEN =
  'Ett fel som vi inte har tagit höjd för inträffade. Starta om appen och försök igen senare. ' +
  'Din aktivitet finns sparad på ditt konto.';

const STATIC = /^GET \/(static|vote)\//;
/**
 * Drops the leading slash and the query: "/static/state?x=1" becomes "static/state".
 */
const paths = async (control: Control, since: number, pattern: RegExp) =>
  (await control.log(since, pattern)).map(({ path }) => path.replace(/^\/|\?.*/g, ''));

/**
 * The versions stand in the order of the store's list, so tests can compare them by position.
 */
const languagesAt = (page: Page): Promise<number[]> =>
  page.evaluate(() => window.app.store.getState().locale.langs.map(({ v }: any) => v));

test('the first start fetches everything once and in order, the second only what may be new', async ({
  open,
  control,
}) => {
  const page = await open();
  await isReady(page);
  // Comparing the whole list checks the order and also that no file is fetched twice.
  await expect
    .poll(() => paths(control, 0, STATIC))
    .toEqual([
      'static/settings',
      'vote/ping',
      'static/terms',
      'static/state',
      'static/5/combined',
      'static/features',
      'static/rankdata',
      'static/themes',
    ]);
  await expect.poll(() => languagesAt(page)).toEqual([expect.any(Number), expect.any(Number)]);
  await isKept(page);

  // Requests before this mark belong to the first start and must not count for the second.
  const since = await control.mark();
  await open();
  await isReady(page);
  await expect.poll(() => control.count(/i18n/, since)).toBeGreaterThan(0);
  // The lists below are read just once, so give a surplus request time to arrive. Without the
  // pause they could look right too early.
  await rests(page, 1000);
  // The last four files of the first start are missing here, because the stored copies serve.
  expect(await paths(control, since, STATIC)).toEqual([
    'static/settings',
    'vote/ping',
    'static/terms',
    'static/state',
  ]);
  expect(await paths(control, since, /i18n/)).toEqual(['i18n/master_languages.json']);
});

test('the start-up screen keeps its time however fast the start-up is', async ({
  open,
  page,
  control,
}) => {
  // Stop the clock until the files are loaded. On a busy machine they could come so late that the
  // screen ends before its last line has shown.
  await page.clock.install({ time: 0 });
  // From here on time moves only when the test runs the clock, and `performance.now()` in the page
  // follows it. The durations below are therefore in the page's time.
  await page.clock.pauseAt(1000);
  await open('/');
  await page.evaluate(() => {
    const { store } = window.app;
    const seen: Record<string, number> = {};
    seen.begun = performance.now();
    // Runs at every change of the store, and `??=` keeps only the first time at which each
    // condition held.
    const note = () => {
      const { appLoading, progress_step } = store.getState().life;
      if (!appLoading) seen.loaded ??= performance.now();
      if (progress_step === 6) seen.last ??= performance.now();
    };
    Object.assign(window, { seen });
    window.app.store.subscribe(note);
  });
  // Themes come last in the order of files, so once they are asked for, the clock may move.
  await expect.poll(() => control.count(/static\/themes/)).toBe(1);
  const lastLine = page.getByText('Nu kör vi!');
  async function timeUntil(isThere: boolean): Promise<number> {
    // Steps of 50 ms mean that a moment is found at most about 50 ms late. The calls must come in
    // order: first until the line shows, then until it is gone.
    while ((await lastLine.isVisible()) !== isThere) await page.clock.runFor(50);
    return page.evaluate(() => performance.now());
  }
  const told = await timeUntil(true);
  const gone = await timeUntil(false);
  const { begun, loaded, last } = await page.evaluate(() => (window as any).seen);
  // If `begun` is 1000, `loaded` must be past 4000, `last` more than 700 after that, and the line
  // must show more than 2900 later still. The screen then goes between 9000 and 12,000.
  expect(loaded - begun).toBeGreaterThan(3000);
  expect(last - loaded).toBeGreaterThan(700);
  expect(told - last).toBeGreaterThan(2900);
  expect(gone - begun).toBeGreaterThan(8000);
  expect(gone - begun).toBeLessThan(11_000);
});

const NEW_VERSION = (store: string) =>
  `Det finns en ny version av appen. Ladda ner den från ${store} för att komma vidare.`;

// Rows hold only what differs. The mapping at the end puts the common path, code and message first
// and the row over them, so "no settings file" keeps the settings path but brings its own code.
for (const { name, path, answer, code, message, address = '/?waits=0' } of [
  { name: 'a newer app', path: '/static/settings', answer: { body: { settings: { year: 1000 } } } },
  {
    name: 'a newer app for iOS',
    path: '/static/settings',
    answer: { body: { settings: { year: 1000 } } },
    message: NEW_VERSION('App Store'),
    address: '/?waits=0&os=ios',
  },
  { name: 'no settings file', answer: { status: 500 }, code: 'UN-STAT-SETT' },
  { name: 'an empty settings file', answer: { body: {} }, code: 'NSE-STAT-SETT' },
  { name: 'no terms', path: '/static/terms', answer: { body: null }, code: 'UN-STAT-TERM' },
].map((row) => ({ path: '/static/settings', code: 'KO-STAT-SETT', message: undefined, ...row }))) {
  test(`the start stops with a word for ${name}`, async ({ open, control }) => {
    // `answer` is spread last so that its status can replace the 200. A rule that holds for nine
    // requests also covers repeated tries.
    await control.post('fail', { path, status: 200, times: 9, ...answer });
    const page = await open(address);
    await page.waitForFunction(() => window.app.store.getState().life.prompt);
    // Leave time for a start that wrongly goes on, so that its requests would be in the log below.
    await rests(page, 500);
    const { prompt, appLoading } = await page.evaluate(() => window.app.store.getState().life);
    const expected = code === 'KO-STAT-SETT' ? NEW_VERSION('Google Play') : UNFORESEEN;
    expect(prompt).toMatchObject({ code, mess: message ?? expected, timed: false });
    expect(prompt.closeable).toBe(false);
    expect(appLoading).toBe(true);
    // Nothing that comes later in the order may be fetched: after bad settings no other static
    // file, after bad terms not the state, which is next.
    const after = path === '/static/settings' ? /GET \/static\/(?!settings)/ : /static\/state/;
    expect(await control.log(0, after)).toEqual([]);
  });
}

test('a start without a connection waits for one and goes on by itself', async ({
  open,
  control,
}) => {
  const settings = '/static/settings';
  await control.post('fail', { path: settings, drop: true, times: 99 });
  const page = await open();
  const isConnected = () => page.evaluate(() => window.app.store.getState().life.isConnected);
  await expect.poll(isConnected).toBe(false);
  const asked = () => control.count(/static\/settings/);
  const before = await asked();
  // The count must still grow after the app knows it is offline, which shows that it keeps trying.
  await expect.poll(asked).toBeGreaterThan(before);

  await control.post('fail', { path: settings, times: 0 });
  await page.evaluate(() => window.app.device.network.set(true));
  await isReady(page);
  expect(await isConnected()).toBe(true);
});

test('with what it has stored the app starts though the other files fail', async ({
  open,
  control,
}) => {
  const page = await open();
  await isReady(page);
  await isKept(page);
  // Settings are left out, because a start without them stops. The first start above must have
  // been kept, or there would be nothing to fall back on.
  for (const path of ['/vote/ping', '/static/terms', '/static/state']) {
    await control.post('fail', { path, status: 500, times: 9 });
  }
  await open();
  await isReady(page);
  const { app, life } = await page.evaluate(() => window.app.store.getState());
  // A failed answer must not be taken for a restriction, and the season can only come from the
  // stored state, as the file answers 500.
  expect(app.geoRestricted).toBe(false);
  expect(app.state.current.seasonId).toBe(5);
  expect(life.prompt).toBeNull();
});

test('texts: only what is new is fetched, and the choice of language holds', async ({
  open,
  control,
}) => {
  const page = await open();
  const languages = () => languagesAt(page);
  await expect.poll(languages).toEqual([expect.any(Number), expect.any(Number)]);
  const [swedish, english] = await languages();
  const since = await control.mark();
  // Even an empty merge raises the version by one. If Swedish was at 7, the list must then show 8,
  // and the only text file fetched is `i18n/se-SV_i18n_8.json`.
  await control.post('file', { path: 'i18n/se-SV', merge: {} });
  await page.evaluate(() => window.app.store.dispatch({ type: 'setLang', data: 'en_gb' }));
  await open();
  await expect.poll(languages).toEqual([swedish + 1, english]);
  // The pattern wants a hyphen after the first word, so `master_languages.json`, which is fetched
  // anyway, isn't in this list.
  expect(await paths(control, since, /i18n\/\w+-/)).toEqual([
    `i18n/se-SV_i18n_${swedish + 1}.json`,
  ]);
  expect(await page.evaluate(() => window.app.store.getState().locale.lng)).toBe('en_gb');
});

test('the record of an older app is carried into today’s shape', async ({ open, control }) => {
  const page = await open();
  await isReady(page);
  // Let the settings come late. Until then the app must do with the old record, which lacks what
  // newer versions have added.
  await control.post('fail', { path: '/static/settings', delayMs: 3000 });
  await restartWith(page, {
    k19: JSON.stringify({
      app: { onboardingSteps: 2, pushTopics: 5 },
      locale: { lng: 'en_gb', resources: { x: 1 } },
      trophies: { achievements: [1], external: { v: 9 } },
      version: 51,
    }),
  });
  await isReady(page);
  const { app, locale } = await page.evaluate(() => window.app.store.getState());
  // The steps go from 2 to 3 and the language from `en_gb` to `se_sv`, while the topics and the
  // old resources stay as they were.
  expect(app).toMatchObject({ onboardingSteps: 3, pushTopics: 5 });
  expect(app.state.current.seasonId).toBe(5);
  expect(locale).toMatchObject({ lng: 'se_sv', resources: { x: 1 } });
});
