/*
 * Browser tests of the viewer's own profile at /account and of other people's at /friend/ followed
 * by a user id. The hook puts the service in a set state and lets the person arrive; after that a
 * test changes data with control.post('user') or makes a path fail or answer late with
 * control.post('fail'). Such changes are posted before the step whose request they are meant to
 * meet. Results are read from the page, from the app's state through person.state, and from the
 * service's request log.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { arrives } from '../support/arrives';
import { isOpen, restingTop, tab } from '../support/eyes';
import { button } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { returns } from '../support/phone';
import { rests } from '../support/time';
import { goTo, isAt } from '../support/way';
import { row, startsWith } from './steps';

const header = (page: Page) => page.getByTestId('profile-header');
const standing = (page: Page) => page.getByTestId('latest-prediction');

// The state is posted before the arrival, so that what the app asks for on its way in is answered
// from it.
test.beforeEach(async ({ person, control }) => {
  await control.post('state', { c: { pr: 2 } });
  await arrives(person);
});

test('the own profile has the viewer’s numbers, and leads to where they are changed', async ({
  person,
  control,
}) => {
  const { page } = person;
  await goTo(page, '/account');
  // The text of neighbouring elements is joined without a space, so the label runs straight into
  // its number, as in Tippning23. The .? allows one character between Poäng and 103.
  await expect(standing(page)).toContainText(/Senaste tippning.*Tippning23Poäng.?103/);
  await expect(page.getByTestId('groups-block')).toHaveText('3GRUPPER');
  await expect(page.getByText(`FAVORITLÅT ${new Date().getFullYear()}`)).toBeVisible();
  await expect(button(page, 'Gå tillbaka')).toHaveCount(0);
  // boundingBox reads once and does not retry, so it stands after the checks that wait for the
  // page. Only the height is compared; position and width are free.
  expect(await header(page).boundingBox()).toMatchObject({ height: 312 });
  await isAccessible(page);

  // Each path is paired with what leads to it. Locators search only when they are used, so they
  // can be made once here and still work after each return to /account.
  const ways = {
    '/account/profile_select': header(page).getByRole('button', { name: 'Inställningar' }),
    '/account/avatar': button(page, 'Ändra din avatar'),
    '/account/profile': page.getByText('LÄGG TILL', { exact: true }).last(),
    '/quiz': page.getByText('MATCHER'),
  };
  // Inside the loop, control is the locator to press and hides the fixture of the same name. Each
  // round ends on /account, because the next locator is found there.
  for (const [path, control] of Object.entries(ways)) {
    await control.click();
    await isAt(page, path);
    await goTo(page, '/account');
  }

  // The page isn't told of this change here, so the test leaves the tab and comes back before it
  // expects the new text.
  await control.post('user', { userId: 'lo', contest: { predictionVisible: '0' } });
  await tab(page, 'Vänner').click();
  await tab(page, 'Profil').click();
  await expect(standing(page)).toContainText('Din tippning är dold för andra användare');
  await person.signsOut();
  await arrives(person, 'otto');
  await goTo(page, '/friend/lo');
  // The block of groups is awaited first. A count of 0 would also hold on a page that has not been
  // drawn yet, and would then prove nothing about the hidden prediction.
  await expect(page.getByTestId('groups-block')).toHaveText('3GRUPPER');
  await expect(standing(page)).toHaveCount(0);
});

test('a friend’s profile leads on to their friends, and back to the own list', async ({
  person,
}) => {
  const { page } = person;
  await goTo(page, '/account/Friends');
  await row(page, 'VeraVisslar').click();
  await expect(page.getByRole('tab')).toHaveText(['Profil', 'Vänner', 'Troféer']);
  await expect(standing(page)).toContainText(/Tippning1Poäng.?140/);
  await expect(page.getByTestId('statistics')).toContainText(
    /Orkan i ett vattenglasVera Vindstilla.*Månsken över mackenOdessa Vingåker-Blom/,
  );
  await expect(page.getByTestId('statistics').getByRole('link')).toHaveCount(1);
  await isAccessible(page);

  await tab(page, 'Vänner').click();
  const veras = ['Veras vänner', 'Konfettikjell', 'LoSandvik', 'RefrängGun', 'SchlagerMaj'];
  await startsWith(page, veras);
  // The wait is set up before the app returns, since a response that came earlier would be missed.
  const refreshed = page.waitForResponse('**/friends/get');
  await returns(person);
  await refreshed;
  await row(page, 'SchlagerMaj').click();
  await expect(header(page)).toContainText('SchlagerMaj');
  await isOpen(page, 'Profil');
  await button(page, 'Gå tillbaka').click();
  await tab(page, 'Vänner').click();
  // LoSandvik is the viewer, so this row leads to /account and not to a page under /friend.
  await row(page, 'LoSandvik').click();
  await isAt(page, '/account');
  await isOpen(page, 'Vänner');

  await goTo(page, '/friend/vera/Trophies');
  await isOpen(page, 'Troféer');
  // A friend's profile has no tab for Groups, so this path falls back to Profil, while Trophies
  // above opens its own tab.
  await goTo(page, '/friend/vera/Groups');
  await isOpen(page, 'Profil');
  await goTo(page, '/groups/create');
  await expect(header(page)).toHaveCount(0);
  await goTo(page, '/account');
  await isOpen(page, 'Grupper');
});

