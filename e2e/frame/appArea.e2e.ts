/*
 * Checks that the app fits the window it gets: between the system's bars, on a small phone, in the
 * browser of a lying phone or a tablet, and after a change of size. The tests set a window, go to
 * a path and compare positions and sizes as the browser lays them out. A phone's browser must keep
 * its page through a turn, while a tablet's loads it anew, so some checks have to live through a
 * restart.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { button, fingerAt } from '../support/hands';
import { heart } from '../support/hearts';
import { rests } from '../support/time';
import { goTo, isAt } from '../support/way';

/**
 * The heights of the bars, given to the app in the address by `beforeEach` and used again by
 * `isClear`. In a window 640 high, a target may reach from 24 to 592.
 */
const [ABOVE, BELOW] = [24, 48];

/** Checks that the whole of something stands between the system's bars. */
async function isClear(target: Locator): Promise<void> {
  const { height } = target.page().viewportSize()!;
  const clear = async () => {
    // The box is null while the target isn't visible. That counts as not clear, so the poll goes
    // on.
    const box = await target.boundingBox();
    return !!box && box.y >= ABOVE && box.y + box.height <= height - BELOW;
  };
  await expect.poll(clear, { message: `${target} lies under a bar` }).toBe(true);
}

test.describe("between the system's bars", () => {
  test.use({ viewport: { width: 360, height: 640 } });
  test.beforeEach(async ({ start, open }) => {
    await start();
    await open(`/?waits=0&bars=${ABOVE},${BELOW}`);
  });

  test('stand the bar and its menus', async ({ page }) => {
    for (const name of ['BIDRAG', 'RÖSTA', 'GRUPPER', 'MER'])
      await isClear(page.getByText(name, { exact: true }));
    // The page draws the system's bars above the app. They take touches as on a phone, so a button
    // below them couldn't be pressed.
    await button(page, 'MER').click();
    await isClear(page.getByText('Lo Sandvik'));
    await button(page, 'GRUPPER').click();
    await isClear(button(page, /^Soffgruppen/).first());
  });

  test('the pages scroll', async ({ page }) => {
    const news = page.getByRole('heading', { name: 'Kvintoflödet' });
    await news.hover();
    await page.mouse.wheel(0, 1000);
    await expect(news).not.toBeInViewport();
  });

  // This returns a function of `page`, because the list below is read while the tests are being
  // declared, when there is no page yet.
  const heading = (name: string) => (page: Page) => page.getByRole('heading', { name });
  // Each pair becomes a test of its own. `as const` keeps the pairs as tuples, so that `path` and
  // `find` have their own types.
  for (const [path, find] of [
    ['/survey/12', (page: Page) => button(page, 'Nästa fråga')],
    ['/artistfriends', heading('Mina röster')],
    ['/account/profile_jury', heading('Tittargrupp')],
    ['/groups/details', heading('Välj ikon')],
    ['/groups/addmembers', (page: Page) => page.getByText(/^Välj vänner i listan/)],
    ['/faq', (page: Page) => button(page, 'Gå tillbaka')],
  ] as const) {
    test(`stands what ${path} has at its edge`, async ({ page }) => {
      await isAt(page, '/feed/init');
      await goTo(page, path);
      await isClear(find(page));
    });
  }
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 360, height: 640 } });

  const box = async (target: Locator) => (await target.boundingBox())!;

  test('an artist’s page tells above the bar that no friend has voted', async ({
    control,
    start,
    page,
  }) => {
    await control.post('user', { userId: 'lo', friends: [] });
    await start();
    await isAt(page, '/feed/init');
    await goTo(page, '/artistinfo/303/3/Vänner');
    const words = page.getByText(/^Hittar du inte dina vänner/);
    await expect(words).toBeVisible();
    const { y, height } = await box(words);
    expect(y + height).toBeLessThan((await box(button(page, 'Center meny'))).y);
  });

  test('no row of the settings’ menu passes below the way back', async ({ start, page }) => {
    await start();
    await isAt(page, '/feed/init');
    await goTo(page, '/account/profile_select');
    const back = button(page, 'Gå tillbaka');
    const { x, y, width, height } = await box(back);
    // Lists what lies at the middle of the back button, topmost first, passes over the button and
    // its own parts, and asks whether the next element belongs to a row. Without passing over
    // them, it would find the back button itself.
    const isOverRow = () =>
      back.evaluate(
        (self, [left, top]) =>
          !!document
            .elementsFromPoint(left, top)
            .find((one) => !self.contains(one))
            ?.closest('[role=button]'),
        [x + width / 2, y + height / 2],
      );
    // The whole height of this row takes touches, though the avatar's header is drawn above the
    // rows.
    await button(page, 'Uppdatera avatar').click({ trial: true, position: { x: 20, y: 3 } });
    await button(page, 'FAQ').hover();
    // Eight steps of 30 make 240 pixels. The check runs after each step, since a row could pass
    // below the button midway and be gone at the end.
    for (let step = 0; step < 8; step++) {
      await page.mouse.wheel(0, 30);
      await rests(page, 50);
      expect(await isOverRow()).toBe(false);
    }
    // The avatar scrolls away, because the rows need its space, above all on a phone that lies on
    // its side.
    await expect(button(page, 'Ändra din avatar')).not.toBeInViewport();
    await expect(button(page, 'Uppdatera avatar')).not.toBeInViewport();
  });
});

