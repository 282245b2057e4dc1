/*
 * Checks how the pictures of the profile styles reach the device and how a chosen style is
 * previewed and saved. The pictures come in one zip, are kept as files and are shown from blob
 * addresses, so a later start needs no download unless a file is gone. Some tests disturb this
 * path, by blocking the unzipper or spoiling the bundle, and others disturb the save.
 * showsFrameAndBackground is the common proof that the pictures arrived.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { group, heading } from '../support/eyes';
import { buttonSaying } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import type { Person } from '../support/person';
import { goTo } from '../support/way';
import { arrivesToWin } from './steps';

/**
 * Matches the two static lists and whatever lies under /themes/, but not other static paths such
 * as /static/state.
 */
const FILES = /GET \/(static\/(rankdata|themes)|themes\/)/;
const ROWS = ['Tema', 'Ramar', 'Färgschema', 'Bakgrundsbilder'];

/**
 * A name given as a string matches a part of the button's name, so "Sockervadd" is still found
 * once ", vald" has been added.
 */
const choice = (page: Page, row: string, name: string) =>
  group(page, row).getByRole('button', { name });
/**
 * Finds the buttons by their accessible name but returns their text, in page order and without
 * waiting. That is why most callers poll.
 */
const chosen = (page: Page) => page.getByRole('button', { name: /, vald$/ }).allTextContents();

/** The widths of the pictures in the profile's header that come from the device. */
const fromDevice = (page: Page) =>
  page
    .getByTestId('profile-header')
    .locator('img[src^="blob:"]')
    .evaluateAll((pictures: HTMLImageElement[]) => pictures.map((one) => one.naturalWidth));

async function showsFrameAndBackground({ page }: Person) {
  await goTo(page, '/account');
  // A picture's natural width is 0 until it has loaded, so both numbers appear only when both
  // files can really be shown. The long limit leaves time for a download and unpacking.
  await expect.poll(() => fromDevice(page), { timeout: 60_000 }).toEqual([1080, 450]);
}

test("the themes' pictures come once, and again when one is lost", async ({ person, control }) => {
  await arrivesToWin(person, 'signe');
  await showsFrameAndBackground(person);
  expect(await person.callNames(FILES)).toEqual([
    'GET /static/rankdata',
    'GET /static/themes',
    'GET /themes/v2.zip',
  ]);

  // The start must manage with what the device has kept, even when this call fails.
  await control.post('fail', { path: '/static/state', status: 500 });
  await person.restarts();
  await showsFrameAndBackground(person);
  expect(await person.callNames(FILES)).toEqual([]);

  // Removes one frame and one background behind the app's back, which the next start has to
  // discover.
  await person.page.evaluate(async () => {
    await window.app.device.files.remove('profileThemes/frames/5.png');
    await window.app.device.files.remove('profileThemes/backgrounds/5.jpg');
  });
  await person.restarts();
  await showsFrameAndBackground(person);
  // The browser may still show the old pictures, until the app has looked for their files.
  await expect.poll(() => person.callNames(/zip/)).toEqual(['GET /themes/v2.zip']);
});

test.describe('while the unzipper cannot be loaded', () => {
  const unzipper = '**/browser-*.js';
  let tries: number;
  test.beforeEach(async ({ page }) => {
    tries = 0;
    // The comma expression counts the try and then aborts the request.
    await page.route(unzipper, (route) => (tries++, route.abort()));
  });

  test('no bundle is wasted, and the next start brings both', async ({ person, control }) => {
    // The app asks for the unzipper once at the start, before anybody has signed in.
    await expect.poll(() => tries).toBe(1);
    await arrivesToWin(person, 'signe');
    // Waits for quiet first, or a late download would slip past the count of 0.
    await person.settles();
    expect(await control.count(/zip/)).toBe(0);

    await person.page.unroute(unzipper);
    await person.restarts();
    await showsFrameAndBackground(person);
    expect(await control.count(/zip/)).toBe(1);
  });
});

