/*
 * Plays the whole evening and then tours every listed screen, once while the services answer with
 * gaps and once with nulls. The mode is ordered before each test, so nothing the test does itself
 * runs without it. The tour is made by two viewers, one with everything and one with nothing, and
 * looks on each screen for an error text or an endless loader.
 */
import type { Page } from '@playwright/test';

import { expect } from '../support/app';
import { ALL_PLACES } from '../support/places';
import { goTo } from '../support/way';
import { acts } from './acts';
import { test } from './Evening';
import { screensAndServicesAgree } from './reckoning';

test.describe.configure({ timeout: 600_000 });
test.use({ reducedMotion: 'reduce' });

/** What a screen shows if it can't be drawn, or waits for something that never comes. */
const troubles = (page: Page) =>
  page
    .getByText('Ett oväntat fel har inträffat')
    .or(page.getByRole('progressbar', { name: 'Laddar' }))
    .filter({ visible: true });

const viewers = {
  'has everything': { userId: 'lo', trophies: 'all' },
  'has nothing': {},
};

for (const sparse of ['gaps', 'nulls']) {
  test.describe(`when the services answer with ${sparse}`, () => {
    test.beforeEach(({ control }) => control.post('sparse', { with: sparse }));

    test('the evening is the same', async ({ evening }) => {
      for (const [name, play] of acts) await test.step(name, () => play(evening));
      await test.step('screens and services agree', () => screensAndServicesAgree(evening));
    });

    for (const [name, order] of Object.entries(viewers)) {
      test(`every screen opens for somebody who ${name}`, async ({ person, page, control }) => {
        await control.post('state', { c: { o: 301 } });
        const { userId } = await control.post('user', order);
        await person.signsInAs(userId);
        for (const place of ALL_PLACES) {
          await test.step(place, async () => {
            await goTo(page, place);
            await person.settles();
            // This retries until a late loader has gone, and being soft, lets the tour go on after
            // a bad screen.
            await expect.soft(troubles(page), place).toHaveCount(0);
          });
        }
        // Screens may also open for somebody who has been signed out on the way.
        expect(await person.me()).toMatchObject({ userId });
      });
    }
  });
}
