/*
 * Follows people through the sign-in sheet up to their first vote, using `viewer` for the screens
 * and `person` for codes and state. The first test breaks a registration off before the phone
 * number is confirmed, resumes it and looks for the vote on a second device. The second makes sure
 * that the introduction doesn't cover an open vote and comes up later in the feed.
 */
import { expect } from '../support/app';
import { giveHearts, heart, hearts } from '../support/hearts';
import { LO } from '../support/person';
import { goTo } from '../support/way';
import { test } from './signInSteps';

const ADDRESS = 'ny@kvintora.example';
const PHONE = '0701740605';
const CAROUSEL = 'Piffa till din profilsida';

test('a heart counts though its giver closed the sheet before the SMS came', async ({
  viewer,
  control,
  newDevice,
}) => {
  const { person, page } = viewer;
  await control.post('state', { c: { o: 301 } });
  // This phone's clock is ten minutes fast.
  const ahead = 600_000;
  await page.clock.setSystemTime(Date.now() + ahead);
  await viewer.choosesEmail();
  await viewer.givesAddress(ADDRESS);
  await viewer.press('Jag godkänner');
  await viewer.sees('Fyll i koden som vi skickat till din e-postadress');
  await viewer.givesCode(await person.codeTo(ADDRESS));
  await viewer.fills('MOBILNUMMER', PHONE);
  await viewer.press('Fortsätt');
  await viewer.sees('Fyll i koden som skickats till dig via SMS');
  await viewer.press('Stäng');
  await viewer.press('Ja, avbryt');
  await viewer.sees('Vi hittade ett inloggat konto som är nästan klart');
  await viewer.press('Stäng');

  await viewer.press('Logga in');
  await page.getByRole('button', { name: /^Verifiera ditt mobilnummer/ }).click();
  await viewer.sees('0701 74 06 05');
  await viewer.givesCode(await person.codeTo(PHONE));
  await viewer.confirmsYear(1990);
  await viewer.isAt('/intro');
  // One digit of precision allows a difference of less than 0.05, which is 30 seconds of the
  // 600,000 ms.
  expect((await person.state('app.tsDiff')) / ahead).toBeCloseTo(1, 1);
  await viewer.press('Fortsätt');
  await viewer.isAt('/account');

  await goTo(page, '/vote');
  await expect(heart(page)).toBeVisible();
  await giveHearts(page);
  await expect(hearts(page, 1)).toBeVisible();
  const sent = () => control.log(0, /POST \/vote\/set/);
  // An array has to match in length too, so a second vote call would fail here.
  await expect.poll(sent).toMatchObject([{ status: 200, body: { verified: PHONE } }]);
  // A new device has nothing stored, so the vote it shows must have come from the service.
  const other = await newDevice();
  await other.signsIn(ADDRESS);
  const { userId } = await other.me();
  expect((await other.state('votes.users'))[userId]).toMatchObject([{ entry: 301, vote: 1 }]);
});

test('the introduction waits until nobody votes any more', async ({ viewer, control }) => {
  const { person, page } = viewer;
  await control.post('state', { c: { o: 301 } });
  await control.post('user', { userId: 'lo', contest: { onboarding: 0 } });
  // The introduction comes once the calls after a sign-in are answered. Delay one of them, so that
  // the vote is open by then.
  await control.post('fail', { path: '/palvo/users/me/achievements/kvintora', delayMs: 3000 });
  await viewer.signsIn(LO);
  await viewer.isAt('/feed/init');
  await viewer.press('RÖSTA');
  await expect(heart(page)).toBeVisible();
  // Waits for the delayed call as well. Otherwise the carousel might be missing only because it
  // wasn't due yet.
  await person.settles();
  await expect(page.getByText(CAROUSEL)).toHaveCount(0);
  await goTo(page, '/feed/init');
  await viewer.sees(CAROUSEL);
  await goTo(page, '/vote');
  await expect(heart(page)).toBeVisible();
});