test('going back to a friend’s friends leads to the one who was pressed, also if the list comes late', async ({
  person,
  control,
}) => {
  const { page } = person;
  // Eight friends, lo, otto and fan1 to fan6, give the wheel a list to scroll.
  const fans = [1, 2, 3, 4, 5, 6].map((number) => `fan${number}`);
  await control.post('user', { userId: 'vera', friends: ['lo', 'otto', ...fans] });
  await goTo(page, '/friend/vera');
  await tab(page, 'Vänner').click();
  const otto = row(page, 'Ottofon');
  // The wheel acts on what is under the pointer, so the pointer must be over the list first.
  await otto.hover();
  await page.mouse.wheel(0, 300);
  const top = await restingTop(otto);
  await otto.click();
  // The app keeps the list of only one friend's friends. Opening Otto's drops Vera's, which must
  // load again.
  await expect(header(page)).toContainText('Ottofon');
  await tab(page, 'Vänner').click();
  // A row of Otto's list proves that his has taken the place of Vera's. Going back earlier could
  // find hers still there, and the late answer would go untested.
  await expect(row(page, 'LoSandvik')).toBeVisible();
  await control.post('fail', { path: '/palvo/users/vera/friends', delayMs: 1000 });
  await button(page, 'Gå tillbaka').click();
  await expect(otto).toBeVisible();
  // The row must rest at exactly the height it had when it was pressed, though the list was gone
  // for a second.
  expect(await restingTop(otto)).toBe(top);
});

test('a friendship ends only when the viewer has said yes and the service has agreed', async ({
  person,
  control,
}) => {
  const { page } = person;
  // Presses the button, waits for the question and gives the answer. It doesn't wait for the
  // outcome, so the caller has to check that.
  async function removesVera(answer: string) {
    await button(page, 'Ta bort vän').click();
    await expect(page.getByText('Vill du sluta vara vän med VeraVisslar?')).toBeVisible();
    await button(page, answer).click();
  }
  await goTo(page, '/account/Friends');
  await row(page, 'VeraVisslar').click();
  await removesVera('Nej');
  await control.post('fail', { path: '/palvo/users/me/friends/vera', status: 500 });
  await control.post('fail', { path: '/palvo/users/me/friends', status: 500 });
  await removesVera('Ja, orka');
  await isOpen(page, 'Vänner');
  // That this row can still be pressed shows that the refused removal took nobody off the list.
  await row(page, 'VeraVisslar').click();
  await removesVera('Ja, orka');
  await startsWith(page, ['Dina vänner', 'Ottofon', 'signalsigne', 'Dina artistvänner']);
  // Exactly two deletions were sent: the refused one and the one that worked. The answer Nej sent
  // none.
  expect((await control.log(0, /DELETE/)).map(({ status }) => status)).toEqual([500, 200]);
});

