/*
 * Checks when the app's banners appear, how long they stay and which touches they take, while the
 * page's clock stands still. After the sign-in, notices go straight into the app's store, and the
 * test moves time on by hand until the visible banners match. Seconds in the notices thus become
 * steps of known length. The waiting helpers move the clock a little too, so the checks leave some
 * room before a banner's end.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { arrives } from '../support/arrives';
import { button, fingerAt, fingerOn, tapAt } from '../support/hands';
import type { Person } from '../support/person';
import { freezes, takesClock } from '../support/time';
import { goTo, isAt, pathOf } from '../support/way';

const HEIGHT = 568;
test.use({ viewport: { width: 320, height: HEIGHT } });

/**
 * timed is in seconds and runs from the moment the banner shows, not from its dispatch; false sets
 * no end. The rank with prio 2 goes before the welcome with prio 3, even if the welcome was sent
 * first.
 */
const NOTICES = {
  teaser: { id: 1, type: 'warning', mess: 'Snart final', timed: false, link: false, prio: 1 },
  failure: { id: 5, type: 'warning', mess: 'Det gick inte', timed: 10, link: false, prio: 1 },
  rank: { id: 2, type: 'rank', mess: 'rank', rank: 7, timed: 10, link: 'app://account', prio: 2 },
  trophy: { id: 3, type: 'trophy', mess: 'trophy', tID: 40, timed: 6, link: false, prio: 2 },
  welcome: { id: 4, type: 'notice', mess: 'Välkommen', timed: 10, link: 'app://', prio: 3 },
};

const come = (page: Page, ...names: (keyof typeof NOTICES)[]) =>
  page.evaluate(
    (notices) => notices.forEach((data) => window.app.store.dispatch({ type: 'addNotice', data })),
    names.map((name) => NOTICES[name]),
  );

const alerts = (page: Page) => page.getByRole('alert');

/** From now on time goes by only when the test says so. */
async function begins(person: Person): Promise<Page> {
  await arrives(person, 'lo');
  await takesClock(person.page);
  await isAt(person.page, '/feed/init');
  await freezes(person.page);
  return person.page;
}

/** Waits until just these banners show. Very little time goes by. */
const shows = (page: Page, ...words: string[]) =>
  expect(async () => {
    // With the clock frozen the page draws nothing new by itself, so each attempt grants it about
    // one frame. Ten attempts cost a banner just 160 ms of its time.
    await page.clock.runFor(16);
    // An array makes this check the number and the order of the banners as well; without words it
    // demands that none is left. The patterns match part of a banner's text.
    await expect(alerts(page)).toHaveText(
      words.map((word) => new RegExp(word)),
      { timeout: 100 },
    );
  }).toPass({ timeout: 20_000 });

/** Once they have unfolded, the banners stand below each other in a third of the screen. */
async function fits(page: Page) {
  const boxes = await alerts(page).evaluateAll((all) =>
    all.map((one) => one.getBoundingClientRect().toJSON()),
  );
  // Without banners this is -Infinity, which passes the first check but fails the second, so an
  // empty screen can't slip through.
  const bottom = Math.max(...boxes.map((box) => box.bottom));
  expect(bottom).toBeLessThanOrEqual(HEIGHT / 3);
  // The heights add up to the lowest edge only if the stack begins at the top of the screen and
  // has neither gaps nor overlaps, to within half a pixel.
  expect(boxes.reduce((sum, { height }) => sum + height, 0)).toBeCloseTo(bottom, 0);
}

test('many banners come one after the other, each for its time', async ({ person }) => {
  const page = await begins(person);
  await come(page, 'welcome', 'rank', 'trophy');
  await shows(page, 'Grattis! Ny nivå!');
  // The rank has 10 seconds: it must stand after 8 and be gone after 2 more. Then trophy and
  // welcome start together, the trophy ending after 4 + 2 and the welcome after 4 + 2 + 4.
  await page.clock.runFor(8000);
  await fits(page);
  await shows(page, 'Grattis! Ny nivå!');
  await page.clock.runFor(2000);
  await shows(page, 'Ny trofé', 'Välkommen');
  await page.clock.runFor(4000);
  await fits(page);
  await shows(page, 'Ny trofé', 'Välkommen');
  await page.clock.runFor(2000);
  await shows(page, 'Välkommen');
  await page.clock.runFor(4000);
  await shows(page);
});

test('a banner without a time makes room for the others, and comes back', async ({ person }) => {
  const page = await begins(person);
  await come(page, 'teaser');
  await shows(page, 'Snart final');
  await come(page, 'rank');
  // The waiting rank doesn't push the teaser out at once. The teaser keeps its place for some ten
  // seconds, then the rank gets its own ten.
  await page.clock.runFor(8000);
  await shows(page, 'Snart final');
  await page.clock.runFor(2000);
  await shows(page, 'Grattis! Ny nivå!');
  await page.clock.runFor(10_000);
  await shows(page, 'Snart final');
});

