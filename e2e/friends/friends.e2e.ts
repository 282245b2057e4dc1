/*
 * Follows friendships through the app: finding people and artists, asking, accepting, refusing,
 * and keeping the list right when the service fails or another viewer signs in. The tests prepare
 * accounts and failures on the service, act on the page as a viewer would, and compare the rows of
 * the list, the badges and the logged requests. Changes made on the service are picked up when the
 * viewer returns to the app, so returns follows them. The last test does this with two devices at
 * once.
 */
import { expect, test } from '../support/app';
import { arrives } from '../support/arrives';
import { saidLast, tab } from '../support/eyes';
import { button, tap, typeInto } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { returns } from '../support/phone';
import { goTo, isAt } from '../support/way';
import { banner, LIST, listed, row, search, searchesFor, startsWith } from './steps';

/**
 * The top of the list for the viewer lo: a heading and three friends, sorted without regard to
 * capitals. Many checks add rows before or after it.
 */
const LOS = ['Dina vänner', 'Ottofon', 'signalsigne', 'VeraVisslar'];

test.beforeEach(async ({ person, control }) => {
  // Set before the arrival, so that the app finds this state from its start.
  await control.post('state', { c: { pr: 2 } });
  await arrives(person);
});

test('a viewer finds their first new friend, and is asked by another', async ({
  person: { page },
}) => {
  await tap(button(page, 'MER'));
  await tap(page.getByText('LoSandvik'));
  // A badge is part of the tab's text, so Grupper1 is the tab Grupper with a 1 on it.
  await expect(page.getByRole('tab')).toHaveText(['Profil', 'Vänner', 'Grupper1', 'Troféer']);
  await tap(tab(page, 'Vänner'));
  await startsWith(page, [...LOS, 'Dina artistvänner']);
  await isAccessible(page);

  // In a browser, a double click selects what is under it: here the whole page that the first click
  // has opened. The app must prevent that.
  await button(page, 'Lägg till vänner').dblclick();
  await expect(search(page)).toBeVisible();
  expect(await page.evaluate(() => getSelection()?.isCollapsed)).toBe(true);
  await searchesFor(page, 'disco');
  await tap(button(page, 'Lägg till DiscoDoris'));
  await expect(button(page, 'Ta bort DiscoDoris')).toBeVisible();
  await expect(banner(page)).toBeVisible();
  await isAccessible(page);
  await page.keyboard.press('Escape');
  // DiscoDoris is a friend at once, while the request from Glitterbosse stands above the friends
  // and accounts for the 1 on the tab.
  await startsWith(page, [
    'Vänförfrågningar',
    'Glitterbosse',
    'Dina vänner',
    'DiscoDoris',
    'Ottofon',
  ]);
  await expect(tab(page, 'Vänner')).toHaveText('Vänner1');
});

test('the tab asks once in five minutes, and lists the artists under a heading that sticks', async ({
  person,
}) => {
  const { page } = person;
  // Reading the calls also empties the list, so the names checked below are those since this
  // point.
  await person.calls();
  // Set up before the page is opened, or a quick answer could arrive unseen.
  const refreshed = page.waitForResponse('**/friends/get');
  await goTo(page, '/account/Friends');
  await refreshed;
  await startsWith(page, LOS);
  await tab(page, 'Profil').click();
  await tab(page, 'Vänner').click();
  await startsWith(page, LOS);
  // Leaving the tab and coming back has added no request: these two stem from the first visit.
  expect(await person.callNames(/me.friends|friends.get/)).toEqual([
    'GET /palvo/users/me/friends',
    'POST /friends/get',
  ]);

  const liv = page.getByTestId('artist-row').filter({ hasText: 'Liv Stjärnholm' });
  // The wheel turns whatever lies under the mouse, so the mouse has to be over the list.
  await page.getByTestId('friends').hover();
  await expect(async () => {
    await page.mouse.wheel(0, 300);
    await expect(liv).toBeInViewport({ ratio: 1, timeout: 300 });
  }).toPass({ intervals: [0] });
  await expect(page.getByRole('heading', { name: 'Dina artistvänner' })).toBeInViewport();
  await liv.click();
  await isAt(page, '/artistinfo/301/3');

  await page.getByText('Ta bort vän').click();
  await button(page, 'Ja, orka').click();
  await expect.poll(async () => (await person.me()).feedUnfollowing).toEqual([31]);
  await goTo(page, '/account/Friends');
  // The letters need only occur in this order, with gaps between them: stj, h, l and m are found
  // in Stjärnholm. The artist turns up here even after being removed as a friend.
  await searchesFor(page, 'stjhlm');
  await search(page).getByText('Liv Stjärnholm').click();
  await isAt(page, '/artistinfo/301/3');
  await expect(search(page)).toBeHidden();
});

