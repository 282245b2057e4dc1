/*
 * Follows whole ways through the app with a finger, with keys alone and as a screen reader would
 * meet it. The two ways to a heart begin at the opening clip and end in the control's log, so the
 * vote that was sent decides, not just the heart on the screen. The start field is tested for
 * pictures that wait for scrolling and for a clock that moves on. The last two tests run the
 * accessibility check on screen after screen. Before each test the state is posted with `o` at
 * 301.
 */
import type { Page } from '@playwright/test';

import { test } from '../signin/signInSteps';
import { expect, type Control } from '../support/app';
import { saidLast } from '../support/eyes';
import { button, hold, swipe, tabTo, tap } from '../support/hands';
import { heart, hearts } from '../support/hearts';
import { isAccessible } from '../support/isAccessible';
import { LO, Person } from '../support/person';
import { rests } from '../support/time';
import { goTo } from '../support/way';

/**
 * Takes the newest vote request that was answered with 200, so a refused one doesn't count. While
 * there is none, the result is undefined and a poll goes on.
 */
const counted = async (control: Control) =>
  (await control.log(0, /POST \/vote\/set/)).filter(({ status }) => status === 200).at(-1)?.body
    .votes[0].vote;

/**
 * The keys go to whatever has the focus, so typing before the first code field has it would lose
 * digits.
 */
async function typesCode(page: Page, control: Control) {
  await expect(page.locator('input[inputmode=numeric]').first()).toBeFocused();
  await page.keyboard.type(await new Person(page, control).codeTo(LO));
}

test.beforeEach(({ control }) => control.post('state', { c: { o: 301 } }));

test.describe('with a finger', () => {
  test.use({ hasTouch: true });

  test('from the opening clip to three holds, which are three hearts', async ({
    open,
    control,
  }) => {
    const page = await open('/');
    await tap(button(page, 'Logga in'));
    await tap(button(page, 'Fortsätt med e-postadress'));
    await tap(page.getByRole('textbox'));
    await page.keyboard.type(LO);
    await tap(button(page, 'Fortsätt'));
    await typesCode(page, control);
    await tap(button(page, 'RÖSTA'));
    for (const count of [1, 2, 3]) {
      // A trial click runs Playwright's checks, such as whether the heart is still and uncovered,
      // but presses nothing. So no extra heart is given before the hold.
      await heart(page).click({ trial: true });
      await hold(heart(page), async () => {
        await expect(hearts(page, count)).toBeVisible();
        // Wait until the ring takes hearts again, which doesn't show.
        await rests(page, 1200);
      });
    }
    // The newest request must carry the running total. Three requests with 1 in each would give 1
    // here.
    await expect.poll(() => counted(control)).toBe(3);
  });

  test('the year that the wheel shows is the one that counts, also while it glides', async ({
    viewer,
    page,
  }) => {
    await viewer.registers('ny@kvintora.example', '0701740605');
    const year = async () => Number(await viewer.wheel.getAttribute('aria-valuenow'));
    await viewer.turnsTo(new Date().getFullYear() - 4);
    // Read back what the wheel really shows, as the later checks are relative to it.
    const first = await year();
    await viewer.wheel.hover();
    await page.mouse.wheel(0, 100);
    await expect.poll(year).toBe(first - 1);
    await isAccessible(page);

    await swipe(viewer.wheel, { y: -240 }, 4);
    // Reading the row and pressing the button happen in one go inside the page. With two calls
    // from the test, the gliding wheel could move on between them, and `shown` would no longer be
    // the year at the moment of the press.
    const shown = await viewer.button('Fortsätt').evaluate((press: HTMLElement) => {
      const { x, y, width, height } = document
        .querySelector('[role=slider]')!
        .getBoundingClientRect();
      const row = document.elementFromPoint(x + width / 2, y + height / 2)?.textContent;
      press.click();
      return Number(row);
    });
    // Proves that the swipe has moved the wheel well away: with 2020 at first, 2016 or earlier
    // passes. If no row was found, `shown` is NaN and fails here too.
    expect(shown).toBeLessThan(first - 3);
    await viewer.sees(`Du fyllde i ${shown} som ditt födelseår`);
    await viewer.press('Ja, fortsätt');
    await expect.poll(async () => (await viewer.person.me())?.birthYear).toBe(shown);
  });
});

