/*
 * Walks through the account menu and the settings behind it as a person would, and checks what the
 * page shows against what the app holds and what the service received. Each test signs in and
 * reaches the menu through `atMenu`. From there `control` changes the service's state or makes
 * chosen calls slow or fail, while `person` restarts the app and reads its state. A fault or a
 * held answer has to be in place before the press that it is meant to meet.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { asksGuardian } from '../support/eyes';
import { button, goBack, swipe } from '../support/hands';
import { giveHearts } from '../support/hearts';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { openedLinks, trackedEvents } from '../support/phone';
import { goTo, isAt } from '../support/way';
import { atMenu, hasSent, MENU, sentTo } from './steps';

const YEAR = new Date().getFullYear();

/**
 * Without `exact`, a name would also match as part of a longer one. `first()` keeps Playwright's
 * strict mode from failing when several switches share the name.
 */
const toggle = (page: Page, name: string) =>
  page.getByRole('switch', { name, exact: true }).first();

test('the menu has the terms, the language and the ways out, and less for a child', async ({
  person,
  context,
}) => {
  const { page } = person;
  await context.route('https://brakko.example/**', (route) => route.abort());
  await atMenu(person);
  await button(page, 'Användarvillkor').click();
  await expect(page.getByRole('dialog')).toContainText(
    /Villkor för Kvintora.*Villkor för Brakko Konto/,
  );
  await page.keyboard.press('Escape');
  await button(page, 'Stäng').click();
  await isAccessible(page);
  const views = JSON.stringify(await trackedEvents(page));
  // With the `g` flag `match` returns every hit, so the length is the number of tracked views.
  // Opening and closing the terms must not have added a second one.
  expect(views.match(/"konto","viewType":"installningar"/g)).toHaveLength(1);
  await button(page, 'Språk').click();
  await page.getByRole('radio', { name: 'English' }).click();
  await expect(button(page, 'Language')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('radio', { name: 'English' })).toBeFocused();
  // By keyboard alone: Shift+Tab leaves the chosen radio for the control before it, and Enter
  // there brings Swedish back, as the button is called "Språk" again.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(button(page, 'Språk')).toBeFocused();
  await page.getByRole('link', { name: 'Ta bort konto' }).click();
  expect(await openedLinks(page)).toEqual([
    'https://brakko.example/konto?email=lo%40kvintora.example',
  ]);
  await page.bringToFront();
  await person.dispatch('setPushToken', 'phone');
  // Holding this answer keeps the logout unfinished, so that the loader can be seen. `answers()`
  // lets it through, and only then is the person expected to be gone.
  const answers = await holdsAnswer(page, '**/account/unsubscribe');
  await button(page, 'Logga ut').click();
  await expect.poll(() => person.state('life.loader')).toBe(true);
  answers();
  await expect.poll(() => person.me()).toBeNull();

  await person.signsInAs('milo');
  await isAt(page, '/feed/init');
  await goTo(page, MENU);
  await expect(button(page, 'Tittargrupp')).toHaveCSS('opacity', '0.4');
  await expect(button(page, 'FAQ')).toHaveCSS('opacity', '1');
  await button(page, 'Styla profilsida').dblclick();
  await expect(asksGuardian(page)).toBeVisible();
  await page.keyboard.press('Escape');
  // The approval goes straight into the app's state, without a guardian. The button that was
  // dimmed above must then lead on.
  await person.dispatch('updateGuardianState', { userId: 'milo', state: 'approved' });
  await button(page, 'Tittargrupp').click();
  await isAt(page, '/account/profile_jury');
});

test('switches and push topics end at the service as they were left', async ({
  person,
  control,
}) => {
  const { page } = person;
  const DATA = '/account/set-profiledata';
  await atMenu(person);
  await button(page, 'Appens inställningar').click();
  await expect(page.getByRole('switch', { checked: true })).toHaveCount(5);
  await button(page, 'Läs mer om information som delas').click();
  await expect(page.getByRole('link', { name: 'på denna sida.' })).toBeVisible();
  await isAccessible(page);
  await toggle(page, 'Rotera telefon för videoläge').click();
  // The slow answer leaves time to press the switch twice and leave the screen. Both values must
  // still arrive, and in the order of the presses: '0', then '1'.
  await control.post('fail', { path: DATA, delayMs: 3000 });
  await toggle(page, 'Visa min tippning').click();
  await toggle(page, 'Visa min tippning').click();
  await goBack(page);
  await hasSent(person, DATA, 'predictionVisible', ['0', '1']);

  await button(page, 'Pushnotiser').click();
  await expect(page.getByRole('switch')).toHaveCount(10);
  await isAccessible(page);
  await toggle(page, 'Artister').click();
  await expect(toggle(page, 'Artister')).toBeChecked();
  await person.restarts();
  await page.evaluate(() => window.app.device.push.setPermission('granted'));
  await person.restarts();
  // Reads the latest subscription only. Before the first one `at(-1)` gives undefined, so the poll
  // goes on instead of throwing.
  const topics = async () => (await sentTo(person, '/account/subscribe')).at(-1)?.topics;
  await expect.poll(topics).toBe('17');
  expect((await person.me()).tiltAvail).toBe(false);
  await goTo(page, '/account/profile_push');
  await toggle(page, 'Pushnotiser från Dadaravurov').click();
  await toggle(page, 'Artister').click();
  await expect.poll(topics).toBe('0');
});

