import type { Page, Request } from '@playwright/test';

import { expect, test } from '../support/app';
import { button } from '../support/hands';
import { PLACES } from '../support/places';
import { goTo } from '../support/way';

const OFFLINE = /Det verkar ha hänt något med din anslutning/;

/** Opening these screens starts something that only the viewer may repeat. */
const LEFT_OUT = /^\/(quiz\/init|seasonschange)/;
/**
 * Calls that needn't be repeated at once: the main loop makes them again later, and a clip plays
 * without its poster.
 */
const NEED_NOT_RETURN =
  /^\/(probe|static\/state|cards\/checktrade|palvo\/users\/me\/friends|video\/)/;

/** Follows the calls and scripts that have failed without a connection, until they are answered. */
function watchCalls(page: Page) {
  const underWay = new Set<Request>();
  const lost = new Set<string>();
  const nameOf = (request: Request) => {
    const operation = /(?:query|mutation) (\w+)/.exec(request.postData() ?? '')?.[1];
    return operation ?? new URL(request.url()).pathname;
  };
  const counts = (request: Request) =>
    ['fetch', 'script'].includes(request.resourceType()) && !NEED_NOT_RETURN.test(nameOf(request));

  page.on('request', (request) => request.resourceType() !== 'media' && underWay.add(request));
  page.on('requestfinished', (request) => {
    underWay.delete(request);
    lost.delete(nameOf(request));
  });
  page.on('requestfailed', (request) => {
    underWay.delete(request);
    if (counts(request)) lost.add(nameOf(request));
  });

  async function untilQuiet() {
    const twoFrames = () =>
      new Promise((go) => requestAnimationFrame(() => requestAnimationFrame(go)));
    do await page.evaluate(twoFrames);
    while (underWay.size);
  }
  return { lost, untilQuiet };
}

/**
 * Pictures that haven't loaded. The app's kit removes those that fail, which leaves an empty frame.
 */
const brokenPictures = (page: Page) =>
  page.evaluate(() => [
    ...[...document.images]
      .filter((one) => one.complete && !one.naturalWidth)
      .map(({ src }) => src),
    ...[...document.querySelectorAll('[data-expoimage]:empty')].map(() => 'an empty frame'),
  ]);

test.beforeEach(async ({ person, control, page }) => {
  await control.post('state', { c: { o: 301 } });
  await control.post('user', { userId: 'lo', trophies: 'all' });
  await person.signsIn('lo@kvintora.example');
  await expect(button(page, 'MER')).toBeVisible();
  await person.settles();
});

test('a screen that is first opened without a connection fetches all it missed', async ({
  page,
  person,
  context,
}) => {
  test.setTimeout(600_000);
  const { lost, untilQuiet } = watchCalls(page);
  const everLost = new Set<string>();
  const tabs = page.getByRole('tab');

  /** The calls that are still missing after the gap. */
  async function missedInGap(open: () => Promise<unknown>): Promise<string[]> {
    lost.clear();
    await context.setOffline(true);
    await open();
    await untilQuiet();
    lost.forEach((call) => everLost.add(call));
    await context.setOffline(false);
    const missing = async () => [...lost, ...(await brokenPictures(page))];
    let missed: string[] = [];
    await expect
      .poll(async () => (missed = await missing()), { intervals: [50], timeout: 10_000 })
      .toEqual([])
      .catch(() => {});
    await untilQuiet();
    await expect(page.getByText('Ett oväntat fel har inträffat')).toBeHidden();
    return missed;
  }

  async function missedOn(place: string): Promise<string[]> {
    const missed = await missedInGap(() => goTo(page, place));
    for (let tab = 1; tab < (await tabs.count()); tab++)
      missed.push(...(await missedInGap(() => tabs.nth(tab).dispatchEvent('click'))));
    return missed;
  }

  for (const place of PLACES.filter((path) => !LEFT_OUT.test(path))) {
    if (!(await missedOn(place)).length) continue;
    // What is missing may be a call of the screen before, which nobody needs any more. So try again
    // from a screen that has loaded everything.
    await goTo(page, '/account/profile_select');
    await person.settles();
    expect.soft(await missedOn(place), place).toEqual([]);
  }

  expect([...everLost]).toEqual(expect.arrayContaining(['/quiz/games', '/cards/usercardscount']));
  // All code is loaded before the gap, except `views-….js`: the survey and the live TV load theirs
  // when they are opened.
  expect([...everLost].filter((call) => /(?<!\/views-\w+)\.js$/.test(call))).toEqual([]);
});

test('an open screen keeps what it has under the card, and catches up after a long gap', async ({
  page,
  context,
  control,
}) => {
  await page.clock.install();
  await goTo(page, '/feed/init');
  const posts = page.locator('[role=article]');
  await expect(posts.first()).toBeVisible();

  await context.setOffline(true);
  await expect(async () => {
    await page.clock.fastForward(2000);
    await expect(page.getByText(OFFLINE)).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [0] });
  // Longer than a socket waits for a sign of life.
  await page.clock.fastForward('06:00');
  const post = { id: 'meanwhile', type: 'BRAKKO_NEWS', userId: 'editors', program: 'kv' };
  const payload = { ...post, content: 'Medan du var borta', createdAt: new Date().toISOString() };
  await control.post('event', { field: 'onCreateGlobalPost', payload });
  await control.post('state', { c: { o: 302 } });
  await expect(posts.first()).toBeVisible();
  await expect(page.getByText('Ropa så svarar jag')).toBeHidden();

  await context.setOffline(false);
  await expect(page.getByText(OFFLINE)).toBeHidden();
  await expect(page.getByText('Medan du var borta')).toBeVisible();
  await expect(page.getByText('Ropa så svarar jag')).toBeVisible();
});

test('a challenge that cannot be sent blames the connection, not the friend', async ({
  page,
  context,
}) => {
  await goTo(page, '/quiz');
  await expect(button(page, 'Fortsätt')).toBeVisible();
  await context.setOffline(true);
  await goTo(page, '/quiz/initfriend/signe');
  await expect(page.getByRole('dialog', { name: OFFLINE, includeHidden: true })).toBeAttached();
});
