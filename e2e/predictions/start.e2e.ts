/*
 * Checks the start page of the predictions, with its four highscore lists, the friends' tab of a
 * single competition, and the sharing of predictions and results. `arrive` prepares the server and
 * signs the person in before a page opens. The tests then compare the visible rows with what the
 * server was asked, since a list should be fetched only when it is needed. Scroll positions are
 * measured at rest, so that movement still under way doesn't count.
 */
import sharp from 'sharp';

import { expect, test } from '../support/app';
import { heading, picture, restingTop, text } from '../support/eyes';
import { button, fingerOn, goBack } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { rests } from '../support/time';
import { goTo, isAt } from '../support/way';
import { arrive, bySlot, PICKS } from './steps';

const START = '/prediction/start';
/**
 * Rows inside a hidden part of the page are left out, so counts and texts concern only the list in
 * front.
 */
const ROWS = '[data-testid=standing]:not([aria-hidden=true] *)';

test('the friends’ tab lists the best first, and asks once a minute', async ({
  person,
  control,
}) => {
  const { page } = person;
  const friendsTab = () => page.getByRole('tab', { name: 'Vänners tippningar' }).click();
  const rows = page.locator('[aria-expanded]').filter({ hasText: /Vera|Otto|Signe/ });
  // The clock is replaced before the app opens, so that the minute further down can pass at once.
  await page.clock.install();
  await arrive(person, '/gamestate');
  // The friends must be known before their tab is opened, as its rows are built from them.
  await expect.poll(async () => Object.keys((await person.me()).friends ?? {})).toHaveLength(3);
  await control.post('fail', { path: '/friends/predictions', delayMs: 1500 });
  await goTo(page, '/prediction/2');
  await friendsTab();
  await expect(rows).toHaveText([
    /^VeraVisslar.*7.*70$/,
    /^Ottofon.*4.*46$/,
    /^signalsigne.*3.*36$/,
  ]);
  await rows.nth(0).click();
  await rows.nth(1).click();
  // Two rows were tapped but only one set of seven places shows, so opening the second closed the
  // first.
  await expect(picture(page, /^Plats/)).toHaveCount(7);
  await expect(picture(page, 'Plats 1, Melker Stormhatt')).toBeVisible();
  await isAccessible(page);

  await control.post('user', { userId: 'otto', predictions: { 4: PICKS.map((id) => id + 100) } });
  const openAnew = async () => {
    await button(page, 'Gå tillbaka').click();
    await expect(text(page, 'Topplista')).toBeVisible();
    await goTo(page, '/prediction/4');
    await friendsTab();
  };
  // Otto's new prediction for competition 4 stays unseen, because less than a minute has passed
  // since the last question. After the clock has moved on 60 seconds, the same steps show it.
  await openAnew();
  await expect(page.getByText('Hittar du inte dina vänner?')).toBeVisible();
  await page.clock.fastForward(60_000);
  await openAnew();
  await expect(rows).toHaveText(['OttofonOtto Björke']);
});