test('hidden votes are hidden from the press on, however often the call is lost', async ({
  person,
  control,
}) => {
  const { page } = person;
  const DATA = '/account/set-profiledata';
  const isHidden = async () => {
    await goTo(page, '/account/profile_settings');
    await expect(toggle(page, 'Visa min röstning')).not.toBeChecked();
  };
  await control.post('state', { c: { o: 301 } });
  await atMenu(person);
  await control.post('fail', { path: DATA, drop: true, times: 99 });
  await goTo(page, '/account/profile_settings');
  await toggle(page, 'Visa min röstning').click();
  // More than one call shows that the app repeats a lost one by itself, since the switch was
  // pressed once.
  await expect.poll(() => control.count(/set-profiledata/)).toBeGreaterThan(1);
  await isHidden();
  await person.restarts();
  await isHidden();

  await goTo(page, '/vote/301');
  await giveHearts(page, 5);
  // The hearts go out while the service still hasn't heard that votes are hidden. That is the
  // moment in which a vote could become a post.
  await expect.poll(() => control.count(/vote\/set/), { timeout: 30_000 }).toBeGreaterThan(0);
  await control.post('fail', { path: DATA, times: 0 });
  await expect.poll(async () => (await person.me()).voteVisible, { timeout: 60_000 }).toBe(false);
  expect((await control.posts()).filter(({ type }) => type === 'VOTE')).toEqual([]);
  await isHidden();
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('an iPhone that may not notify leads to its settings', async ({ person, open }) => {
    const { page } = person;
    await atMenu(person);
    await open('/?waits=0&os=ios');
    await isAt(page, '/feed/init');
    await goTo(page, '/account/profile_push');
    await toggle(page, 'Sociala pushnotiser').click();
    await button(page, 'Öppna inställningar').click();
    expect(await openedLinks(page)).toEqual(['app-settings://Kvintora/notifications/']);
    // The phone still gives no permission, so the press must not leave the switch on.
    await expect(toggle(page, 'Sociala pushnotiser')).not.toBeChecked();
    await toggle(page, 'Pushnotiser från Dadaravurov').click();
    await expect(page.getByRole('switch', { checked: true })).toHaveCount(0);
  });
});

test('the viewer group is changed once, off air and after a question', async ({
  person,
  control,
}) => {
  const { page } = person;
  const wheel = page.getByRole('slider');
  const next = button(page, 'Fortsätt');
  // Turns the wheel and checks the year it lands on, given as an age. The calls build on each
  // other: from age 32 two ArrowDown presses lead to 34, and 22 ArrowUp presses lead back to 12.
  async function turn(key: string, times: number, age: number) {
    for (let press = 0; press < times; press++) await wheel.press(key);
    await expect(wheel).toHaveAttribute('aria-valuetext', String(YEAR - age));
  }
  await atMenu(person);
  await button(page, 'Tittargrupp').click();
  await expect(page.getByText(/under pågånde tävling/)).toBeVisible();
  await expect(button(page, 'Byt tittargrupp')).toBeDisabled();
  await control.post('state', { c: { l: 0 } });
  await button(page, 'Byt tittargrupp').click({ timeout: 30_000 });
  await expect(next).toBeDisabled();
  await turn('PageDown', 3, 32);
  await turn('ArrowDown', 2, 34);
  // An age of 34 matches the birth year she already has, so there is nothing to continue with yet.
  await expect(next).toBeDisabled();
  await turn('ArrowUp', 22, 12);
  await expect(page.getByText('10-15 år')).toBeVisible();
  await isAccessible(page);
  await swipe(wheel, { y: 10 });
  await next.click();
  await button(page, 'Gå tillbaka och ändra').click();
  // How far the swipe turns the wheel isn't fixed, so the year is read from the wheel and used in
  // the checks below.
  const year = Number(await wheel.getAttribute('aria-valuetext'));
  await next.click();
  await expect(page.getByRole('alertdialog')).toContainText(String(year));
  // The delay keeps the first call open during the double press. `hasSent` compares the whole
  // list, so a second call would fail the test.
  await control.post('fail', { path: '/account/birthdate', delayMs: 1000 });
  await button(page, 'Det stämmer!').dblclick();
  await expect(page.getByText(/en gång per användarkonto/)).toBeVisible();
  await hasSent(person, '/account/birthdate', 'birthDate', [year]);
  // Only `birthDate` takes the new year, while `birthYear` keeps the old one.
  expect(await person.me()).toMatchObject({ birthDate: year, birthYear: YEAR - 34 });

  // Calls the action directly, past the screen, to show that the service itself refuses a second
  // change.
  await person.does('changeBirthDate', YEAR - 50);
  expect((await control.log(0, /birthdate/)).at(-1)?.status).toBe(400);
});
