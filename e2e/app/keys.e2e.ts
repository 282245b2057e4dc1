/*
 * Goes through the app by keyboard and checks two things after each step: which element has the
 * focus, and what a screen reader would be told. The tests press keys for real, and mostly wait
 * for the app to reach a page before the next key, since a key goes to whatever has the focus at
 * that moment. They cover links, menus, the live TV, controls that vanish when pressed, scrolling
 * and tabs.
 */
import type { Locator } from '@playwright/test';

import { expect, test } from '../support/app';
import { saidLast } from '../support/eyes';
import { button, goBack, tabTo } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { goTo, isAt } from '../support/way';

test('the first stop leads to the menu, and each page tells its name', async ({ start }) => {
  const page = await start();
  const { keyboard } = page;
  // Once the page has told its name it is there, and the first Tab starts from it.
  await expect.poll(() => saidLast(page)).toBe('Kvintoflödet');
  await keyboard.press('Tab');
  const toMenu = page.getByRole('main').getByRole('link', { name: 'Till menyn' });
  await expect(toMenu).toBeFocused();
  // The link can be seen only while it has the focus: its opacity is 1 here, and 0 when Enter has
  // moved the focus to the menu.
  await expect(toMenu).toHaveCSS('opacity', '1');
  await isAccessible(page);
  await keyboard.press('Enter');
  await expect(button(page.getByRole('navigation'), 'BIDRAG')).toBeFocused();
  await expect(toMenu).toHaveCSS('opacity', '0');
  await keyboard.press('Enter');
  await expect.poll(() => saidLast(page)).toBe('Denna vecka - Deltävling 3');
  await expect(button(page, 'BIDRAG')).toBeFocused();
});

/**
 * The paths are patterns, since the exact end may vary: the last one accepts whichever album has
 * an id that begins with a digit.
 */
const LINKS: [from: string, link: RegExp, to: RegExp, name: RegExp][] = [
  ['/gamestate', /Liv Stjärnholm/, /^\/artistinfo\/301/, /^Liv Stjärnholm/],
  ['/prediction/start', /Deltävling 3/, /^\/prediction\/3/, /^Deltävling 3/],
  ['/rezeduzi', /Årets artister/, /^\/rezeduzi\/\d/, /^I år$/],
];

test('Enter opens an artist, a competition and an album, once however long it is held', async ({
  start,
  control,
}) => {
  await control.post('state', { c: { p: [3, 4], pr: 2 } });
  const page = await start();
  const { keyboard } = page;
  await isAt(page, '/feed/init');
  for (const [from, name, to, title] of LINKS) {
    await goTo(page, from);
    await page.getByRole('link', { name }).first().focus();
    // Without an up in between, Playwright marks the second and third down as repeats, just as a
    // held key gives them.
    for (let repeats = 0; repeats < 3; repeats++) await keyboard.down('Enter');
    // Three downs have left the page where it was. It changes after the release, so holding the
    // key longer can't open more.
    await isAt(page, from);
    await keyboard.up('Enter');
    await expect.poll(() => page.evaluate(() => window.app.path())).toMatch(to);
    await expect.poll(() => saidLast(page)).toMatch(title);
    // The link has gone, so the page has the focus. A second press opens nothing.
    await expect(page.getByRole('main')).toBeFocused();
    await keyboard.press('Enter');
    // From the page itself, Tab goes to its first stop, as it does on a page that has just been
    // started.
    await keyboard.press('Tab');
    await expect(page.getByRole('link', { name: 'Till menyn' })).toBeFocused();
  }
});

test('Escape leads back to what has opened a menu, the list of languages or the live TV', async ({
  open,
  start,
  page,
}) => {
  const { keyboard } = page;
  // Goes by keys into the content as well, so that Escape is pressed from inside and the focus has
  // a way to come back.
  const opens = async (opener: Locator, content: Locator) => {
    await tabTo(opener);
    await keyboard.press('Enter');
    await tabTo(content);
  };
  const closes = async (opener: Locator, content: Locator) => {
    await keyboard.press('Escape');
    await expect(content).toBeHidden();
    await expect(opener).toBeFocused();
  };
  await open();
  const english = page.getByRole('radio', { name: 'English' });
  await opens(button(page, 'Språk'), english);
  await closes(button(page, 'Språk'), english);
  await start();
  const [more, faq] = [button(page, 'MER'), button(page, 'FAQ')];
  // This menu is still open when MER is opened next. Closing MER must give the focus to MER all
  // the same.
  await opens(button(page, 'GRUPPER'), button(page, 'Skapa grupp'));
  await opens(more, faq);
  await closes(more, faq);
  // One menu then closes the other, and the focus stays on the button that was pressed.
  for (const opener of [button(page, 'GRUPPER'), more]) {
    await tabTo(opener);
    await keyboard.press('Enter');
    await expect(opener).toHaveAttribute('aria-expanded', 'true');
    await expect(opener).toBeFocused();
  }
  // Leaves no menu open, because the next step expects Enter on MER to open one.
  await keyboard.press('Escape');

  // The live TV closes the menu from which it was opened.
  await opens(more, button(page, 'kvinto-tv'));
  await keyboard.press('Enter');
  const tv = page.getByRole('dialog');
  await expect(tv).toBeVisible();
  // The focus goes to MER, not to the button that opened the TV, as that one has vanished with its
  // menu.
  await closes(more, tv);
});