test('four lists, by arrows and by a swipe; each asks when its turn comes', async ({
  person,
  control,
}) => {
  const { page } = person;
  const rows = page.locator(ROWS);
  const list = (name: string) => page.getByRole('heading', { name, exact: true });
  await arrive(person, START);
  // The first ten rows and the person's own, which stands 23rd and therefore comes last.
  await expect(rows).toHaveCount(11);
  await expect(rows.first()).toContainText(/VeraVisslar.*140/);
  await expect(rows.nth(7)).toContainText('Dold användare');
  // A hidden user has no profile to open.
  await expect(rows.nth(7)).not.toHaveRole('link');
  await expect(rows.last()).toContainText(/^23LoSandvik/);
  await button(page, 'Se topp 100').click();
  await expect(rows).toHaveCount(100);
  // Paging through the first list must not fetch the other three.
  expect(await control.log(0, /scoreboard\/|friends\/predictions/)).toEqual([]);

  // Swipe further than half a page and stop before lifting the finger. The result of a flick would
  // depend on the machine's speed.
  const finger = await fingerOn(rows.nth(90).locator('> *').last());
  await finger.moveBy({ x: -300 });
  await rests(page, 300);
  await finger.lift();
  await expect(rows).toHaveText([/Vera.*140/, /Lo.*103/, /Signe.*73/, /Otto.*69/]);
  // The swipe began around row 91 and ended on a list of four. Without a scroll upwards its rows
  // would lie out of sight.
  await expect(rows.first()).toBeInViewport();

  // The county list fails however often it is asked for. It has to stay empty without an alert,
  // and the arrow must still lead past it.
  await control.post('fail', { path: '/static/scoreboard/county/7', status: 500, times: 1000 });
  await button(page, 'Nästa sida').click();
  await expect.poll(() => control.count(/scoreboard\/county/)).toBeGreaterThan(0);
  await expect(rows).toHaveCount(0);
  await button(page, 'Nästa sida').click();
  await expect(list('Kvarnhamn')).toBeVisible();
  await expect(rows.nth(6)).toContainText(/^7LoSandvik/);
  await expect(button(page, 'Nästa sida')).toHaveCount(0);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await isAccessible(page);
  await rows.first().click();
  await isAt(page, '/friend/vera');
});

test('going back finds the highscore list as it was left, a new visit the first ten rows', async ({
  person,
}) => {
  const { page } = person;
  const rows = page.locator(ROWS);
  await arrive(person, START);
  await button(page, 'Se topp 100').click();
  // Hidden users are no links, so this is the 61st row that can be opened and not simply row 61.
  const read = page.getByRole('link').and(rows).nth(60);
  await read.scrollIntoViewIfNeeded();
  const top = await restingTop(read);
  await read.click();
  await expect(page.getByRole('tab', { name: 'Profil' })).toBeVisible();
  await goBack(page);
  // All 100 rows must be back before the position is compared, because a list of 11 couldn't be
  // scrolled that far.
  await expect(rows).toHaveCount(100);
  expect(await restingTop(read)).toBe(top);

  await button(page, 'Nästa sida').click();
  const friends = [/Vera.*140/, /Lo.*103/, /Signe.*73/, /Otto.*69/];
  await expect(rows).toHaveText(friends);
  const place = await restingTop(rows.first());
  await rows.first().click();
  await isAt(page, '/friend/vera');
  await goBack(page);
  await expect(rows).toHaveText(friends);
  expect(await restingTop(rows.first())).toBe(place);
  await expect(rows.first()).toBeInViewport();

  // A detour and a new visit, unlike a step back, start over with the first list in its short
  // form.
  await goTo(page, '/faq');
  await goTo(page, START);
  await expect(rows).toHaveCount(11);
  await expect(text(page, 'Sverige')).toBeInViewport();
});

test('a second tap on an arrow hits it again, however short the next list is', async ({
  person,
  control,
}) => {
  const arrow = button(person.page, 'Nästa sida');
  // With a single friend the second list has two rows, while the third has ten. The arrow must
  // rest at the same height under both.
  await control.post('user', { userId: 'lo', friends: ['vera'] });
  await arrive(person, START);
  await arrow.evaluate((element) => element.scrollIntoView());
  const top = await restingTop(arrow);
  for (const list of [[/Vera.*140/, /Lo.*103/], Array(10).fill(/./)]) {
    await arrow.click();
    await expect(person.page.locator(ROWS)).toHaveText(list);
    expect(await restingTop(arrow)).toBe(top);
  }
});