test('by keyboard alone, from the opening clip to a counted heart', async ({ open, control }) => {
  const page = await open('/');
  const { keyboard } = page;
  const press = async (name: string) => {
    await tabTo(button(page, name));
    await keyboard.press('Enter');
  };
  await press('Logga in');
  await press('Fortsätt med e-postadress');
  await tabTo(page.getByRole('textbox'));
  // The line break at the end presses Enter, which sends the address without the button.
  await keyboard.type(`${LO}\n`);
  await typesCode(page, control);
  // A disabled button can't take the focus, so wait before looking for it with Tab.
  await expect(button(page, 'RÖSTA')).toBeEnabled();
  await press('RÖSTA');
  await tabTo(heart(page));
  // `isVisible` answers at once without waiting, so Enter is pressed again until a heart shows.
  // How many presses that takes varies, which is why the count below need only be above 0.
  while (!(await hearts(page, 1).isVisible())) await keyboard.press('Enter');
  await expect.poll(() => counted(control)).toBeGreaterThan(0);
});

test('after a jump in the start field the cards get their pictures', async ({ person, page }) => {
  await person.signsIn(LO);
  await goTo(page, '/gamestate');
  const last = page.getByRole('region', { name: 'Deltävling 4' });
  await expect(page.getByRole('heading', { name: /Denna vecka/ })).toBeVisible();
  const pictures = last.getByRole('link').first().locator('img[src$=".jpg"]');
  // None may be there before scrolling, or the check after it would prove nothing. The heading is
  // awaited first because a count of 0 also holds on an empty page.
  await expect(pictures).toHaveCount(0);
  await last.scrollIntoViewIfNeeded();
  await expect(pictures.first()).toBeVisible();
});

test('the start field follows the clock into a new week', async ({ person, page }) => {
  await person.signsIn(LO);
  const now = Date.now();
  // Nine days back is more than a week, so it can't fall in the same week as `now`. A fixed time
  // changes what the page reads as the date, but its timers go on running, so the app can notice
  // the jump below by itself.
  await page.clock.setFixedTime(now - 9 * 24 * 60 * 60 * 1000);
  await goTo(page, '/gamestate');
  // Wait for a part of the page first, since `toBeHidden` also passes while nothing is drawn.
  await expect(page.getByRole('region', { name: 'Deltävling 3' })).toBeAttached();
  const week = page.getByRole('heading', { name: /Denna vecka/ });
  await expect(week).toBeHidden();
  await page.clock.setFixedTime(now);
  await expect(week).toBeVisible();
});

test('a screen reader finds its way through the sign-in', async ({ viewer, page }) => {
  await viewer.choosesEmail();
  await isAccessible(page);
  await viewer.givesAddress('ny@kvintora.example');
  await viewer.press('Läs användarvillkoren');
  await isAccessible(page);
  await viewer.press('Tillbaka');
  await viewer.press('Jag godkänner');
  await viewer.sees('Fyll i koden');
  await isAccessible(page);
});

test('and through the season, the voting and the menus, and hears each song', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  // Each path comes with something that shows its screen is drawn. Without that wait, the check
  // could run on the screen before it.
  const screens = {
    '/gamestate': page.getByRole('heading', { name: /Denna vecka/ }),
    '/gamestate/4': page.getByRole('region', { name: 'Final' }).first(),
    '/artistinfo/301/3': page.getByRole('tab').first(),
    '/vote/start': page.getByRole('heading', { name: 'RÖSTA NU' }),
    '/vote': heart(page),
  };
  for (const [path, sign] of Object.entries(screens)) {
    await goTo(page, path);
    await expect(sign).toBeVisible();
    await isAccessible(page);
  }

  // The page that slides out keeps its heart for a moment, but no key may reach it.
  const hiddenControls = await button(page, 'Nästa Artist').evaluate(async (arrow: HTMLElement) => {
    arrow.click();
    // Look one frame after the click, in the same call, while the old page may still be there.
    await new Promise(requestAnimationFrame);
    const controls = document.querySelectorAll('[aria-hidden=true] [tabindex="0"]');
    // What lies inside `inert` is left out, because the browser itself keeps the focus away from
    // it.
    return [...controls].filter((control) => !control.closest('[inert]')).length;
  });
  expect(hiddenControls).toBe(0);
  // Takes the part of the label between "på " and " - låt": "på X - låt 3" gives "X". That name
  // must turn up in what was said last.
  const next = /på (.*) - låt/.exec((await heart(page).getAttribute('aria-label')) ?? '')?.[1];
  await expect.poll(() => saidLast(page)).toContain(next);

  for (const menu of ['GRUPPER', 'MER']) {
    await button(page, menu).click();
    await isAccessible(page);
  }
  await person.dispatch('addNotice', { id: 1, type: 'notice', mess: 'Hej', prio: 3 });
  await person.dispatch('showPrompt', {
    mess: 'Villkor',
    type: 'terms',
    children: [{ text: 'Ja' }],
  });
  await expect(page.getByRole('dialog')).toBeVisible();
  await isAccessible(page);
});