test('a pressed control that goes away leaves the focus beside it, in every browser', async ({
  page,
  start,
  control,
}) => {
  // Only Chrome tells when the element with the focus is removed.
  await page.addInitScript(() =>
    window.addEventListener('focusout', (event) => event.stopImmediatePropagation(), true),
  );
  await control.post('user', { userId: 'lo', requests: ['tuva', 'ines'] });
  // An init script runs in pages that load after it was added, so the app mustn't start earlier
  // than this.
  await start();
  await isAt(page, '/feed/init');
  await goTo(page, '/account/Friends');
  // A locator is looked up anew at each use, so this means whatever has the focus in the list at
  // that time. It finds nothing if the focus has fallen back to the body.
  const place = page.getByTestId('friends').locator(':focus');
  await button(page, 'Godkänn tuvatjo').click();
  await expect(button(page, 'Visa tuvatjo')).toBeVisible();
  await expect(place).toBeAttached();
  await button(page, 'Neka InesG').focus();
  await page.keyboard.press('Enter');
  await expect(button(page, 'Neka InesG')).toBeHidden();
  await expect(place).toBeAttached();
});

test('keys scroll what was clicked, and Tab goes on from there, also after a choice in a menu', async ({
  start,
}) => {
  const page = await start();
  const { keyboard } = page;
  await isAt(page, '/feed/init');
  await button(page, 'MER').click();
  await button(page, 'FAQ').click();
  await isAt(page, '/faq');
  await goBack(page);
  await isAt(page, '/feed/init');
  // Plain text takes no focus of its own, yet the click has to decide which list the keys scroll.
  await page.getByTestId('post-welcome').getByText('God kväll').click();
  const list = page.getByTestId('posts').locator('> div').first();
  const top = () => list.evaluate(({ scrollTop }) => scrollTop);
  // The start is measured anew for each key, so the second can't pass by what the first has
  // scrolled.
  for (const key of ['PageDown', 'Space']) {
    const before = await top();
    await keyboard.press(key);
    await expect.poll(top).toBeGreaterThan(before + 300);
  }
  // Lands in a post, near the click, and not at the first stop of the page.
  await keyboard.press('Tab');
  await expect(page.getByRole('article').locator(':focus')).toBeAttached();
});

test('the space bar chooses a tab, and a dialog silences no text', async ({ start }) => {
  const page = await start();
  await isAt(page, '/feed/init');
  await goTo(page, '/artistinfo/301/3');
  const tab = page.getByRole('tab', { selected: false }).first();
  // Read before the press, because the locator means the first tab that isn't selected. Once this
  // one is chosen, it would point to another.
  const name = (await tab.textContent())!;
  await tabTo(tab);
  await page.keyboard.press('Space');
  await expect(page.getByRole('tab', { name })).toHaveAttribute('aria-selected', 'true');

  await page.evaluate(() => {
    const prompt = { mess: 'Hej', type: 'normal', closeable: true };
    window.app.store.dispatch({ type: 'showPrompt', data: prompt });
  });
  await expect(page.getByRole('alertdialog')).toBeVisible();
  const heard = await page.evaluate(() => {
    for (const text of ['Fel', 'Fem hjärtan']) window.app.device.screenReader.say(text);
    // A screen reader skips what is inert, so the region may neither be inert nor lie in something
    // that is. If none is left, the result is null, and reading its children fails the test.
    const region = document.querySelector('[aria-live]:not([inert], [inert] *)');
    return [...region!.children].slice(-2).map(({ textContent }) => textContent);
  });
  expect(heard).toEqual(['Fel', 'Fem hjärtan']);
});