test.describe('in a phone’s browser that lies', () => {
  const [LYING, STANDING] = [
    { width: 844, height: 390 },
    { width: 390, height: 844 },
  ];
  // Browsers may round the width of the screen up, and that of the window down.
  test.use({ viewport: LYING, screen: { width: 391, height: 844 } });

  test('the app is a column that scrolls, and fills the phone when it stands', async ({
    start,
    control,
    page,
  }) => {
    const column = async () => {
      const { width, height } = (await page.locator('#root').boundingBox())!;
      return { width, height };
    };
    await control.post('state', { c: { o: 301 } });
    await start();
    await isAt(page, '/feed/init');
    await page.mouse.move(20, 200);
    // Counts the page's loads from here on. Zero at the end means that the turns only changed the
    // layout.
    let restarts = 0;
    page.on('load', () => (restarts += 1));
    for (const window of [LYING, STANDING, LYING]) {
      await page.setViewportSize(window);
      await expect
        .poll(column)
        .toEqual(window === STANDING ? STANDING : { width: 391, height: 695 });
      // The lying column is 695 high in a window of 390, so 305 of it don't fit. Scrolling by 500
      // is enough to reach its end, whichever way the phone is turned.
      await page.mouse.wheel(0, 500);
      await button(page, 'RÖSTA').click();
      await expect(heart(page)).toBeVisible();
      // For half a second, the bar ignores further presses, because they may belong to this one.
      await rests(page, 500);
      // The heart must begin at or below the lower edge of the tabs, also in the low window, or
      // they would cover each other.
      const tab = (await page.getByRole('tab', { name: 'Rösta' }).boundingBox())!;
      expect((await heart(page).boundingBox())!.y).toBeGreaterThanOrEqual(tab.y + tab.height);
      await goTo(page, '/feed/init');
    }
    expect(restarts).toBe(0);
  });
});

test.describe('in a tablet’s browser', () => {
  // Both windows are 74 lower than the screen, 1180 less 1106 and 820 less 746, which leaves room
  // for the browser's own parts.
  const [STANDING, LYING] = [
    { width: 820, height: 1106 },
    { width: 1180, height: 746 },
  ];
  test.use({
    viewport: STANDING,
    screen: { width: 820, height: 1180 },
    hasTouch: true,
    isMobile: true,
  });

  test.beforeEach(async ({ start, page }) => {
    await start();
    await isAt(page, '/feed/init');
    await goTo(page, '/prediction/start');
  });

  // `app` may be missing while the page starts, hence the optional access. The width tells a
  // tablet's full layout from a phone's column of 360.
  const layout = (page: Page) =>
    page.evaluate(() => [
      window.app?.path(),
      window.app?.device.facts.isTablet,
      document.getElementById('root')!.clientWidth,
    ]);

  test('the app has a tablet’s layout, or a phone’s column while the tablet lies', async ({
    page,
  }) => {
    // Reading the page can fail while it restarts. The `catch` turns this into undefined, which
    // doesn't match, so the poll asks again until the new page answers.
    const has = (isTablet: boolean, width: number) =>
      expect
        .poll(() => layout(page).catch(() => {}))
        .toEqual(['/prediction/start', isTablet, width]);
    await has(true, 820);
    await page.setViewportSize(LYING);
    await has(false, 360);
    // The page has just started, and the tablet is turned back at once.
    await page.setViewportSize(STANDING);
    await has(true, 820);
  });

  test('a turn loads the page anew only once it can be loaded, and nothing has begun meanwhile', async ({
    page,
  }) => {
    await page.context().setOffline(true);
    await page.setViewportSize(LYING);
    await rests(page, 3000);
    // Still the old page: a restart would have given a phone's column 360 wide, but offline the
    // app stays a tablet's, stretched to the new 1180.
    expect(await layout(page)).toEqual(['/prediction/start', true, 1180]);

    let answer = () => {};
    const held = new Promise<void>((resolve) => (answer = resolve));
    const address = new URL('/', page.url()).href;
    // Requests to the start address that aren't navigations wait until `answer` is called. This
    // leaves time to put a finger down between the app's question and its answer.
    await page.route(address, async (route) => {
      if (!route.request().isNavigationRequest()) await held;
      return route.fallback();
    });
    // The waiting begins before the network is back, or the request could go by unnoticed.
    const asked = page.waitForRequest(address);
    await page.context().setOffline(false);
    await asked;
    const finger = await fingerAt(page, { x: 5, y: 300 });
    answer();
    await rests(page, 2000);
    // The answer has come, but the finger is still down, so the page must not be loaded yet.
    // Lifting it lets the restart happen, which is why `restart` is set up before.
    expect(await layout(page)).toEqual(['/prediction/start', true, 1180]);
    const restart = page.waitForEvent('load');
    await finger.lift();
    await restart;
  });
});

test('in a window of another size the app starts anew, where the viewer was', async ({
  start,
  page,
}) => {
  await start();
  await isAt(page, '/feed/init');
  await goTo(page, '/account/profile_jury');
  const title = page.getByRole('heading', { name: 'Tittargrupp' });
  const size = () => title.evaluate((text) => parseFloat(getComputedStyle(text).fontSize));
  const before = await size();
  await page.setViewportSize({ width: 320, height: 568 });
  // A reading that fails during the restart counts as the old size, so it can't pass for a smaller
  // one. The heading belongs to the page that was open before, so finding it also tells that the
  // app came back there.
  await expect.poll(() => size().catch(() => before)).toBeLessThan(before);
});