test('strangers are looked up once, and a failure takes nobody for deleted', async ({
  person,
  control,
}) => {
  const { page } = person;
  const lookups = () => control.log(0, /profile.search/);
  await control.post('fail', { path: '/palvo/users/profile/search', status: 500 });
  await goTo(page, '/friend/tuva');
  await expect.poll(lookups).toHaveLength(1);
  // While the lookup is still running there is no header either, so its absence counts only once
  // the app is idle.
  await expect.poll(() => person.state('life.palvoApiState')).toBe('idle');
  await expect(header(page)).toHaveCount(0);
  await goTo(page, '/account');
  await goTo(page, '/friend/tuva');
  await expect(page.getByRole('tab')).toHaveText(['Profil', 'Troféer']);

  await control.post('fail', {
    path: '/palvo/users/me/friends/tuva/request',
    status: 500,
  });
  // Holding the answer makes the state in between visible: the request shows as sent before the
  // service has replied, and the 500 then takes it back.
  const refuse = await holdsAnswer(page, '**/tuva/request');
  await button(page, 'Lägg till vän').click();
  await expect(page.getByText('Avbryt förfrågan')).toBeVisible();
  refuse();
  await expect(button(page, 'Lägg till vän')).toBeVisible();

  // The second lookup must wait for the first.
  const answerFirst = await holdsAnswer(page, '**/profile/search?*');
  await goTo(page, '/friend/nobody');
  // The first lookup must be under way before the second profile is opened, or there would be
  // nothing to wait for.
  await expect.poll(() => person.state('life.palvoApiState')).toBe('requesting');
  await goTo(page, '/friend/ines');
  // Nothing on the page tells that the second lookup is waiting, so a fixed pause gives a wrong
  // one time to happen.
  await rests(page, 300);
  answerFirst();
  await expect(header(page)).toContainText('InesG');
  await expect(button(page, 'Bjud in till festen')).toBeVisible();
  await expect(page.getByRole('tab')).toHaveText(['Profil']);
  await isAccessible(page);
  await goTo(page, '/friend/nobody');
  await expect(header(page)).not.toContainText('InesG');
  await expect(button(page, 'Bjud in till festen')).toBeVisible();
  // Tuva may be looked up again, because the first lookup of her has failed.
  const others = (await lookups()).filter(({ path }) => !path.endsWith('tuva'));
  // Three visits, to nobody, ines and nobody again, make two lookups, since the answer about
  // nobody is remembered.
  expect(others).toHaveLength(2);
});

test('a late answer about one viewer leaves the next one’s page alone', async ({
  person,
  control,
}) => {
  const { page } = person;
  await control.post('fail', { path: '/friends/profile/vera', delayMs: 3000 });
  // Both waits begin before the navigation. The request is seen at once, and the response only
  // after the delay of 3000 ms, when Otto's profile is already open.
  const [asked, late] = [
    page.waitForRequest('**/profile/vera'),
    page.waitForResponse('**/profile/vera'),
  ];
  await goTo(page, '/friend/vera');
  await asked;
  await goTo(page, '/friend/otto');
  await expect.poll(() => person.state('life.viewingUserProfile.userId')).toBe('otto');
  // Waits for the whole body, so that the checks below run after Vera's answer has come in.
  await (await late).finished();
  await tab(page, 'Profil').click();
  await expect(standing(page)).toBeVisible();
  // 140 is the number of points on Vera's profile, so seeing it here would mean that her answer
  // had landed on Otto's page.
  await expect(standing(page)).not.toContainText('140');
  expect(await person.state('life.viewingUserProfile.userId')).toBe('otto');
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('every block can be reached, and a long name pushes nothing out', async ({
    person,
    control,
  }) => {
    const { page } = person;
    const name = 'W'.repeat(30);
    await control.post('user', { userId: 'tuva', username: name });
    await control.post('user', { userId: 'lo', requests: ['tuva'] });
    // The hook has already let the person arrive, so the app must start again to load the users
    // changed above.
    await person.restarts();
    await goTo(page, '/account');
    await expect(standing(page)).toContainText('103');
    expect(await header(page).boundingBox()).toMatchObject({ height: 232 });
    // The browser limits scrollTop to its largest possible value, so this scrolls to the very end.
    await page
      .getByTestId('statistics')
      .evaluate((area) => void (area.scrollTop = area.scrollHeight));
    const quiz = (await page.getByRole('link', { name: /MATCHER/ }).boundingBox())!;
    // The last block must end above 568 - 86 = 482 pixels from the top.
    expect(quiz.y + quiz.height).toBeLessThan(568 - 86);
    await tab(page, 'Vänner').click();
    await expect(button(page, `Godkänn ${name}`)).toBeInViewport({ ratio: 1 });
  });
});

test('on an unfolded phone the name and the level have room in the header', async ({
  open,
  page,
}) => {
  // The size is set before the app is opened, so that it starts at this width.
  await page.setViewportSize({ width: 690, height: 700 });
  await open('/?waits=0&tablet');
  await isAt(page, '/feed/init');
  await goTo(page, '/account');
  const level = header(page).getByText('180/220');
  await expect(level).toBeVisible();
  const [outer, inner] = [await header(page).boundingBox(), await level.boundingBox()];
  // Compares the lower edges: the level must end inside the header and not merely be visible.
  expect(inner!.y + inner!.height).toBeLessThan(outer!.y + outer!.height);
});