test('a banner waits for the finger on the screen, and takes no tap at once', async ({
  person,
}) => {
  const page = await begins(person);
  await goTo(page, '/account/profile_select');
  const back = (await button(page, 'Gå tillbaka').boundingBox())!;
  const onBack = { x: back.x + back.width / 2, y: back.y + back.height / 2 };

  // A new page takes no press at first.
  await page.clock.runFor(500);
  const finger = await fingerOn(button(page, 'FAQ'));
  await come(page, 'rank');
  for (let frames = 0; frames < 20; frames++) await page.clock.runFor(50);
  await expect(alerts(page)).toHaveCount(0);
  await finger.lift();
  await isAt(page, '/faq');
  await shows(page, 'Grattis! Ny nivå!');

  await page.clock.runFor(300);
  const covering = (await alerts(page).boundingBox())!;
  // Makes sure that the banner really lies over the middle of the back button; otherwise the next
  // tap would prove nothing.
  expect(covering.y + covering.height).toBeGreaterThan(onBack.y);
  // The banner is too new to take this tap, so the button beneath gets it. The second tap comes
  // 600 ms later and ends where the rank's link points, at /account.
  await tapAt(page, onBack);
  await isAt(page, '/account/profile_select');
  for (let frames = 0; frames < 12; frames++) await page.clock.runFor(50);
  await tapAt(page, onBack);
  await isAt(page, '/account');
});

test('a banner waits for the end of a quiz round', async ({ person }) => {
  const page = await begins(person);
  await person.dispatch('setInGameRound', true);
  await come(page, 'rank');
  await page.clock.runFor(1000);
  await expect(alerts(page)).toHaveCount(0);
  await person.dispatch('setInGameRound', false);
  await shows(page, 'Grattis! Ny nivå!');
});

test('a rank waits until a friend’s card is answered, and a failure does not', async ({
  person,
  control,
}) => {
  const page = await begins(person);
  await control.post('trade', { from: 'vera', to: 'lo', card: '705' });
  await goTo(page, '/rezeduzi');
  const card = page.getByRole('dialog', { name: 'Dina nya kort' });
  const rank = alerts(page).filter({ hasText: 'Grattis! Ny nivå!' });
  // Looks for one thing and ignores other banners, where shows would insist on the whole list.
  // Pausing between attempts would be useless, as time moves only through runFor.
  const until = (thing: Locator, count: 0 | 1) =>
    expect(async () => {
      await page.clock.runFor(200);
      await expect(thing).toHaveCount(count, { timeout: 100 });
    }).toPass({ intervals: [0] });
  await until(card, 1);
  await come(page, 'rank', 'failure');
  await until(alerts(page).filter({ hasText: 'Det gick inte' }), 1);
  // Longer than the failure's 10 seconds, so the rank is held back by the open card and not by the
  // other banner.
  await page.clock.runFor(12_000);
  await expect(rank).toHaveCount(0);
  await button(card, 'Åh, tack!').click();
  await until(card, 0);
  // A banner about the card itself may show first, so wait for the rank's.
  await until(rank, 1);
  await page.clock.runFor(9000);
  await expect(rank).toHaveCount(1);
  await page.clock.runFor(2000);
  await expect(rank).toHaveCount(0);
});

test('a tap meets what the finger was put on, though a banner changes under it', async ({
  person,
}) => {
  const page = await begins(person);
  await goTo(page, '/faq');
  const onBanner = { x: 100, y: 60 };

  await come(page, 'rank');
  await shows(page, 'Grattis! Ny nivå!');
  await page.clock.runFor(300);
  // Pressed 300 ms after the banner came and lifted at 700 ms: the moment of the press decides, so
  // nothing opens.
  const early = await fingerAt(page, onBanner);
  await page.clock.runFor(400);
  await early.lift();
  await page.clock.runFor(400);
  await isAt(page, '/faq');

  await page.clock.runFor(8500);
  // The finger comes down at about 9.6 seconds (300 + 400 + 400 + 8500 ms) and stays past the
  // tenth. The banner must outlast its time until the finger lifts, and then follow its link.
  const late = await fingerAt(page, onBanner);
  await page.clock.runFor(1000);
  await shows(page, 'Grattis! Ny nivå!');
  await late.lift();
  await isAt(page, '/account');
});

test('whoever just misses the cross of a banner still closes it', async ({ person }) => {
  const page = await begins(person);
  for (const [x, y] of [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ] as const) {
    await come(page, 'rank');
    await shows(page, 'Grattis! Ny nivå!');
    await page.clock.runFor(1000);
    const cross = (await button(alerts(page), 'Stäng').boundingBox())!;
    // Ten pixels outside the edge: a cross 24 wide would be tapped 22 from its centre.
    const beside = cross.width / 2 + 10;
    await tapAt(page, {
      x: cross.x + cross.width / 2 + x * beside,
      y: cross.y + cross.height / 2 + y * beside,
    });
    await shows(page);
    // The near miss must neither follow the banner's link nor reach the page below.
    expect(await pathOf(page)).toBe('/feed/init');
  }
});
