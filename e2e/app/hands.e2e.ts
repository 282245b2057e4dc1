/*
 * Tries the app with the hands of different people: by keyboard in a sheet and a prompt, by mouse
 * and wheel in a wide or low window, and by a bare click such as an aid sends. The tests with
 * layers check where the focus is while one is open and after it has closed. Those with the mouse
 * compare boxes and positions in pixels, so they depend on the window size that is set for them.
 */
import type { Locator, Page } from '@playwright/test';

import { expect } from '../support/app';
import { seesFirst, tabTo } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { rests } from '../support/time';
import { goTo, isAt, pathOf } from '../support/way';
import { test } from '../signin/signInSteps';

/**
 * An element contains itself, so a dialog that has the focus on its own frame counts as well.
 */
const hasFocusWithin = (layer: Locator) =>
  layer.evaluate((element) => element.contains(document.activeElement));

/**
 * Waits for the focus to arrive, and from then on allows no delay: after each of eight steps
 * forward and eight back it must be inside at once. In a layer with fewer than eight stops, this
 * goes round past the last one and back past the first.
 */
async function keepsTheKeys(page: Page, layer: Locator) {
  await expect.poll(() => hasFocusWithin(layer)).toBe(true);
  for (const key of [...Array(8).fill('Tab'), ...Array(8).fill('Shift+Tab')]) {
    await page.keyboard.press(key);
    expect(await hasFocusWithin(layer)).toBe(true);
  }
}

test('a sheet and a prompt above it keep the keys, and give the focus back', async ({
  viewer,
  person,
  page,
}) => {
  const opener = viewer.button('Logga in');
  await tabTo(opener);
  await isAccessible(page);
  await page.keyboard.press('Enter');
  const sheet = page.getByRole('dialog', { name: 'Brakko Konto' });
  await keepsTheKeys(page, sheet);
  // Focus that is set by code, and not by a key, must be refused too while the sheet is open.
  await opener.focus();
  await expect(opener).not.toBeFocused();
  await isAccessible(page);

  await viewer.press('Fortsätt med e-postadress');
  await viewer.fills('E-POSTADRESS', 'lo@');
  const prompt = page.getByRole('alertdialog', { name: 'Hallå där' });
  await person.dispatch('showPrompt', { mess: 'Hallå där', type: 'normal', closeable: true });
  await keepsTheKeys(page, prompt);
  await isAccessible(page);
  await page.keyboard.press('Escape');
  await expect(prompt).toBeHidden();
  await expect(page.getByRole('textbox')).toBeFocused();

  // Escape neither closes this prompt nor reaches the sheet below it: once hidePrompt has taken
  // the prompt away, the text field of the sheet has the focus again.
  await person.dispatch('showPrompt', { mess: 'Vänta', type: 'normal', closeable: false });
  await keepsTheKeys(page, page.getByRole('alertdialog'));
  await page.keyboard.press('Escape');
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await person.dispatch('hidePrompt');
  await expect(page.getByRole('textbox')).toBeFocused();

  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await expect(opener).toBeFocused();
});