test('an arrow counts also while a swipe is still coming to rest', async ({ person }) => {
  const { page } = person;
  const rows = page.locator(ROWS);
  await arrive(person, START);
  await expect(rows).toHaveCount(11);
  const finger = await fingerOn(rows.nth(5));
  await finger.moveBy({ x: -300 });
  await rests(page, 300);
  await finger.lift();
  // Press from inside the page: a press from outside might come after the list has stopped.
  await button(page, 'Nästa sida').evaluate(async (arrow: HTMLElement) => {
    // After 50 milliseconds the list is still gliding from the swipe. The swipe leads to the
    // friends' list and the arrow one further, to the county, so neither may swallow the other.
    await new Promise((done) => setTimeout(done, 50));
    arrow.click();
  });
  await expect(page.getByRole('heading', { name: 'Kvarnlands län' })).toBeInViewport();
});

test('however far a swipe would carry, it stops at the next list', async ({ person }) => {
  const rows = person.page.locator(ROWS);
  await arrive(person, START);
  await expect(rows).toHaveCount(11);
  // For the browser this is the same as a flick, but it doesn't depend on the machine's speed.
  await rows.first().evaluate((row) => {
    // Climbs from the row to the element that snaps sideways. One scroll of three page widths must
    // still end at the second list.
    let pages: Element = row;
    while (!getComputedStyle(pages).scrollSnapType.includes('x')) pages = pages.parentElement!;
    pages.scrollBy({ left: 3 * pages.clientWidth });
  });
  await expect(rows).toHaveText([/Vera.*140/, /Lo.*103/, /Signe.*73/, /Otto.*69/]);
});

test('the friends’ list fills when the friends come after it', async ({ person, page }) => {
  const rows = page.locator(ROWS);
  let letThrough = () => {};
  // The executor runs at once, so `letThrough` already releases the request when the route is set
  // up.
  const held = new Promise<void>((done) => (letThrough = done));
  await page.route('**/friends/get', (call) => held.then(() => call.continue()));
  await arrive(person, START);
  // The wait starts before the tap so that a quick answer isn't missed. While the friends are held
  // back, only the person's own row can be shown.
  const asked = page.waitForResponse('**/friends/predictions');
  await button(page, 'Nästa sida').click();
  await asked;
  await expect(rows).toHaveText([/Lo.*103/]);
  letThrough();
  await expect(rows).toHaveText([/Vera.*140/, /Lo.*103/, /Signe.*73/, /Otto.*69/]);
});

test('a newcomer has no place, two lists until a postal code, and the rules to read', async ({
  person,
}) => {
  const { page } = person;
  await arrive(person, START, 'tuva');
  await expect(heading(page, 'Brons 3')).toBeVisible();
  for (const shown of ['Ingen placering än', 'Du lade tyvärr ingen tippning']) {
    await expect(text(page, shown)).toBeVisible();
  }
  // One step leads to the second and last list, since without a postal code there is no county or
  // municipality.
  await button(page, 'Nästa sida').click();
  await expect(button(page, 'Nästa sida')).toHaveCount(0);
  await person.does('updateProfile', { postal_code: '12345' });
  // Only the next login tells to which county and municipality the postal code belongs.
  await person.restarts();
  await goTo(page, START);
  // Two steps now reach the third list, which the postal code has added.
  for (let list = 1; list < 3; list++) await button(page, 'Nästa sida').click();
  await expect(page.getByRole('heading', { name: 'Kvarnlands län' })).toBeVisible();

  await button(page, 'info').click();
  const rules = page.getByRole('dialog', { name: 'Så fungerar Tippa' });
  await expect(rules.getByRole('img', { name: /\w/ })).toHaveCount(13);
  // The browser's step back leaves the rules open, and Escape closes them.
  await page.goBack();
  await isAccessible(page);
  await expect(rules).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(rules).toBeHidden();

  await person.calls();
  // With `pr` at 0 the page shows a notice instead of the standings, and the friends' predictions
  // aren't asked for.
  await person.directs({ pr: 0 });
  await expect(page.getByText('Här kommer du kunna se')).toHaveCount(1);
  await expect(page.locator(ROWS)).toHaveCount(0);
  await expect.poll(() => person.callNames(/prediction/)).toEqual(['GET /prediction/get']);
});

