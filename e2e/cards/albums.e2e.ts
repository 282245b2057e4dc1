/*
 * Browser tests for the card albums: the catalogue and its caching, the grid, the stack, the large
 * card, keyboard use, deep links, the layout of the deck and trophies. A test first gives the
 * service its orders through control or lo.orders, then acts through the lo collector, and checks
 * both the page and the requests that went out. The order matters, since a failure or a change of
 * data has to be in place before the screen that reads it opens. Many checks rest on the starting
 * cards of the user lo, such as 701 with the numbers 12 and 40 and three copies without a number.
 */
import type { Locator } from '@playwright/test';

import { range } from '../../src/core/values/numbers';
import { unlocks } from '../rewards/steps';
import { saidLast } from '../support/eyes';
import { swipe, tabTo, tap } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { isReady, pathOf } from '../support/way';
import { Collector, expect, test } from './collector';

// Called at the top of the file, this triples the time limit of all the tests in it.
test.slow();

const SLOW = { timeout: 30_000 };
/**
 * boundingBox gives null for something that isn't visible, and the exclamation mark only quiets
 * the type checker. Wait until the thing is visible before calling this.
 */
const boxOf = async (thing: Locator) => (await thing.boundingBox())!;

test('the catalogue is read once, then only what changes, and serves when it fails', async ({
  lo,
  person,
  control,
  page,
}) => {
  // Turns requests into short names: '/cardfiles/albums.dev.json' loses its folder and then
  // '.dev.json', and becomes 'albums'. The lookahead leaves out the checktrade calls. The names
  // are sorted because the order in which parallel requests arrive isn't fixed.
  const names = async () =>
    (await person.calls(/ \/card(?!s.checktrade)/))
      .map(({ path }) => path.replace(/^.*\/|\.dev.*$/g, ''))
      .sort();
  // The status says success but the body has the wrong shape, so this tries how the app treats
  // content it can't use, not a refused request.
  await control.post('fail', {
    path: '/cardfiles/albums.dev.json',
    status: 200,
    body: { albums: 7 },
  });
  await lo.opens();
  await expect.poll(() => control.log(0, /cardfiles.albums/)).toHaveLength(1);
  await expect(lo.busy).toBeVisible();
  // Reading the calls here keeps the first opening out of the list that is compared below, where
  // 'albums' stands once.
  await names();

  await lo.opens();
  // The names below are read once, without polling, so the themes must have arrived before that.
  await expect.poll(() => person.state('rezeduzi3.themesVersion'), SLOW).toBe(1);
  expect(await names()).toEqual([
    'albums',
    'info.5',
    'info.6',
    'info.7',
    'info.8',
    'themes',
    'usercardscount',
    'version',
  ]);
  // The link back to the menu is filtered out. The list of texts then checks both the number of
  // tiles and their order.
  const tiles = page.getByRole('link').filter({ hasNotText: 'Till menyn' });
  await expect(tiles).toHaveText([/Årets artister/, /Genom tiderna/, /100%Finalen/, /Förra årets/]);
  // With 10 of 28 cards the share is 35.7 percent, and the bar is expected to show the whole
  // number 35.
  await expect(tiles.first().getByTestId('fill')).toHaveAttribute('style', /width: 35%/);
  await isAccessible(page);

  await lo.orders({ info: { 703: { title: 'Ny titel' } } });
  await lo.opens('/rezeduzi/7/card/703/0');
  await expect(lo.largeCard).toContainText('3. NY TITEL');
  // After one changed title, a single 'info' request takes the place of info.5 to info.8, and the
  // themes aren't read again.
  expect(await names()).toEqual(['albums', 'info', 'usercardscount', 'version']);

  await control.post('fail', { path: '/cardfiles/albums.dev.json', status: 500 });
  await person.restarts();
  await lo.opens();
  // The catalogue request was answered with 500, so the tiles must come from what was kept before
  // the restart.
  await expect(tiles.nth(2)).toContainText('100%');
  await expect(page.getByTestId('hearts')).toHaveCount(0);

  await lo.orders({ transferring: true });
  await lo.opens();
  await expect(lo.text('upp till en minut').last()).toHaveCSS('font-family', /Kanto-Black/);
  await isAccessible(page);
  // The mouse clicks at bare coordinates, so Playwright doesn't wait for an element there to be
  // clickable. The path check at the end shows that the click led nowhere.
  await page.mouse.click(70, 150);
  await lo.orders({ transferring: false });
  await expect(lo.text('Hej!')).toBeHidden(SLOW);
  expect(await pathOf(page)).toBe('/rezeduzi');
});