test.describe("in a laptop's window", () => {
  test.use({ viewport: { width: 1440, height: 900 } });

  test('the app stands in a column, unless it lies down or plays a tablet', async ({
    open,
    start,
    page,
  }) => {
    const room = () => page.locator('#root').boundingBox();
    const whole = { x: 0, y: 0, width: 1440, height: 900 };
    // The column stands in the middle: (1440 - 415) / 2 = 512.5.
    const column = { x: 512.5, y: 0, width: 415, height: 900 };
    await start();
    await page.getByRole('button', { name: /^MER/ }).click();
    expect(await room()).toEqual(column);
    // The root could have the right size while its content is laid out for the whole window, so a
    // tile inside is measured too.
    const tile = await page.getByRole('button', { name: /samlarkort/i }).boundingBox();
    expect(tile?.x).toBeGreaterThanOrEqual(column.x);
    expect(tile?.width).toBeLessThan(column.width);

    await page.evaluate(() => window.app.device.orientation.lock('landscape'));
    expect(await room()).toEqual(whole);
    await page.evaluate(() => window.app.device.orientation.lock('portrait'));
    expect(await room()).toEqual(column);
    await open('/?waits=0&tablet');
    expect(await room()).toEqual(whole);
  });

  test('a mouse drags a row of artists, and presses none by that', async ({ start, page }) => {
    await start();
    await isAt(page, '/feed/init');
    await goTo(page, '/gamestate');
    const artists = page
      .getByRole('region', { name: 'Deltävling 3', exact: true })
      .getByRole('link');
    const [first, last] = [artists.first(), artists.last()];
    await seesFirst(first);
    const { x, y } = (await first.boundingBox())!;
    // Takes an absolute x. The press is at x + 100, so x - 450 pulls 550 pixels to the left. The
    // five steps let the page see a movement instead of one jump. The button stays down until the
    // caller lets go.
    const drag = async (to: number) => {
      await page.mouse.move(x + 100, y + 50);
      await page.mouse.down();
      await page.mouse.move(to, y + 53, { steps: 5 });
    };
    // Ends far beside the column, and then on the artist that is still under the mouse.
    await drag(x - 450);
    await page.mouse.up();
    await drag(x - 450);
    await page.mouse.up();
    await expect(last).toBeInViewport({ ratio: 1 });
    // From x + 100 to x + 90 is a pull of 10 pixels, which must already count as a drag, though it
    // ends on an artist.
    await drag(x + 90);
    await page.mouse.up();
    expect(await pathOf(page)).toBe('/gamestate');

    // A hand that trembles a little still presses.
    await drag(x + 96);
    // The mouse has moved 4 pixels left and 3 down, which is still a press.
    await page.mouse.up();
    await expect.poll(() => pathOf(page)).toMatch('/artistinfo/');
  });

  test('the wheel works beside the column, but not behind a message', async ({ person, page }) => {
    await person.signsInAs('lo');
    await goTo(page, '/feed/init');
    const news = page.getByRole('heading', { name: 'Kvintoflödet' });
    await expect(news).toBeInViewport();
    // The column begins at 512.5 in this window, so x = 100 lies beside it.
    await page.mouse.move(100, 300);
    await page.mouse.wheel(0, 1000);
    await expect(news).not.toBeInViewport();

    await person.dispatch('showPrompt', { mess: 'Hallå där', type: 'normal', closeable: true });
    await expect(page.getByRole('alertdialog')).toBeVisible();
    await page.mouse.wheel(0, -1000);
    // Gives a scroll that mustn't happen the time to show. A check that something is unchanged
    // would otherwise pass at once.
    await rests(page, 300);
    await page.keyboard.press('Escape');
    await expect(page.getByRole('alertdialog')).toBeHidden();
    await expect(news).not.toBeInViewport();
    // The same turn of the wheel now works, so it was the message that held the page still.
    await page.mouse.wheel(0, -1000);
    await expect(news).toBeInViewport();
  });
});

test('in a low window, the wheel leads to the bar, also over a list', async ({ start, page }) => {
  await page.setViewportSize({ width: 1280, height: 420 });
  await start();
  const bar = page.getByRole('button', { name: /^MER/ });
  await expect(bar).toBeVisible();
  // For Playwright, an element is visible if it has a size and isn't hidden. The bar can thus be
  // visible and lie below the window's edge.
  await expect(bar).not.toBeInViewport();
  await page.mouse.move(640, 200);
  await page.mouse.wheel(0, 400);
  await expect(bar).toBeInViewport({ ratio: 1 });
});

test('an aid presses what a finger has never touched', async ({ start }) => {
  const page = await start();
  await isAt(page, '/feed/init');
  await goTo(page, '/faq');
  const question = page.getByRole('button', { name: 'Hur röstar jag?' });
  await seesFirst(question);
  // Sends a click alone, without the pointer or touch events that come before a finger's. With
  // detail 1 it doesn't look like a click from the keyboard either, which has 0.
  await question.dispatchEvent('click', { detail: 1 });
  await expect(question).toHaveAttribute('aria-expanded', 'true');
});
