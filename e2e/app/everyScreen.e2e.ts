import { expect, test } from '../support/app';
import { isAccessible } from '../support/isAccessible';
import { ALL_PLACES } from '../support/places';
import { goTo } from '../support/way';

// Every screen must be complete without motions too. Most other tests run with them.
test.use({ reducedMotion: 'reduce' });

test('every screen is accessible', async ({ person, page, control }) => {
  test.setTimeout(600_000);
  expect(ALL_PLACES).toEqual(expect.arrayContaining(['/feed', '/account']));
  await control.post('state', { c: { o: 301 } });
  await control.post('user', { userId: 'lo', trophies: 'all' });
  await person.signsIn('lo@kvintora.example');
  await expect(page.getByText('MER', { exact: true })).toBeVisible();

  const tabs = page.getByRole('tab');
  async function check() {
    await person.settles();
    await isAccessible(page);
  }

  for (const place of ALL_PLACES) {
    await test.step(place, async () => {
      await goTo(page, place);
      await check();
      for (let tab = 1; tab < (await tabs.count()); tab++) {
        await tabs.nth(tab).dispatchEvent('click');
        await check();
      }
    });
  }
  // Otherwise the test would have seen only the sign-in screen.
  expect(await person.me()).toMatchObject({ userId: 'lo' });
});