test('requests bring one banner, and are answered in their rows', async ({ person, control }) => {
  const { page } = person;
  await control.post('user', { userId: 'lo', requests: ['tuva', 'ines'] });
  await returns(person);
  await banner(page).click();
  await isAt(page, '/account');
  await expect(tab(page, 'Vänner')).toHaveText('Vänner2');
  await expect(button(page, 'MER')).toContainText('3');
  await expect(banner(page)).toHaveCount(0);
  await tab(page, 'Vänner').click();
  await startsWith(page, ['Vänförfrågningar', 'InesG', 'tuvatjo', ...LOS]);

  await control.post('fail', {
    path: '/palvo/users/me/friends/tuva/accept',
    status: 500,
  });
  // Holding back the answer makes visible what the app shows in between: the buttons go as soon as
  // one is pressed, and both return when the service refuses.
  const refuse = await holdsAnswer(page, '**/tuva/accept');
  await button(page, 'Godkänn tuvatjo').click();
  await expect(row(page, 'tuvatjo').getByRole('button')).toHaveCount(0);
  refuse();
  await expect(row(page, 'tuvatjo').getByRole('button')).toHaveCount(2);

  // Drops the refused attempt from the list, so that the accept found at the end is the second one
  // alone.
  await person.calls();
  await button(page, 'Godkänn tuvatjo').click();
  await expect(button(page, 'Visa tuvatjo')).toBeVisible();
  await button(page, 'Neka InesG').click();
  await startsWith(page, ['Dina vänner', 'Ottofon', 'signalsigne', 'tuvatjo', 'VeraVisslar']);
  await expect
    .poll(() => control.log(0, /DELETE \/palvo\/users\/me\/friends\/ines/))
    .toHaveLength(1);
  expect(await person.calls(/accept/)).toMatchObject([{ status: 200 }]);
  await expect(banner(page)).toHaveCount(0);
});

test('the search waits for a pause, and tells only what the service has said', async ({
  person,
  control,
}) => {
  const { page } = person;
  const field = search(page).getByRole('textbox');
  const help = page.getByText('I fältet längst upp');
  await goTo(page, '/account/Friends');
  await searchesFor(page, 't');
  await expect(help).toBeVisible();
  await typeInto(field, 'tuva');
  await expect(page.getByTestId('search-busy')).toBeVisible();
  await expect(row(search(page), 'tuvatjo')).toBeVisible();
  // One call for the whole word shows that the app waited for a pause in the typing, and that the
  // single letter before it was never sent.
  expect(await person.calls(/users.search/)).toHaveLength(1);
  await expect(page.getByText('Inget resultat')).toBeVisible();

  await control.post('fail', { path: '/palvo/users/me/friends/tuva/request', status: 500 });
  // The first request is refused, and the button has to be there again for the second. Once that
  // is accepted the row has no buttons left.
  await button(page, 'Lägg till tuvatjo').click();
  await button(page, 'Lägg till tuvatjo').click();
  await expect.poll(async () => (await person.me()).friends.tuva?.state).toBe('REQUEST_SENT');
  await expect(row(search(page), 'tuvatjo').getByRole('button')).toHaveCount(0);

  // The viewer's own name finds nobody.
  await searchesFor(page, 'LoSandvik');
  await expect(page.getByText('Tyvärr hittade vi ingen vän')).toBeVisible();
  expect(await saidLast(page)).toMatch(/^Tyvärr hittade vi ingen vän/);
  await control.post('fail', { path: '/palvo/users/search/', status: 500 });
  await searchesFor(page, 'vera');
  // A failed search must not claim that nobody was found, so the help shows instead.
  await expect(help).toBeVisible();
  await control.post('expire');
  // The token has expired, yet the search succeeds and the typed word is kept.
  await button(page, 'Sök').click();
  await expect(button(page, 'Ta bort VeraVisslar')).toBeVisible();
  await expect(field).toHaveValue('vera');
  await typeInto(field, 've');
  // Back to a single letter, which is too short for a search, so the results make way for the
  // help.
  await page.keyboard.press('Backspace');
  await expect(help).toBeVisible();

  await button(page, 'Bjud in dina vänner').click();
  expect(await page.evaluate(() => window.app.device.share.given)).toMatchObject([
    {
      title: 'Dadaravurov',
      message: expect.stringContaining('roligare tillsammans'),
      url: 'https://kvintora.example/app/android',
    },
  ]);
  // This browser has no share sheet, so the app copies the invitation.
  const told = page.getByRole('alertdialog', { name: /^Inbjudan har kopierats/ });
  await button(told, 'Stäng').click();
  await search(page).getByRole('button', { name: 'Gå tillbaka' }).click();
  await expect(row(page, 'tuvatjo')).toContainText('väntar');
});

