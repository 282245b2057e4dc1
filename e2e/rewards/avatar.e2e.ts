/*
 * Dresses an avatar in the editor and checks the picture, the call that saves it, the downloads
 * and the fetching of drawings. Choices are made through the page, disc reads the result as
 * colours, and the service's log shows what was sent. Failures are ordered before the step they
 * should hit.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { group } from '../support/eyes';
import { buttonSaying } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { goTo } from '../support/way';
import { arrivesToWin } from './steps';

/**
 * The method is part of the path, as loading the avatar uses the same address without POST.
 */
const SAVE = 'POST /palvo/users/me/avatar';
const [SKIN, YELLOW, BROWN, BLUE] = ['#F3BE9F', '#FFBC21', '#633C29', '#2487E0'];

const item = (page: Page, id: number) => page.getByTestId(`avatar-item-${id}`);
/**
 * Reads the ids in the order shown: avatar-item-505 gives 505, and avatar-item--1 gives -1.
 */
const offered = (page: Page) =>
  group(page, 'Varianter')
    .getByRole('button')
    .evaluateAll((tiles) =>
      tiles.map((tile) => Number(tile.dataset.testid?.slice('avatar-item-'.length))),
    );

/** The colours of the layers in the circle, from back to front. */
const disc = (page: Page) =>
  page
    .getByTestId('avatar-disc')
    .locator('svg')
    .evaluateAll((layers) =>
      layers.map(
        (layer) => layer.querySelector('g')?.getAttribute('fill') ?? layer.getAttribute('fill'),
      ),
    );

async function openEditor(page: Page) {
  await goTo(page, '/account');
  await buttonSaying(page, 'Ändra din avatar').click();
  await expect(page.getByRole('heading', { name: 'Välj kategori' })).toBeVisible();
}

/**
 * Goes by way of the list of categories, so a category has to be open already.
 */
async function turnTo(page: Page, category: string) {
  await buttonSaying(page, 'Alla kategorier').click();
  await buttonSaying(page, category).click();
}

