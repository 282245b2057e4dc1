/*
 * Tests for fetching new cards: the overlay that shows them one by one, the countdown to the next
 * fetch, and answers that fail, get lost or come late. An album is opened, the service is told
 * what to draw or how to fail, and the fetch button is pressed. After that, passes goes through
 * the overlay in the expected order, and the totals show whether cards were counted once and for
 * the right user.
 */
import { range } from '../../src/core/values/numbers';
import { swipeToNext, tap } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { Collector, expect, test } from './collector';

test.slow();

/**
 * Writes cards the way the service draws them, with both ends included: copies(513, 515) gives
 * '513:0', '514:0' and '515:0'.
 */
const copies = (from: number, to: number) => range(from, to).map((id) => `${id}:0`);

test('a first fetch: two new cards, a double, and a countdown that outlives a reload', async ({
  lo,
  person,
  page,
}) => {
  await page.getByRole('button', { name: /^MER/ }).click();
  await page.getByRole('button', { name: /samlarkort/ }).click();
  await expect(lo.text('Du har samlat 22 av 63 kort totalt')).toBeVisible({ timeout: 30_000 });
  await page.getByRole('link', { name: 'Årets artister', exact: true }).click();
  await lo.sees('Du har samlat 10 av 28 kort');
  await expect(lo.stars(2)).toBeVisible();

  await lo.fetches();
  await expect(lo.stepButton).toBeVisible();
  await isAccessible(page);
  await lo.passes('Nytt kort!', '11. OTILIA SJÖGLANS');
  await lo.passes('Nytt kort!', '12. DJ HAVREGRYN');
  await lo.sees('Nya dubletter!');
  // The one double gets a single card here, while several are shown as tiles in a later test.
  await expect(lo.overlay.getByTestId('card-front')).toHaveCount(1);
  await lo.passes('Nya dubletter!');
  // The two new cards raise 10 to 12. The double adds a copy but no new card.
  await lo.sees('Du har samlat 12 av 28 kort');
  await expect(lo.stars(3)).toBeVisible();
  expect((await person.calls(/cards.get/)).map(({ body }) => body)).toEqual([{ album: 5 }]);
  const timer = page.getByRole('timer');
  await expect(timer).toHaveText(/^00:02:\d\d$/);
  // The text is read once, and the check then repeats until the timer shows something else, which
  // proves that it is running.
  await expect(timer).not.toHaveText((await timer.textContent())!);

  await lo.goesTo('/account');
  await expect.poll(() => person.state('life.viewingUserProfile.cards')).toBe(24);

  // From now on the device's clock is ten minutes fast.
  await page.clock.install({ time: Date.now() + 600_000 });
  await person.restarts();
  // The app has to notice the difference between the clocks first. The limit is below the 600000
  // that was set, which leaves room for delays.
  await expect.poll(() => person.state('app.tsDiff')).toBeGreaterThan(500_000);
  await lo.opensAlbum(5);
  await expect(timer).toHaveText(/^00:0[12]:\d\d$/);
  // Three minutes on the device take the countdown past its end, so the button returns.
  await page.clock.fastForward(180_000);
  // By the service's clock it is still too early.
  await lo.fetches();
  // The request does go out, but the service refuses it, so no cards may open.
  await expect.poll(() => person.callNames(/cards.get/)).toHaveLength(1);
  await expect(lo.overlay).toBeHidden();
});

test('a bonus card comes first, piles wait behind, and doubles have pages', async ({
  lo,
  page,
}) => {
  await lo.opensAlbum(7);
  await expect(lo.stars(6)).toBeVisible();
  await lo.fetches();
  await expect(lo.largeCard).toContainText('#1');
  await lo.passes('Ditt bonuskort!', '12. STELLA');
  await lo.passes('Nytt kort!', '5. MILLA');
  await lo.passes('Nytt kort!', '6. RICO');
  await lo.passes('Nya dubletter!');
  await expect(lo.stars(7)).toBeVisible();

  // Three new cards and ten doubles, to fill both the pile and the pages.
  await lo.orders({ draw: { cards: [...copies(513, 515), ...copies(501, 510)] } });
  await lo.opensAlbum(5);
  await lo.fetches();
  const waiting = page.getByTestId('waiting-card');
  // While 513 is on show, the cards behind it stand in the page from the back of the pile
  // forwards, so 15 comes before 14.
  await expect(waiting).toHaveText([/15\./, /14\./]);
  await lo.largeCard.dblclick();
  await expect(lo.largeCard).toHaveAccessibleName(/Text och musik/);
  // The second click comes 100 ms after the first and must not skip a card: 14 has to be next.
  await lo.stepButton.dblclick({ delay: 100 });
  await lo.passes('Nytt kort!', '14. SIGNE');
  await expect(lo.largeCard).toContainText('15. LIV');
  await expect(waiting).toHaveCount(0);
  await lo.passes('Nytt kort!');

  const tiles = page.getByTestId('tiles').getByTestId('card-front');
  await expect(tiles).toHaveCount(10);
  expect((await tiles.first().boundingBox())?.width).toBe(95);
  await expect(page.getByTestId('copies')).toHaveCount(0);
  await isAccessible(page);
  // The last dot must be lit after the first swipe already, so the second one tries to go beyond
  // the last page and has to stay there.
  for (let swipes = 0; swipes < 2; swipes++) {
    await swipeToNext(page.getByTestId('tiles'));
    await expect(page.getByTestId('dot').last()).toHaveCSS('background-color', 'rgb(172, 71, 232)');
    await expect(tiles.last()).toBeInViewport({ ratio: 1 });
  }
  await tap(lo.stepButton);
  await lo.sees('Du har samlat 13 av 28 kort');
});

