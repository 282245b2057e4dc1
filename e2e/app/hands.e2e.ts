import type { Locator, Page } from '@playwright/test';

import { expect } from '../support/app';
import { seesFirst, tabTo } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { goTo, isAt } from '../support/way';
import { test } from '../signin/signInSteps';

const hasFocusWithin = (layer: Locator) =>
  layer.evaluate((element) => element.contains(document.activeElement));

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
    const column = { x: 512.5, y: 0, width: 415, height: 900 };
    await start();
    await page.getByRole('button', { name: /^MER/ }).click();
    expect(await room()).toEqual(column);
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
});

test('an aid presses what a finger has never touched', async ({ start }) => {
  const page = await start();
  await isAt(page, '/feed/init');
  await goTo(page, '/faq');
  const question = page.getByRole('button', { name: 'Hur röstar jag?' });
  await seesFirst(question);
  await question.dispatchEvent('click', { detail: 1 });
  await expect(question).toHaveAttribute('aria-expanded', 'true');
});
