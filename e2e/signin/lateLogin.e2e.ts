/*
 * Checks that a login which gets through long after the start changes nothing that the viewer sees
 * or has picked. Both halves drop the login's answers, restart, fill a screen and then let the
 * login through, with `life.startLogin.isOwed` telling when it is done.
 */
import { ARTISTS, arrive, pick, PICKS, slot } from '../predictions/steps';
import { expect, test } from '../support/app';
import { goTo } from '../support/way';

const LOGIN = '/login/login';

test('when the login of the start comes late, everything on the screens stays', async ({
  person,
  control,
}) => {
  const { page } = person;
  await arrive(person, '/prediction/3');
  await person.settles();
  // The count is high enough to last until the same path is posted with `times: 0`, which ends the
  // failure.
  await control.post('fail', { path: LOGIN, drop: true, times: 99 });
  await person.restarts();
  const isOwed = () => person.state('life.startLogin.isOwed');
  expect(await isOwed()).toBe(true);

  await goTo(page, '/vote/301');
  await page.getByText('Vänners röster').click();
  await expect(page.getByText('VeraVisslar')).toBeVisible();
  await control.post('fail', { path: LOGIN, times: 0 });
  // The app repeats the login in its own time, hence the long timeout.
  await expect.poll(isOwed, { timeout: 30_000 }).toBe(false);
  await expect(page.getByText('VeraVisslar')).toBeVisible();

  // The late login must not disturb a prediction either.
  await control.post('fail', { path: LOGIN, drop: true, times: 99 });
  await person.restarts();
  await goTo(page, '/prediction/3');
  const places = [1, 2, 3];
  for (const place of places) await pick(page, place, PICKS[place]!);
  await control.post('fail', { path: LOGIN, times: 0 });
  await expect.poll(isOwed, { timeout: 30_000 }).toBe(false);
  for (const place of places) {
    await expect(slot(page, place)).toHaveAccessibleName(new RegExp(ARTISTS[PICKS[place]!]!));
  }
});