test('a walk through an album: grid, stack and the large card', async ({ lo, person, page }) => {
  await lo.opensAlbum(7);
  await expect(lo.cell(701).getByTestId('numbered')).toHaveText('2');
  await expect(lo.cell(701).getByTestId('unnumbered')).toHaveText('3');
  expect(await boxOf(lo.cell(705))).toMatchObject({ x: 10, width: 95, height: 95 });
  // Of the cells in the grid, only the cards that lo owns are buttons: 701 to 704. Card 705 has a
  // cell too, but can't be opened.
  await expect(page.getByTestId('album-grid').getByRole('button')).toHaveCount(4);
  await isAccessible(page);

  // The answer is held back before the tap, or it could arrive so fast that the loading bar is
  // never seen.
  const letThrough = await holdsAnswer(page, '**/cards/userselectedcards');
  await tap(lo.cell(704));
  await expect(lo.busy).toBeVisible();
  letThrough();
  await expect(lo.topCard).toContainText('#7');
  expect((await person.calls(/selected/)).map(({ body }) => body)).toEqual([{ album: 7 }]);
  await isAccessible(page);

  // A swipe of 70 sideways is too short to change the card, while 80 is enough below. The trial
  // clicks press nothing; they wait until the card lies still, so a card that did fly away would
  // be noticed.
  await swipe(lo.topCard, { x: 70 });
  await lo.topCard.click({ trial: true });
  await expect(lo.topCard).toContainText('#7');
  await lo.topCard.click({ trial: true });
  // Each swipe counts, even while the card before is still flying away.
  const drags = [{ x: 80 }, { y: -55 }, { x: -80 }, { y: 55 }, { x: 80 }, { x: 80 }];
  // The index picks the drag that goes with each expected card. The deck is a ring of six: it
  // starts at #7, the first swipe wraps round to #12, and the sixth is back at #7.
  for (const [at, shown] of [/#12/, /#40/, /GNISTRA.*3$/, /100/, /NEON/, /#7/].entries()) {
    await swipe(lo.topCard, drags[at]);
    await expect(lo.topCard).toHaveText(shown);
  }
  // Dragging with a mouse ends in a click, which must open nothing.
  await lo.topCard.hover();
  const { x, y } = await boxOf(lo.topCard);
  await page.mouse.down();
  await page.mouse.move(x + 250, y + 205, { steps: 5 });
  await page.mouse.up();
  await expect(lo.topCard).toContainText('#12');

  // Counts the gyroscope listeners inside the page. It must be 0 before the large card opens and
  // again after it closes, or closed cards would go on listening.
  const listeners = () => page.evaluate(() => window.app.device.gyroscope.listeners);
  expect(await listeners()).toBe(0);
  await tap(lo.topCard);
  const large = await boxOf(lo.largeCard);
  // closeTo with 0 digits accepts a difference of less than 0.5, which leaves room for fractions
  // of a pixel.
  expect(large).toMatchObject({
    width: 370,
    height: expect.closeTo(505.7, 0),
    y: expect.closeTo(103.6, 0),
  });
  const shines = lo.largeCard.locator('svg image');
  // The tilt below is delivered once and not repeated, so the shine has to be in place at its
  // starting position first.
  await expect(shines.first()).toHaveAttribute('x', '0', SLOW);
  await page.evaluate(() => window.app.device.gyroscope.deliver({ x: 0, y: 1 }));
  await expect(shines.last()).toHaveAttribute('x', '-132');
  await expect(shines.last()).toHaveAttribute('y', '-120');
  await isAccessible(page);
  await tap(lo.largeCard);
  await expect(lo.largeCard).toHaveAccessibleName(/Twist på bryggan/);
  await page.keyboard.press('Escape');
  await expect(lo.largeCard).toBeHidden();
  await expect(lo.topCard).toContainText('#12');
  expect(await listeners()).toBe(0);

  // Another phone gives away a copy with a serial number.
  await lo.orders({ rows: [{ i: '701', u: 3, sn: [40] }] });
  // Opening the album again fetches the numbers of copies anew, which brings the change to this
  // phone.
  await lo.opensAlbum(7);
  await expect(lo.cell(701).getByTestId('numbered')).toHaveText('1');
  await lo.cell(703).click();
  await expect(lo.topCard).toContainText('NEON');
  await expect(page.getByTestId('stack')).toContainText('#40');
  await expect(page.getByTestId('stack')).not.toContainText('#12');

  await lo.opensAlbum(5);
  await lo.cell(510).hover();
  await page.mouse.wheel(0, 1000);
  await expect(lo.cell(528)).toBeInViewport({ ratio: 1 });
  // The trial click waits until the scrolling has stopped. Measured earlier, the box would differ
  // from the one after going back, even if the scroll position was restored.
  await lo.cell(510).click({ trial: true });
  const before = await boxOf(lo.cell(510));
  await lo.cell(510).click();
  await expect(lo.topCard).toContainText('10. TRIO');
  await lo.goesBack();
  expect(await boxOf(lo.cell(510))).toEqual(before);
  await lo.goesBack();
  await lo.sees('SAMLARKORT');
});

test('the deck is leafed through and opened with the keys alone', async ({ lo, page }) => {
  await lo.opensAlbum(7);
  await tabTo(lo.cell(701));
  await page.keyboard.press('Enter');
  await expect(lo.topCard).toContainText('#12');
  await expect.poll(() => saidLast(page)).toBe('GULLAN GNISTRA');
  const deck = page.getByRole('slider', { name: 'Bläddra bland korten' });
  await tabTo(deck);
  // The first card is #12, so one step left wraps to the sixth, the next step right returns to the
  // first, and the last reaches #40.
  const steps = [
    ['ArrowLeft', /#7, 6 av 6$/],
    ['ArrowRight', /#12, 1 av 6$/],
    ['ArrowRight', /#40, 2 av 6$/],
  ] as const;
  for (const [key, told] of steps) {
    await page.keyboard.press(key);
    await expect(deck).toHaveAttribute('aria-valuetext', told);
  }
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(lo.largeCard).toContainText('#40');
  await expect(lo.largeCard).toHaveAccessibleName(/#40 HOF-märke ESC-märke Specialmärke$/);
  await page.keyboard.press('Escape');
  await expect(lo.topCard).toBeFocused();
  await page.keyboard.press('Enter');
  await tabTo(lo.button('Ge bort'));
  await page.keyboard.press('Enter');
  await expect(lo.largeCard).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(lo.topCard).toBeFocused();
  // One step back and one forward must end on the same card, which shows that the card has its
  // proper place in the tab order.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Tab');
  await expect(lo.topCard).toBeFocused();
});

test('paths lead into an album, and its pictures are kept', async ({
  lo,
  person,
  control,
  page,
}) => {
  // Runs in the page and gives null when no file is kept under the name. Otherwise it decodes the
  // picture, so a damaged file makes the test fail, and returns text such as 'image/jpeg 480 x
  // 525'.
  const kept = (path: string) =>
    page.evaluate(async (name) => {
      const address = await window.app.device.files.address(name);
      if (!address) return null;
      const file = await (await fetch(address)).blob();
      const { width, height } = await createImageBitmap(file);
      return `${file.type} ${width} x ${height}`;
    }, path);
  // Matches the picture whether it is shown from the kept file (blob:) or from its address on the
  // network (_big).
  const artist = lo.largeCard.locator('img[src^="blob:"], img[src*="_big"]');

  await lo.orders({ info: { 801: { images: { big: { sfv: 'wrong' } } } } });
  await lo.opens('/rezeduzi/7/card/701/12');
  await expect(artist).toHaveAttribute('src', /^blob:/, SLOW);
  expect(await kept('cards/V_701_big-1.jpg')).toBe('image/jpeg 480 x 525');
  await lo.goesBack();
  await lo.isAt('/rezeduzi/7/grid');
  await lo.goesTo('/rezeduzi/7/card/705/0');
  await lo.isAt('/rezeduzi/7/grid');
  await lo.goesTo('/rezeduzi/8/card/801/0');
  // With the wrong sfv, the picture of 801 is still shown from its network address, but it must
  // not be kept.
  await expect(artist).toHaveAttribute('src', /801_big/, SLOW);
  expect(await kept('cards/V_801_big-1.jpg')).toBeNull();

  await person.restarts();
  await lo.opens('/rezeduzi/7/grid/701/40');
  await expect(lo.topCard).toContainText('#40');
  // Lo has no copy with number 99, so the stack opens at #12, the first copy of the same card.
  await lo.goesTo('/rezeduzi/7/grid/701/99');
  await expect(lo.topCard).toContainText('#12');
  await expect(lo.topCard.locator('img[src^="blob:"]')).toBeVisible();
  // Two requests in the whole test, one for the large picture and one for the album's, although
  // both were needed again after the restart.
  expect(await control.log(0, /701_big|album7-/)).toHaveLength(2);
  expect(await kept('albums/album7-1.jpg')).toBeTruthy();

  // An album without a view, an unknown album and a word in place of a number all lead out of the
  // album. Each round first enters album 7, so that the back button has something to disappear
  // from.
  for (const path of ['7', '99/grid', 'x/grid']) {
    await lo.goesTo('/rezeduzi/7/stack');
    await expect(lo.cell(701)).toBeVisible();
    await lo.goesTo(`/rezeduzi/${path}`);
    await expect(lo.button('Gå tillbaka')).toBeHidden();
    await expect(lo.button('BIDRAG')).toBeVisible();
  }
});

test.describe('the deck that a link opens', () => {
  // The lower limit for the small phone comes from 499 - 15 = 484.
  for (const [device, query, size, top, bottom] of [
    // The top card must end above the last number. On the small phone, the middle of the bar begins
    // at 499, and the cards below the top one stand out by 15.
    ['a small phone', '', { width: 320, height: 568 }, 230, 484],
    ['a tablet', '&tablet', { width: 820, height: 1180 }, 390, 1030],
  ] as const)
    test.describe(device, () => {
      // The viewport applies to the whole group, which is why each device has a describe of its
      // own.
      test.use({ viewport: size });
      test('stands between the heading and the bar', async ({ lo, open }) => {
        await isReady(await open(`/?waits=0${query}`));
        await lo.opens('/rezeduzi/7/grid/701/12');
        await expect(lo.topCard).toBeVisible(SLOW);
        // The deck rises a little as it opens.
        const ends = async () => {
          const { y, height } = await boxOf(lo.topCard);
          return { isBelowHeading: y > top, isAboveBar: y + height < bottom };
        };
        await expect.poll(ends).toEqual({ isBelowHeading: true, isAboveBar: true });
      });
    });
});

test('collecting wins its trophies', async ({ person, control, page }) => {
  // The collector is made by hand, because the lo fixture gives the user all trophies beforehand
  // and nothing would be left to win.
  const lo = new Collector(person);
  // These are 18 + 10 = 28 new cards. With the 22 that lo already has they make exactly 50, and
  // 511 to 528 complete album 5, where 501 to 510 were owned.
  const ids = [...range(511, 528), ...range(601, 610)];
  await lo.orders({ rows: [...ids.map((id) => ({ i: String(id), u: 1 })), { i: '702', u: 200 }] });
  await lo.signsIn('lo');
  await person.settles();
  const trophies = { '50_cards': 65, '200_samecard': 69, complete_cardseries: 70, streak_card: 72 };
  const wins = (event: keyof typeof trophies) =>
    expect.poll(() => unlocks(control), SLOW).toContain(trophies[event]);

  await lo.opens();
  await expect(page.getByTestId('hearts').first()).toBeAttached(SLOW);
  await wins('50_cards');
  await wins('complete_cardseries');
  await lo.opensAlbum(7);
  await wins('200_samecard');
  await lo.fetches();
  await wins('streak_card');
});