test('a prediction and a result go into a group, once', async ({ person, control }) => {
  const { page } = person;
  const dialog = page.getByRole('dialog');
  const shared = async () => (await control.log(0, /shareinchat/)).map(({ body }) => body);
  await arrive(person, START, 'lo', { predictions: { 3: PICKS } });
  await button(page, 'Dela tippning').click();
  // A list given to `toContainText` must match in order but allows further buttons, which is why
  // `Finalfesten` gets a check of its own. The empty text fits any button.
  await expect(dialog.getByRole('button')).toContainText([
    '',
    'Soffgruppen',
    'Fikarummets kör',
    'Vi på Skatvägen',
    'Dela utanför',
  ]);
  await expect(dialog).not.toContainText('Finalfesten');
  await isAccessible(page);
  await dialog.getByRole('button', { name: 'Soffgruppen' }).dblclick();
  await expect(dialog).toBeHidden();
  // The double tap may share only once.
  expect(await shared()).toEqual([
    { type: 'prediction', groupId: 'soffan', content: { cid: 3, prediction: bySlot(PICKS) } },
  ]);

  // After a failed call the dialog stays open with its alert, so that the same group can be tapped
  // again.
  await control.post('fail', { path: '/groups/shareinchat', status: 500 });
  await button(page, 'Dela resultat').click();
  await dialog.getByRole('button', { name: 'Fikarummets kör' }).click();
  await expect(dialog.getByRole('alert')).toContainText('Det gick inte att dela');
  await isAccessible(page);
  await dialog.getByRole('button', { name: 'Fikarummets kör' }).click();
  await expect(dialog).toBeHidden();
  // A list of small objects keeps this order. In a single object JavaScript would sort the numeric
  // keys and put 201 first.
  const result = [
    { 206: 1 },
    { 207: 0 },
    { 204: 1 },
    { 202: 0 },
    { 201: 0 },
    { 203: 1 },
    { 205: 1 },
  ];
  const sent = { type: 'predictionResults', groupId: 'koren' };
  const content = { cid: 2, score: 46, result };
  // The first entry is the prediction shared above. The failed attempt and the repeated one must
  // carry the same content.
  expect((await shared()).slice(1)).toEqual([
    { ...sent, content },
    { ...sent, content },
  ]);
});

test.describe('on a dense screen', () => {
  // With two device pixels to a CSS pixel a capture could come out twice as large, but the picture
  // must keep its size.
  test.use({ deviceScaleFactor: 2 });

  test('the picture is a story of 1080 x 1920, also after a capture that failed', async ({
    person,
  }) => {
    const { page } = person;
    const given = () => page.evaluate(() => window.app.device.share.given);
    const shareOutside = async () => {
      await button(page, 'Dela resultat').click();
      await button(page, 'Dela utanför Dadaravurov').click();
      await expect(page.getByTestId('sharePicture')).toHaveCount(0, { timeout: 30_000 });
    };
    await arrive(person, '/prediction/2');
    // Without its fonts the capture fails. Nothing may be shared then, and the alert has to say
    // so.
    await page.route('**/*.ttf', (route) => route.abort());
    await shareOutside();
    expect(await given()).toEqual([]);
    await expect(page.getByRole('alertdialog')).toContainText('Bilden kunde inte skapas.');
    await page.keyboard.press('Escape');

    // The second attempt must load the fonts afresh and not repeat the first failure.
    await page.unrouteAll();
    await shareOutside();
    const [{ url, ...texts }] = await given();
    expect(texts).toEqual({
      title: 'Kvintora!',
      subject: 'Missat Kvintora?? Då har vi nått för dig!',
    });
    // The picture comes as a data URL, whose base64 part follows the comma.
    const jpeg = Buffer.from(url.split(',')[1], 'base64');
    expect(await sharp(jpeg).metadata()).toMatchObject({
      format: 'jpeg',
      width: 1080,
      height: 1920,
    });
  });
});