test('the list outlives a service that is down, and never reaches the next viewer', async ({
  person,
  control,
}) => {
  const { page } = person;
  // The first two calls fail. The app then asks again by itself, and that answer is held back.
  const address = '**/users/me/friends';
  const letThrough = await holdsAnswer(page, address);
  let failures = 0;
  // Playwright asks the route added last first, so this one answers two calls with 500. From the
  // third on, fallback hands them to the route above, which holds the answer.
  await page.route(address, (route) =>
    ++failures > 2 ? route.fallback() : route.fulfill({ status: 500 }),
  );
  const before = (await control.log(0, LIST)).length;
  await person.restarts();
  await goTo(page, '/account/Friends');
  await startsWith(page, LOS);
  // The two failed calls never get as far as the service. A longer log therefore means that the
  // app has asked a third time and its answer is now being held.
  await expect.poll(async () => (await control.log(0, LIST)).length).toBeGreaterThan(before);

  await person.signsOut();
  await arrives(person, 'otto');
  const late = page.waitForEvent('requestfinished', (request) =>
    request.url().endsWith('me/friends'),
  );
  // The answer meant for lo comes loose only when otto is signed in. None of lo's friends may show
  // up in otto's list because of it.
  letThrough();
  await late;
  await goTo(page, '/account/Friends');
  await startsWith(page, ['Dina vänner', 'LoSandvik', 'Dina artistvänner']);

  await control.post('user', { userId: 'otto', friends: [] });
  await returns(person);
  // Without friends their heading goes too, so the list begins with the artists.
  await expect.poll(async () => (await listed(page))[0]).toBe('Dina artistvänner');
});

test('two viewers become friends from two devices', async ({ person, control, newDevice }) => {
  const tuva = await newDevice();
  const other = tuva.page;
  // Gives tuva a single friend, otto, so that she and lo start as strangers.
  await control.post('user', { userId: 'tuva', friends: ['otto'] });
  await arrives(tuva, 'tuva');

  await goTo(person.page, '/friend/tuva');
  await button(person.page, 'Lägg till vän').click();
  await expect(person.page.getByText('Avbryt förfrågan')).toBeVisible();
  await expect.poll(async () => (await person.me()).friends.tuva?.state).toBe('REQUEST_SENT');

  // Her device learns of the request on returning to the app, just as lo's device below learns of
  // her answer.
  await returns(tuva);
  await expect(banner(other)).toBeVisible();
  await goTo(other, '/friend/lo');
  await expect(other.getByText('Bli min vän?')).toBeVisible();
  await isAccessible(other);
  await other.getByText('Jepp!').click();
  await expect(other.getByText('VÄN', { exact: true })).toBeVisible();
  await expect(other.getByRole('tab')).toHaveText(['Profil', 'Vänner', 'Troféer']);
  await other.close();

  await returns(person);
  await expect(button(person.page, 'Ta bort vän')).toBeVisible();
});