test('a fetch that fails gives the button back, and one that warns its cards', async ({
  lo,
  control,
  page,
}) => {
  const fail = (order: object) => control.post('fail', { path: '/cards/get', ...order });
  const prompt = page.getByRole('alertdialog');
  // The clock is replaced before the app opens the album, so that the long wait below can be
  // skipped.
  await page.clock.install();
  await lo.opensAlbum(5);

  await fail({ status: 200, body: { errors: [{ type: 'TIMED_OUT' }] } });
  await lo.fetches();
  await expect(prompt).toContainText('Nu är det många som samtidigt vill ha ett nytt kort.');
  await lo.button('OK').click();
  // The first two failures must give the button back, or the next round couldn't press it. The
  // third answer is delayed by 300 seconds, so that fetch is still running when the loop ends.
  for (const order of [{ status: 500 }, { status: 200, body: { data: 7 } }, { delayMs: 300_000 }]) {
    await fail(order);
    await lo.fetches();
  }
  await expect(lo.busy).toBeVisible();
  // After 30 seconds the app gives up waiting, long before the answer would come.
  await page.clock.fastForward(30_000);
  await expect(lo.button('Hämta kort')).toBeVisible();
  await expect(prompt).toBeHidden();
  await lo.sees('Du har samlat 10 av 28 kort');

  await lo.orders({ draw: { cards: ['999:0'], warning: true } });
  await control.post('expire');
  await lo.fetches();
  await expect(prompt).toContainText(/hämtat kort väldigt ofta.*SW/s);
  await lo.button('OK').click();
  await lo.passes('Nytt kort!');
  await expect(lo.overlay).toBeHidden();
  expect(await lo.person.state('rezeduzi3.collected.lo.999.total')).toBe(1);
  expect(await control.log(0, /cardfiles.albums/)).toHaveLength(2);
});

test('cards whose answer is lost are shown at the next try', async ({ lo, control, page }) => {
  await lo.opensAlbum(5);
  // The service draws the cards and counts them, but its answer never arrives.
  await control.post('fail', { path: '/cards/get', drop: 'after' });
  await lo.fetches();
  // The numbers already count the new cards, though the viewer hasn't seen them yet.
  await lo.opensAlbum(5);
  await lo.sees('Du har samlat 12 av 28 kort');
  await lo.fetches();
  // The next fetch shows the cards that were drawn the first time.
  await lo.passes('Nytt kort!', '11. OTILIA SJÖGLANS');
  await lo.passes('Nytt kort!', '12. DJ HAVREGRYN');
  await lo.passes('Nya dubletter!');
  await expect(page.getByRole('timer')).toBeVisible();
  await expect(lo.stars(3)).toBeVisible();
  // A count of 1 shows that the repeated fetch didn't add the card again.
  await expect(lo.cell(511).getByTestId('unnumbered')).toHaveText('1');
});

test('a late answer waits for the cards to open, and never reaches the next viewer', async ({
  lo,
  person,
  page,
}) => {
  // Holds the answer back before fetching, and returns the function that lets it go. Seeing the
  // loading bar proves that the fetch is under way.
  async function fetchesSlowly() {
    const letGo = await holdsAnswer(page, '**/cards/get');
    await lo.fetches();
    await expect(lo.busy).toBeVisible();
    return letGo;
  }
  const timers = () => person.state('rezeduzi3.cardTimer.lo');

  await lo.opensAlbum(6);
  const first = await fetchesSlowly();
  await lo.goesTo('/gamestate');
  first();
  // The stored timer shows that the answer has been handled. Checked earlier, the hidden overlay
  // would prove nothing.
  await expect.poll(timers).toHaveProperty('6');
  await expect(lo.overlay).toBeHidden();
  await lo.opens();
  await lo.sees('Nytt kort!');
  await person.restarts();
  await lo.opensAlbum(5);
  // The cards were shown before the restart and must not open a second time.
  await expect(lo.overlay).toBeHidden();

  const second = await fetchesSlowly();
  await person.signsOut();
  await lo.signsIn('vera');
  await lo.opens();
  await lo.sees('Du har samlat 15 av 63 kort totalt');
  second();
  // Vera is signed in by now, but the late answer must still be stored under lo, who asked for it.
  await expect.poll(timers).toHaveProperty('5');
  await page.getByRole('link', { name: 'Årets artister', exact: true }).click();
  await lo.sees('Du har samlat 0 av 28 kort');
  await expect(lo.stars(0)).toBeVisible();
  await expect(lo.button('Hämta kort')).toBeVisible();
  await expect(lo.overlay).toBeHidden();

  await person.signsOut();
  await lo.signsIn('lo');
  await lo.opensAlbum(5);
  // The cards drawn while lo was signing out are counted for lo, 10 + 2.
  await lo.sees('Du har samlat 12 av 28 kort');
  await expect(page.getByRole('timer')).toBeVisible();
});

test('a child is sent to a guardian instead', async ({ person, page }) => {
  await new Collector(person).signsIn('milo');
  await page.getByRole('button', { name: /^MER/ }).click();
  await page.getByRole('button', { name: /samlarkort/ }).click();
  await expect(page.getByText(/vårdnadshavare|förälder/i).first()).toBeVisible();
  // The message has appeared by now, so an empty list means that the card screens were stopped
  // before they asked for anything.
  expect(await person.callNames(/ \/card(?!s.checktrade)/)).toEqual([]);
});