test('Lo dresses up, saves after a failure, and has the picture everywhere', async ({
  person,
  control,
}) => {
  const { page } = person;
  await control.post('user', { userId: 'lo', trophies: [1, 23] });
  await arrivesToWin(person);
  // The editor can't load its data at first, so it must ask again.
  for (const path of ['/palvo/users/me/avatar', '/palvo/avatar/list'])
    await control.post('fail', { path, status: 503 });
  await openEditor(page);
  await expect.poll(() => disc(page)).toEqual([SKIN, YELLOW, BROWN]);
  await isAccessible(page);

  await buttonSaying(page, 'Hudfärg').click();
  await expect(group(page, 'Hudfärg').getByRole('button')).toHaveCount(6);
  await expect(page.getByText('Varianter')).toHaveCount(0);
  await turnTo(page, 'Upplåsta');
  expect(await offered(page)).toEqual([505, 502, 503, 504]);
  await expect(page.getByText('Färg', { exact: true })).toHaveCount(0);
  await turnTo(page, 'Hår');
  await item(page, 214).click();
  await turnTo(page, 'Hattar');
  expect(await offered(page)).toEqual([-1, 501, 505, 502, 503, 504]);
  await expect(item(page, 503).getByTestId('rosette')).toBeVisible();
  await expect(item(page, 504)).toBeDisabled();
  await expect(item(page, 504)).toHaveAccessibleName(/låst till nivå 5/);
  // Nothing but a colour is chosen here, yet hat 501 becomes the selected one.
  await buttonSaying(page, 'Färg 6').click();
  await expect(item(page, 501)).toHaveAccessibleName(/vald/);
  await item(page, 502).click();
  // Hair 214 has one layer behind the skin and one in front, so brown appears twice; the hat adds
  // blue at the end.
  const dressed = [BROWN, SKIN, YELLOW, BROWN, BLUE];
  await expect.poll(() => disc(page)).toEqual(dressed);
  await expect(buttonSaying(page, 'Ladda ner bilden')).toBeDisabled();
  await isAccessible(page);

  await control.post('fail', { path: SAVE, status: 500 });
  await buttonSaying(page, 'Spara').click();
  // The countdown may have moved on from 5 to 4 by the time it is read.
  await expect(buttonSaying(page, /^Spara \([45]\)/)).toBeDisabled();
  await expect(buttonSaying(page, 'Avbryt')).toBeDisabled();
  await expect(buttonSaying(page, 'Avbryt')).toBeEnabled();
  await expect(page.getByText('Det gick inte att spara. Försök igen.')).toBeVisible();
  await buttonSaying(page, /^Spara$/).click();
  await expect(buttonSaying(page, 'Stäng: Gå tillbaka')).toBeEnabled();
  await expect.poll(() => control.log(0, /rank\/avatar/)).toMatchObject([{ status: 200 }]);
  // The failed save must not be followed by the call to rank/avatar; that comes once, after the
  // save that worked.
  const calls = await control.log(0, /POST .*avatar|rank\/avatar/);
  expect(calls.map(({ method, status }) => `${method} ${status}`)).toEqual([
    'POST 500',
    'POST 200',
    'GET 200',
  ]);
  expect(calls[1].body.choices).toEqual({
    body: { item: 1, variant: 'Rosy' },
    clothes: { item: 103, variant: 'Yellow' },
    hair: { item: 214, variant: 'Brown' },
    hat: { item: 502, variant: 'Blue' },
  });

  const normal = new URL((await person.me()).profileImage).pathname;
  const large = normal.replace('.png', '_large.png');
  // The large picture is missing for the first download, so the normal one is saved. That uses up
  // the order, and the second download gets the large one, which is why normal stands first in the
  // loop.
  await control.post('fail', { path: large, status: 404 });
  for (const path of [normal, large]) {
    // The wait starts before the click, or a quick download could be missed.
    const download = page.waitForEvent('download');
    await buttonSaying(page, 'Ladda ner bilden').click();
    expect((await download).suggestedFilename()).toBe('losandvik.png');
    await expect(page.getByText('sparad i dina bilder.')).toBeVisible();
    const { address } = await page.evaluate(() => window.app.device.photos.saved.at(-1));
    expect(address).toContain(path);
  }

  await buttonSaying(page, 'Stäng: Gå tillbaka').click();
  await expect(
    page.getByTestId('profile-header').locator('img[src*="/avatars/lo.png"]'),
  ).toBeVisible();
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('drawings are fetched once, and choices last until they are dropped', async ({
    person,
    control,
  }) => {
    const { page } = person;
    const DRAWINGS = /\/images\/avatar\//;
    const cached = (name: string) =>
      page.evaluate((path) => window.app.device.files.exists(path), `avatars/${name}.svg`);
    // Neither answer is a drawing: one is a 404, the other HTML with status 200. Both files must
    // be fetched again and not be kept as they came.
    await control.post('fail', { path: '/images/avatar/hat-501.svg', status: 404 });
    await control.post('fail', { path: '/images/avatar/hat-502.svg', status: 200, body: '<html>' });
    await arrivesToWin(person);
    await openEditor(page);
    await buttonSaying(page, 'Hår').click();
    await item(page, 218).click();
    // Leaving the editor keeps hair 218 as an unsaved choice, which is why Avbryt is offered on
    // return. After Avbryt the old avatar is back.
    await goTo(page, '/account');
    await openEditor(page);
    await buttonSaying(page, 'Avbryt').click();
    await openEditor(page);
    await expect(buttonSaying(page, 'Stäng: Gå tillbaka')).toBeVisible();
    await expect.poll(() => disc(page)).toEqual([SKIN, YELLOW, BROWN]);

    const layers = async () =>
      (await person.state('avatar.avatarParts')).flatMap(({ items }: any) =>
        items.flatMap((one: any) => one.layers),
      );
    // Waits until the files of all layers are stored, so that the list of calls below is complete.
    for (const { fileName } of await layers()) await expect.poll(() => cached(fileName)).toBe(true);
    const asked = await person.callNames(DRAWINGS);
    // Keeps the repeats: A, B, A gives A. A third fetch of a file would list it twice and fail the
    // check.
    const again = asked.filter((name, place) => asked.indexOf(name) !== place).sort();
    expect(again).toEqual(['GET /images/avatar/hat-501.svg', 'GET /images/avatar/hat-502.svg']);

    await person.restarts();
    await openEditor(page);
    await expect.poll(() => disc(page)).toEqual([SKIN, YELLOW, BROWN]);
    // After a restart the drawings come from the stored files.
    expect(await person.callNames(DRAWINGS)).toEqual([]);
  });
});