test('what is chosen during a save stays, unsaved', async ({ person }) => {
  const { page } = person;
  await arrivesToWin(person);
  await goTo(page, '/account/theme');
  // Must be in place before Spara is pressed. It keeps the answer back until isAnswered is called,
  // so the click on Standard falls in the middle of the save.
  const isAnswered = await holdsAnswer(page, '**/account/set-profiledata');
  await choice(page, 'Tema', 'Norrsken').click();
  await buttonSaying(page, 'Spara').click();
  await choice(page, 'Ramar', 'Standard').click();
  isAnswered();
  // The service got the style as it was when Spara was pressed, [1, 1, 1]. The later choice of
  // frame is not in it, and the next save sends [0, 1, 1].
  await expect.poll(async () => (await person.me()).profileStyle).toEqual([1, 1, 1]);
  await expect.poll(() => chosen(page)).toEqual(['Standard', 'Norrsken', 'Norrsken']);
  await buttonSaying(page, 'Spara').click();
  await expect.poll(async () => (await person.me()).profileStyle).toEqual([0, 1, 1]);
});

test.describe('when the first bundle is no zip', () => {
  // The download itself succeeds with status 200, and only the unpacking can fail.
  test.beforeEach(({ control }) =>
    control.post('fail', { path: '/themes/v2.zip', status: 200, body: 'nonsense' }),
  );

  test('a style is still chosen, previewed and saved', async ({ person, control }) => {
    const { page } = person;
    await control.post('user', { userId: 'lo', trophies: 'all' });
    await arrivesToWin(person);
    await goTo(page, '/account');
    await goTo(page, '/account/theme');
    for (const row of ROWS) {
      // With a list, toContainText asks for these texts in this order, but would let further
      // buttons through.
      await expect(group(page, row).getByRole('button')).toContainText([
        'Standard',
        'Norrsken',
        'Midnatt',
        'Sockervadd',
        'Solnedgång',
        'Guldstoft',
      ]);
    }
    // The Tema row shows a choice while the other three rows agree, so here there are four names.
    expect(await chosen(page)).toEqual(ROWS.map(() => 'Standard'));
    await expect(choice(page, 'Tema', 'Sockervadd').getByTestId('rosette')).toBeVisible();
    await expect(choice(page, 'Tema', 'Guldstoft, låst till nivå 9')).toBeDisabled();
    await expect(buttonSaying(page, 'Spara')).toBeDisabled();
    await isAccessible(page);

    await choice(page, 'Färgschema', 'Midnatt').click();
    await expect(heading(page, 'Redigera profilsida')).toHaveCSS('color', 'rgb(244, 246, 255)');
    // A theme sets all three rows below it, so the colour scheme goes from Midnatt to Sockervadd.
    // The background chosen next breaks the agreement, Tema then has no choice, and three names
    // remain.
    await choice(page, 'Tema', 'Sockervadd').click();
    await choice(page, 'Bakgrundsbilder', 'Norrsken').click();
    const mixed = ['Sockervadd', 'Sockervadd', 'Norrsken'];
    await expect.poll(() => chosen(page)).toEqual(mixed);

    // The save first meets an old token, and then a failure.
    await control.post('expire', { userId: 'lo' });
    await person.does('checkJuryGroupLock');
    await control.post('fail', {
      path: '/account/set-profiledata',
      status: 500,
      body: { type: 'DB_ERROR' },
    });
    await buttonSaying(page, 'Spara').click();
    await expect(page.getByRole('alertdialog')).toBeVisible();
    await person.dispatch('hidePrompt');
    // A failed save must leave the choices on the screen, ready for another try.
    await expect.poll(() => chosen(page)).toEqual(mixed);

    await buttonSaying(page, 'Spara').click();
    await expect(buttonSaying(page, 'Stäng')).toBeVisible();
    // The failed tries are in the log too, so the last one counts. The style is sent as text, in
    // the order frame, colour scheme, background. Sockervadd is 2 although it stands fourth in its
    // row, so the numbers are not positions.
    expect((await control.log(0, /set-profiledata/)).at(-1)?.body.profileStyle).toBe('[2,2,1]');
    await choice(page, 'Tema', 'Standard').click();
    // Standard was only previewed. Avbryt drops it, and the profile has the colours of the saved
    // style.
    await buttonSaying(page, 'Avbryt').click();
    await expect(page.getByTestId('profile')).toHaveCSS('background-color', 'rgb(255, 241, 249)');

    await person.restarts();
    await showsFrameAndBackground(person);
  });
});
