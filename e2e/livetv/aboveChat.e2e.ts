/*
 * Browser tests for the small live player above a chat. It has to fold and unfold, hand its
 * picture to the whole-screen overlay and take it back, recover from a lost connection, and leave
 * room for the keyboard. `watches` gives the viewer `lo`, who receives programmes, moves between
 * pages and checks that the film is seen. Several steps must not interrupt the film, so `playsOn`
 * is called again after them.
 */
import type { Locator } from '@playwright/test';

import { typeInto } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { show } from '../support/phone';
import { rests } from '../support/time';
import { expect, live, test } from './viewer';

test('the small player folds, makes way for the whole screen, and comes back', async ({
  watches,
  page,
}) => {
  const lo = await watches();
  const message = page.getByRole('textbox');
  await lo.push(live);
  await lo.goesTo('/groups/soffan/isChat');
  await lo.sees();
  // The picture is as wide as the window and has a ratio of 16 to 9: 430 × 9 / 16 is 241.9,
  // rounded to 242.
  await lo.hasSize(430, 242);
  const playsOn = await lo.marksFilm();
  await typeInto(message, 'Heja');
  expect(await lo.person.state('lrChat.activeLR')).toBeNull();
  await isAccessible(page);
  // A glance at an iPhone's notifications.
  await show(page, 'inactive');
  await playsOn();
  await show(page, 'active');

  // The first press only brings up the controls, and the film plays on. It takes another press to
  // fold the player.
  await lo.button('Dölj tv').click();
  await expect(page.getByTestId('tv-controls')).toHaveCSS('opacity', '1');
  await playsOn();
  // The controls may have faded before the second press, so the attempt is repeated. Its short
  // timeouts let a new one begin soon.
  await expect(async () => {
    await lo.button('Dölj tv').click({ timeout: 2000 });
    await expect(lo.button('Visa tv')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(page.locator('video')).toHaveCount(0);
  await expect(message).toHaveValue('Heja');
  // Counted just before unfolding, so that the check below allows exactly one new request for the
  // schedule.
  const asked = await lo.schedulesAsked();
  await lo.button('Visa tv').click();
  await expect(lo.bumper).toBeVisible();
  expect(await lo.schedulesAsked()).toBe(asked + 1);

  await lo.person.dispatch('openChatOverlay', true);
  await expect(lo.overlay.getByTestId('bumper')).toBeVisible();
  // The overlay takes the picture over: there must be one at any time, never a second behind it.
  await expect(lo.picture).toHaveCount(1);
  await lo.button('Stäng tv').click();
  await expect(lo.picture).toHaveCount(1);
  await lo.sees();

  await lo.goesTo('/groups/soffan/isChat');
  await expect(lo.bumper).toBeVisible();
  await lo.sees();
  await expect(page.locator('video')).toHaveCount(1);

  // With the setting off, the strip shows just the name of the group, and `\W*` lets symbols stand
  // before it. The player stays folded in another chat too, until someone unfolds it.
  await lo.person.does('updateProfile', { chatVideoVisible: false });
  await expect(page.getByTestId('chat-strip')).toHaveText(/^\W*Soffgruppen$/);
  await lo.goesTo('/groups/koren/isChat');
  await expect(page.getByTestId('chat-strip')).toContainText('Watchparty:');
  await expect(lo.picture).toHaveCount(0);
  await lo.button('Visa tv').click();
  await lo.sees();
});

test('a programme that begins without a connection plays when it returns', async ({
  watches,
  page,
  context,
}) => {
  const lo = await watches();
  await lo.push(live);
  await lo.goesTo('/groups/soffan/isChat');
  await lo.sees();

  await page.route('**/video/tvfilm', (route) => route.abort('internetdisconnected'));
  let failures = 0;
  // `Number` turns the comparison into 1 or 0, so only failed requests for this film are counted.
  page.on('requestfailed', (request) => (failures += Number(request.url().endsWith('/tvfilm'))));
  await lo.push({ ...live, title: 'Efterfesten', from: 0 });
  // One failure for the video's details, and one for its stream.
  await expect.poll(() => failures).toBe(2);
  // The connection goes only after both failures, so the film has surely failed to load by then.
  await context.setOffline(true);
  await expect.poll(() => page.evaluate(() => navigator.onLine)).toBe(false);
  await expect(lo.film).toHaveJSProperty('paused', true);

  // The block is lifted before the connection returns. In the other order, a new attempt made at
  // once would fail again.
  await page.unrouteAll();
  await context.setOffline(false);
  await lo.sees();
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('the keyboard moves the picture out of sight, and it plays on', async ({
    watches,
    page,
  }) => {
    const lo = await watches();
    await lo.goesTo('/groups/soffan/isChat');
    await lo.sees();
    const playsOn = await lo.marksFilm();
    await page.getByRole('textbox').click();
    await lo.keyboard(250);
    await expect(lo.picture).not.toBeInViewport();
    await playsOn();
    await lo.keyboard(0);
    await expect(lo.picture).toBeInViewport();
    await playsOn();
  });
});

// No browser here has a keyboard on the screen. But in an enlarged page, the visible part moves in
// the same way.
test('the browser moves neither the chat nor the live TV away from the open keyboard', async ({
  watches,
  page,
  context,
}) => {
  const lo = await watches();
  const screen = await context.newCDPSession(page);
  // At twice the size, only part of the page is visible, so that part can move and `offsetTop` can
  // rise above 0.
  await screen.send('Emulation.setPageScaleFactor', { pageScaleFactor: 2 });
  const top = () => page.evaluate(() => Math.round(visualViewport!.offsetTop));
  /** Moves what is visible from the top down to a field, as a browser does. */
  async function movesTo(field: Locator) {
    // Each measurement starts from the top. The longer rest at the end gives the app time to undo
    // the movement.
    await page.evaluate(() => document.documentElement.scrollIntoView());
    await expect.poll(top).toBe(0);
    await rests(page, 100);
    await field.evaluate((element) => element.scrollIntoView());
    await rests(page, 500);
  }
  const message = page.getByRole('textbox', { name: 'Skriv meddelande' });
  await lo.goesTo('/groups/soffan/isChat');
  await expect(message).toBeVisible();
  await lo.keyboard(250);
  await movesTo(message);
  expect(await top()).toBeGreaterThan(0);

  // From now on, the app believes that nobody has enlarged the page.
  await page.evaluate(() => Object.defineProperty(visualViewport, 'scale', { value: 1 }));
  // With the keyboard open, the app has to bring the view back to 0. Once it is closed, the
  // movement may stay.
  await movesTo(message);
  expect(await top()).toBe(0);
  await lo.keyboard(0);
  await movesTo(message);
  expect(await top()).toBeGreaterThan(0);

  // The same rule is checked for the field in the overlay, which opens over another page than the
  // chat.
  await lo.goesTo('/feed/init');
  await lo.push(live);
  await lo.person.dispatch('openChatOverlay', true);
  await expect(lo.field).toBeVisible({ timeout: 30_000 });
  await lo.keyboard(250);
  await movesTo(lo.field);
  expect(await top()).toBe(0);
});
