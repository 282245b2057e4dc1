/*
 * Browser tests for the start field, the artist pages and the row of seasons. Each test goes in
 * through `enter`, which puts the contest into a known state before the app starts. From there,
 * `control` publishes changed files, moves the contest on or makes requests fail while the page is
 * open. Since the page learns of this in its own time, the tests wait for a visible result, or
 * poll the store or the request log, before they check what must not have changed.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, test as base, type Control } from '../support/app';
import { restingTop } from '../support/eyes';
import { swipeToPrevious, tabTo } from '../support/hands';
import { heart } from '../support/hearts';
import { isAccessible } from '../support/isAccessible';
import { isKept } from '../support/isKept';
import { trackedEvents } from '../support/phone';
import { rests } from '../support/time';
import { goTo, isAt, isReady, pathOf } from '../support/way';

/**
 * The state that tests begin with. Here `c` names the current competition, so 3 puts "Deltävling
 * 3" at the top. Later posts give just the fields that change.
 */
const heat = { l: 1, v: 1, c: 3, r: '1:' };
/**
 * The function runs in the browser and can't see the test's variables, so the name goes in as an
 * argument. What returns is a serialised copy, so a slice kept in a variable doesn't follow later
 * changes.
 */
const slice = (page: Page, name: string) =>
  page.evaluate((key) => window.app.store.getState()[key], name);
/** Wait until the row has stopped moving, because a press before that doesn't count. */
async function press(card: Locator) {
  // Scrolling comes first because it may itself set the row in motion. The rest after it then
  // covers that movement too.
  await card.scrollIntoViewIfNeeded();
  await rests(card.page(), 300);
  await card.click();
}
/**
 * The name must match exactly, because "Final" would otherwise also find "Finalkval".
 */
const row = (page: Page, name: string) => page.getByRole('region', { name, exact: true });
/** The songs of a row, in order. */
const songs = async (page: Page, name: string) => {
  // This reads the cards that are there at that moment, without waiting. Callers first wait for
  // something visible, or poll.
  const labels = await row(page, name)
    .getByRole('link')
    .evaluateAll((cards) => cards.map((card) => card.getAttribute('aria-label')!));
  // A label begins with the artist. Dropping the first part and joining the others keeps what
  // follows the song, so a winner's label ends up as "Frukost klockan fyra, Plats 1".
  return labels.map((label) => label.split(', ').slice(1).join(', '));
};
/**
 * The pattern is tied to the end of the label alone, so it finds the button in both states, also
 * when "Ni är Vänner, " stands before the action.
 */
const followButton = (page: Page) => page.getByLabel(/(Ta bort|Lägg till) vän$/);
const headings = (page: Page) => page.getByRole('heading').allTextContents();
/**
 * Lists the season files asked for since a mark, by the part after "/static/", such as
 * "5/combined" or "offseason/4,3". Others, such as "features", don't match the pattern and stay
 * out.
 */
const staticCalls = async (control: Control, since = 0) =>
  (await control.log(since, /GET \/static\/(\d|off)/)).map(
    (call) => call.path.split('/static/')[1],
  );

/**
 * The order of `entries` is the order of the result: `results(3, [301, 302])` gives 301 an `fp` of
 * 1 and 302 an `fp` of 2.
 */
const results = (cid: number, entries: number[]) =>
  entries.map((eid, place) => ({ eid, cid, dn: 0, fp: place + 1, nr: 2 }));

/** Opens the app in the first round of the third competition, where the show stands still. */
const test = base.extend<{ enter: (to: string, userId?: string) => Promise<Page> }>({
  enter: ({ start, control }, use) =>
    use(async (to, userId) => {
      // The state is posted before the app starts, so that the first thing it loads is already the
      // third competition. The path is opened only when the app is ready.
      await control.post('state', { c: heat });
      const page = await start(userId);
      await isReady(page);
      await goTo(page, to);
      return page;
    }),
});

test('the season comes in one file, stays, and survives a damaged one', async ({
  open,
  control,
  enter,
}) => {
  const page = await enter('/gamestate');
  // Files of past seasons may be asked for as well, so only the names that begin with 5 are
  // compared.
  expect((await staticCalls(control)).filter((name) => name.startsWith('5'))).toEqual([
    '5/combined',
  ]);
  const lineup = await slice(page, 'lineup');
  expect([lineup.competitions.length, lineup.contestants.length, lineup.entries.length]).toEqual([
    7, 28, 28,
  ]);
  expect(lineup.images[31]).toEqual({
    square: '31_square-1',
    rect: '31_rect-1',
    live: '31_live-1',
    card: '31_card-1',
  });
  expect((await slice(page, 'results')).results).toHaveLength(14);

  await isKept(page);
  // The mark is taken before the app opens again. An empty list after it, together with the 28
  // entries, shows that the season came from what was kept and not from a request.
  const seq = await control.mark();
  await open();
  await isReady(page);
  expect(await staticCalls(control, seq)).toEqual([]);
  expect((await slice(page, 'lineup')).entries).toHaveLength(28);

  const damaged = { seasonId: 5, version: 99 };
  // The damaged answer must be in place before the file changes, because the change is what makes
  // the page ask. It has status 200, so only its content can give it away, and it is used once, so
  // a later request gets the real file.
  await control.post('fail', { path: '/static/5/lineup', status: 200, body: damaged, times: 1 });
  await control.post('file', { path: '5/lineup', merge: { year: 2031 } });
  await expect.poll(() => staticCalls(control, seq)).toContain('5/lineup');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  // The request has been made by now, and the old entries are still there. The year 2031 then
  // shows that the page asked again and took the sound file.
  expect((await slice(page, 'lineup')).entries).toHaveLength(28);
  await expect.poll(async () => (await slice(page, 'lineup')).year).toBe(2031);
});

test('the start field follows the contest from heat to final', async ({ control, enter }) => {
  const page = await enter('/gamestate');
  await expect(page.getByRole('heading', { name: 'Denna vecka - Deltävling 3' })).toBeVisible();
  // The current heat stands at the top, so the list of all start fields leaves out number 3.
  expect(await headings(page)).toEqual([
    'Denna vecka - Deltävling 3',
    'Artister vidare',
    'Final',
    'Finalkval',
    'Alla startfält',
    ...[1, 2, 4, 5].map((nr) => `Deltävling ${nr}`),
  ]);
  expect(await songs(page, 'Deltävling 3')).toHaveLength(7);
  const gone = ['Regnbron', 'Kvar när ljuset tänds', 'Elva sorters neon', 'Cykel utan broms'];
  expect(await songs(page, 'Final')).toEqual(gone);
  // Four songs have taken the first places, and the empty places 5 to 12 show their numbers. Read
  // without spaces, these become "56789101112". In the same way, places 5 to 10 are empty in
  // "Finalkval".
  await expect(row(page, 'Final')).toContainText('56789101112');
  await expect(row(page, 'Finalkval')).toContainText('5678910');
  await expect(row(page, 'Deltävling 5')).toContainText('Inväntar startfält');
  // Only a text that is nothing but the badge counts. The badges follow the order of the cards, so
  // the second and fourth songs of this heat went to the final.
  const badges = row(page, 'Deltävling 1').getByText(/^(Final|Kval)$/);
  expect(await badges.allTextContents()).toEqual(['Kval', 'Final', 'Kval', 'Final']);

  // Dates are in the contest's time zone. Results arrive while the page is open.
  const { competitions } = await control.published('5/lineup');
  competitions[0].st = '2025-02-01T20:00:00+01:00';
  await control.post('file', { path: '5/lineup', merge: { competitions } });
  await expect(row(page, 'Deltävling 1')).toContainText('Lördag 1/2');
  const { results: old } = await control.published('5/results');
  const third = results(3, [301, 302, 303, 304, 305, 306, 307]);
  // The old results are sent along with the new ones, so that the songs from the first two heats
  // keep their places in the final.
  await control.post('file', { path: '5/results', merge: { results: [...old, ...third] } });
  await expect(page.getByRole('heading', { name: 'Resultat - Deltävling 3' })).toBeVisible();
  // The first two of the third heat, 301 and 302, join the final after the four that were there.
  expect(await songs(page, 'Final')).toEqual([...gone, 'Tusen trianglar', 'Ropa så svarar jag']);

  // The final, with twelve artists, is over.
  const { entries } = await control.published('5/lineup');
  const artists = [11, 12, 13, 14, 15, 16, 17, 21, 22, 23, 24, 25];
  // Twelve new entries, 701 to 712, start in the order of `artists`. The result is that order
  // reversed, so 712 wins and 701 comes last. A page that showed the start order instead would
  // fail.
  const finalists = artists.map((coid, at) => ({ id: 701 + at, coid, cid: 7, sn: at + 1 }));
  const order = finalists.map(({ id }) => id).reverse();
  // The entries are published before the results that refer to them, and the contest moves to the
  // final last. Each competition also gets the start time of the first.
  await control.post('file', {
    path: '5/lineup',
    merge: {
      competitions: competitions.map((one: any) => ({ ...one, st: competitions[0].st })),
      entries: [...entries, ...finalists],
    },
  });
  await control.post('file', {
    path: '5/results',
    merge: { results: [...old, ...results(7, order)] },
  });
  await control.post('state', { c: { c: 7 } });
  await expect(page.getByRole('heading', { name: 'Resultat - Final' })).toBeVisible();
  await expect(page.getByText('Artister vidare')).toBeHidden();
  // The heading can change before the cards have their new order, so the first song is polled.
  await expect
    .poll(async () => (await songs(page, 'Final'))[0])
    .toBe('Frukost klockan fyra, Plats 1');
  // The winner's place is a picture with "1" as its text alternative, not a written number. That
  // is why the written places begin at 2.
  await expect(row(page, 'Final').getByAltText('1', { exact: true })).toBeVisible();
  expect(await row(page, 'Final').getByText(/^\d+$/).allTextContents()).toEqual([
    '2',
    '3',
    '4',
    '5',
  ]);
});

test('a competition that is still two weeks off is no competition of the week', async ({
  control,
  enter,
}) => {
  const page = await enter('/gamestate');
  await expect(page.getByText('Artister vidare')).toBeVisible();
  // Competition 5 becomes the current one, but no heading of the week appears. All five heats, the
  // third too, then stand in the general list.
  await control.post('state', { c: { c: 5 } });
  await expect(page.getByText('Artister vidare')).toBeHidden();
  const heats = [1, 2, 3, 4, 5].map((nr) => `Deltävling ${nr}`);
  expect(await headings(page)).toEqual(['Alla startfält', ...heats]);
});

test('without a start order all artists stand by title', async ({ control, enter }) => {
  const page = await enter('/gamestate');
  await control.post('file', {
    path: '5/lineup',
    merge: { season: { settings: { startOrder: false } } },
  });
  // The heading shows that the new setting has arrived. Only then do the positions of the cards
  // mean anything.
  await expect(page.getByRole('heading', { name: 'Alla bidrag' })).toBeVisible();
  const cards = page.getByRole('link', { name: /, / });
  await expect(cards).toHaveCount(28);
  // The three titles follow their character codes: z is 122, Ä is 196 and Å is 197.
  await expect(cards.nth(24)).toContainText('zebra på rymmen');
  await expect(cards.nth(25)).toContainText('Älgar i dimma');
  await expect(cards.nth(26)).toContainText('Ångbåten tutar');
  await press(cards.nth(27));
  // Without a start order, the path ends in 0 instead of the number of a competition, and the page
  // has no "Röster" tab.
  await isAt(page, '/artistinfo/407/0');
  await expect(page.getByText('Om artisten')).toBeVisible();
  await expect(page.getByRole('tab')).toHaveText(['Artist info', 'Aktivitet']);
});

test('past seasons are read at each visit, and lead back to where one was', async ({
  control,
  enter,
}) => {
  const page = await enter('/gamestate/4');
  await expect(row(page, 'Final')).toContainText('SverigeOdessa Vingåker-Blom');
  expect((await staticCalls(control)).at(-1)).toBe('offseason/4,3');
  // The wheel scrolls whatever lies under the pointer, so the pointer has to be over the list
  // first.
  await page.mouse.move(200, 800);
  await page.mouse.wheel(0, 650);
  const card = page.getByRole('link', { name: /Månsken över macken/ });
  await expect(card).toBeInViewport();
  // The card must stand still before it is measured. Its box is relative to the window, so the
  // same `y` after going back means the same scroll position, to within half a pixel.
  await restingTop(card);
  const place = await card.boundingBox();
  await card.click();

  // An artist of a past season can be read about, but neither followed nor voted for, so a single
  // tab is left.
  await expect(page.getByRole('tab')).toHaveText(['Artist info']);
  await expect(page.getByText('Låttext')).toBeVisible();
  await expect(page.locator('img[src*="31_rect-2-750.jpg"]').first()).toBeAttached();
  await expect(followButton(page)).toBeHidden();
  await expect(page.getByText('Rösta', { exact: true })).toBeHidden();
  // This page has no path, so the test of every screen doesn't open it.
  await isAccessible(page);
  await page.getByLabel('Gå tillbaka').click();
  await expect(card).toBeInViewport();
  await expect.poll(async () => (await card.boundingBox())!.y).toBeCloseTo(place!.y, 0);

  await press(page.getByRole('link', { name: /Vågen vände/ }));
  await expect(page.getByText('Ingen information om den här artisten')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Spela video' })).toBeVisible();
  // Opened by its path, the page of a past artist gives way to the start field.
  await goTo(page, '/offseason_artistinfo/305/3');
  await isAt(page, '/gamestate');

  // One good visit comes before the failing one. If the page reused what it read then, the failure
  // would go unnoticed and the old season would still show.
  await goTo(page, '/gamestate/4');
  await expect(row(page, 'Final')).toContainText('SverigeOdessa');
  await control.post('fail', { path: '/static/offseason/4,3', status: 500 });
  await goTo(page, '/gamestate/4');
  await expect(page.getByRole('heading', { name: /Denna vecka/ })).toBeVisible();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  // A season that doesn't exist ends like one that can't be read: the current season shows.
  await goTo(page, '/gamestate/99');
  await expect(page.getByRole('heading', { name: /Denna vecka/ })).toBeVisible();
});

test('going back finds each row where it was swiped to, with its pictures', async ({ enter }) => {
  const page = await enter('/gamestate');
  const lastCard = (name: string) => row(page, name).getByRole('link').last();
  const left = async (name: string) => (await lastCard(name).boundingBox())!.x;
  const heats = ['Deltävling 1', 'Deltävling 2'];
  const begin = await left(heats[0]);
  await row(page, heats[0]).hover();
  // Scrolling 200 pixels to the right moves the last card 200 to the left, hence `begin - 200`
  // below. The second row is moved in another way, until its last card is in view.
  await page.mouse.wheel(200, 0);
  await lastCard(heats[1]).scrollIntoViewIfNeeded();
  await rests(page, 300);
  // Both rows are measured after they have come to rest, because these numbers are what going back
  // has to restore.
  const places = await Promise.all(heats.map(left));
  expect(places[0]).toBe(begin - 200);
  await press(lastCard(heats[1]));
  await expect(page.getByText('Om artisten')).toBeVisible();
  await page.getByLabel('Gå tillbaka').click();
  await expect(lastCard(heats[1])).toBeInViewport();
  await expect.poll(() => Promise.all(heats.map(left))).toEqual(places);
  await expect(lastCard(heats[1]).locator('img[src*="_card-"]')).toBeVisible();

  // Opening the start field by its path is a new visit, not a way back, so the row is at its
  // beginning again.
  await goTo(page, '/faq');
  await goTo(page, '/gamestate');
  await expect(lastCard(heats[0])).toBeAttached();
  await rests(page, 300);
  expect(await left(heats[0])).toBe(begin);
});

test('the carousel goes back from a season that could not be read, and stays there when it comes', async ({
  control,
  enter,
}) => {
  // So many failures cover the attempts that the page makes until the test lifts them.
  await control.post('fail', { path: '/static/offseason/4,3', status: 500, times: 1000 });
  const page = await enter('/gamestate');
  await expect.poll(() => control.count(/offseason/)).toBeGreaterThan(0);
  const seasons = page.getByTestId('seasons');
  // The array stays in the browser, where the listener goes on filling it, and each `jsonValue`
  // fetches a fresh copy. This way the test can see a position that the list held only briefly.
  const places = await seasons.evaluateHandle((list) => {
    const seen: number[] = [];
    list.addEventListener('scroll', () => seen.push(Math.round(list.scrollLeft)));
    return seen;
  });
  // Click the edge of the next cover.
  await page.mouse.click(415, 250);
  // The list first has to reach the next cover, at 280, and then return to 0. Checking only for 0
  // would also pass if the click had done nothing.
  await expect.poll(() => places.jsonValue()).toContain(280);
  await expect.poll(async () => (await places.jsonValue()).at(-1)).toBe(0);
  await control.post('fail', { path: '/static/offseason/4,3', times: 0 });
  // The covers show that the season can be read now. The last position must still be 0, so its
  // arrival didn't move the list again.
  await expect(seasons.getByRole('button', { name: /^Kvintora/ })).toHaveCount(3);
  await expect(page.getByRole('heading', { name: /Denna vecka/ })).toBeVisible();
  expect((await places.jsonValue()).at(-1)).toBe(0);
});

test('the keyboard alone leads past the other seasons to an artist, and chooses one by a press', async ({
  enter,
}) => {
  const page = await enter('/gamestate');
  const seasons = page.getByTestId('seasons');
  const covers = seasons.getByRole('button', { name: /^Kvintora/ });
  const chosen = seasons.getByRole('button', { pressed: true });
  // `covers.all()` further down doesn't wait, so all three covers must be there before the loop.
  await expect(covers).toHaveCount(3);
  const thisYear = await chosen.getAttribute('aria-label');
  for (const cover of await covers.all()) {
    await tabTo(cover);
    // Longer than the page needs to take a swipe for a choice.
    await rests(page, 300);
  }
  await tabTo(row(page, 'Deltävling 3').getByRole('link').first());
  await expect(page.getByRole('heading', { name: /Denna vecka/ })).toBeVisible();
  // `chosen` is looked up anew, so this compares the cover pressed now with the one pressed
  // before. Moving the focus scrolls the list, but must not choose, and the chosen cover must be
  // back in full view.
  await expect(chosen).toHaveAccessibleName(thisYear!);
  await expect(chosen).toBeInViewport({ ratio: 1 });

  // One step back from the first song leads to the last cover. Focus alone leaves the choice as it
  // is, even after a rest, and Enter then makes it.
  await page.keyboard.press('Shift+Tab');
  await expect(covers.last()).toBeFocused();
  await rests(page, 300);
  await page.keyboard.press('Enter');
  await expect(covers.last()).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByRole('heading', { name: /Denna vecka/ })).toBeHidden();

  // A swipe on a trackpad.
  await seasons.hover();
  // The covers are 280 pixels apart, so this moves from the third to the second, and the swipe
  // after it to the first.
  await page.mouse.wheel(-280, 0);
  await expect(covers.nth(1)).toHaveAttribute('aria-pressed', 'true');
  await swipeToPrevious(seasons);
  await expect(covers.first()).toHaveAttribute('aria-pressed', 'true');
});

test('a link to a past season shows it also where the list of seasons comes late', async ({
  control,
  enter,
}) => {
  await control.post('fail', { path: '/static/features', status: 500, times: 1000 });
  const page = await enter('/gamestate/4');
  await expect(page.getByTestId('seasons')).toBeVisible();
  await control.post('fail', { path: '/static/features', times: 0 });
  // The long timeout leaves room for the page to ask for the list again after the failures.
  await expect(row(page, 'Final')).toContainText('SverigeOdessa', { timeout: 30_000 });
});

test('an artist page offers every way to vote, as long as there is one', async ({
  control,
  enter,
}) => {
  const page = await enter('/artistinfo/302/3');
  await expect(page.getByRole('tab')).toHaveText(['Artist info', 'Röster', 'Aktivitet']);
  const texts = () => page.getByText(/./).allInnerTexts();
  const inOrder = [
    'Text & musik',
    'Rösta',
    'Klicka på Rösta-knappen ovan för att hjärtrösta.',
    'Du kan även ringa och rösta:',
    '099-333 44 02',
    '9,90 kr per samtal\n9,03 går till Donavik',
    '099-111 22 02',
    '3,60 kr per samtal',
    'Ev. trafikavgifter kan tillkomma.',
    'Om artisten',
    'Låttext',
  ];
  // Only texts that match the list exactly are kept, in the order of the page. A missing text, a
  // second "Rösta" or two parts that changed places would all fail.
  await expect
    .poll(async () => (await texts()).filter((text) => inOrder.includes(text)))
    .toEqual(inOrder);
  await expect(page.getByText('Spela video')).toBeHidden();

  const numbers = page.getByText(/^099-/);
  const edges = await numbers.evaluateAll((all) => all.map((one) => one.getBoundingClientRect().x));
  // Comparing with two copies of the first edge checks two things: there are exactly two numbers,
  // and they begin at the same distance from the left.
  expect(edges).toEqual([edges[0], edges[0]]);
  // An entry listed in `vc` loses its voting, but the rest of its page stays. Entry 303 isn't
  // listed and still shows its numbers below.
  await control.post('state', { c: { vc: [302] } });
  await expect(numbers).toHaveCount(0);
  await expect(page.getByText('Rösta', { exact: true })).toBeHidden();
  await expect(page.getByText('Låttext')).toBeVisible();

  await goTo(page, '/artistinfo/303/3');
  await expect(numbers).toHaveText(['099-333 44 55', '099-111 22 55']);
  // The number to call depends on `r`: with "1:" it ends in 55, with "2:" in 56. The open page has
  // to follow, or people would call the wrong one.
  await control.post('state', { c: { r: '2:' } });
  await expect(numbers).toHaveText(['099-333 44 56', '099-111 22 56']);
  await control.post('state', { c: { v: 0 } });
  await expect(numbers).toHaveCount(0);

  // Neither an unknown entry nor entry 101 under competition 3 has a page. Both paths have to lead
  // elsewhere.
  for (const nowhere of ['/artistinfo/999/3', '/artistinfo/101/3']) {
    await goTo(page, nowhere);
    await expect.poll(() => pathOf(page)).not.toContain('artistinfo');
  }
});

test('a path opens a tab; a child has only one', async ({ open, enter, signIn }) => {
  const page = await enter('/artistinfo/303/3/Feed');
  await expect(page.getByText('Ajdå!')).toBeVisible();
  // Leaving the artist pages in between makes the next path open one anew. An unknown tab name
  // then falls back to the first tab.
  await goTo(page, '/feed');
  await goTo(page, '/artistinfo/302/3/Nonsens');
  await expect(page.getByText('Om artisten')).toBeVisible();

  await signIn('milo');
  await open();
  await isReady(page);
  // The path asks for a tab that a child doesn't have, and the page shows the only one there is.
  await goTo(page, '/artistinfo/302/3/Feed');
  await expect(page.getByRole('tab')).toHaveText(['Artist info']);
  await expect(followButton(page)).toBeHidden();
});

test('an artist is a friend until one says no, and twice', async ({ open, control, enter }) => {
  const page = await enter('/artistinfo/302/3');
  const follow = followButton(page);
  // GraphQL reports an error in the body, so the refusal has status 200 like a success.
  const refusal = { status: 200, body: { errors: [{}] } };
  await control.post('fail', { path: '/graphql', ...refusal, times: 1000 });
  await follow.click();
  await expect(page.getByText('Vill du sluta vara vän med Jonatan Ekoberg?')).toBeVisible();
  // Waiting begins before the press, because a request that went out earlier would be missed.
  const asked = page.waitForRequest((call) => !!call.postData()?.includes('CreateUserUnfollow'));
  await page.getByText('Ja, orka').click();
  await asked;
  // The button says "Ta bort vän" before the answer too. Only when loading has ended does the same
  // text prove that the refusal changed nothing.
  await expect.poll(async () => (await slice(page, 'life')).loader).toBe(false);
  await expect(follow).toHaveText('Ta bort vän');
  await expect(follow).toHaveAccessibleName('Ni är Vänner, Ta bort vän');

  await control.post('fail', { path: '/graphql', times: 0 });
  await follow.click();
  await page.getByText('Ja, orka').click();
  await expect(follow).toHaveText('Lägg till vän');
  await expect(follow).toHaveAccessibleName('Lägg till vän');
  // The request carries the artist's number, 32, not the entry number 302 from the path.
  expect((await control.sent('CreateUserUnfollow')).at(-1)).toEqual({ input: { ids: 32 } });

  // Opening the app again shows that the choice was stored and not just displayed. Becoming
  // friends again takes one press, without a question.
  await open();
  await isReady(page);
  await goTo(page, '/artistinfo/302/3');
  await expect(follow).toHaveText('Lägg till vän');
  await follow.click();
  await expect(follow).toHaveText('Ta bort vän');
});

test('the way back leads to the vote for whom one has just read about', async ({ enter }) => {
  const page = await enter('/vote/301');
  await expect(heart(page)).toBeVisible();
  await goTo(page, '/artistinfo/302/3');
  await page.getByLabel('Gå tillbaka').click();
  await isAt(page, '/vote/302');
  await expect(heart(page)).toHaveAccessibleName(/Ropa så svarar jag/);
  // This song isn't in today's competition, so the way back leads to the vote as it was.
  await goTo(page, '/artistinfo/401/4');
  await page.getByLabel('Gå tillbaka').click();
  await expect(heart(page)).toHaveAccessibleName(/Ropa så svarar jag/);
  // Someone who came from the start field goes back there, although 301 can be voted for today.
  await goTo(page, '/gamestate');
  await page.getByRole('link', { name: /Tusen trianglar/ }).click();
  await isAt(page, '/artistinfo/301/3');
  await page.getByLabel('Gå tillbaka').click();
  await isAt(page, '/gamestate/5');
});

test('artists who stand for countries show them', async ({ control, enter }) => {
  const page = await enter('/artistinfo/301/3');
  const headline = page.getByRole('heading').first();
  await expect(headline).toContainText('Liv Stjärnholm');
  // The setting arrives while the page is open, and the headline changes from the artist to the
  // country. Entry 303 still shows its artist with the setting on.
  await control.post('file', {
    path: '5/lineup',
    merge: { season: { settings: { includeCountry: true } } },
  });
  await expect(headline).toHaveText('Sverige');
  await goTo(page, '/artistinfo/303/3');
  await expect(headline).toContainText('Den Hemliga Hatten');
});

test('a film plays for one who presses, and stops for one who leaves', async ({ enter }) => {
  const page = await enter('/artistinfo/301/3');
  const film = page.locator('video');
  const isPlaying = () => film.evaluate((video: HTMLVideoElement) => !video.paused);
  const button = page.getByRole('button', { name: 'Spela video' });
  await button.click();
  await expect.poll(isPlaying).toBe(true);
  // The element itself is kept on `window`, because a locator finds only what is in the page. A
  // film taken out of it could otherwise still be playing unnoticed.
  await page.evaluate(() => {
    const other = document.querySelector('video')!;
    (window as any).film = other;
  });
  await page.getByRole('tab', { name: 'Aktivitet' }).click();
  await expect.poll(() => page.evaluate(() => (window as any).film.paused)).toBe(true);

  await page.getByRole('tab', { name: 'Artist info' }).click();
  await button.click();
  await expect.poll(isPlaying).toBe(true);
  // Playing on after a pause doesn't count as a new start.
  await film.evaluate((video: HTMLVideoElement) => (video.pause(), video.play()));
  const events = await trackedEvents(page);
  // Events carry their name in one of two places. Both names must occur twice, once for each press
  // of the button. Counting the start after the pause would make it three.
  const names = events.map((event) => event.name ?? event.product?.viewId);
  expect(names.filter((name) => name === 'artist-info-liv-stjarnholm')).toHaveLength(2);
  expect(names.filter((name) => name === 'klick:3:spela-video:liv-stjarnholm')).toHaveLength(2);

  await goTo(page, '/artistinfo/302/3');
  await expect(page.getByText('Om artisten')).toBeVisible();
  await expect(film).toHaveCount(0);
});

test('a message to everybody leads to the start field; a broken one is left out', async ({
  control,
  enter,
}) => {
  const page = await enter('/feed');
  const change = (merge: object) => control.post('file', { path: '5/results', merge });
  // Only the second message is usable: the text of the first isn't JSON, and the third has another
  // `t`. One teaser is therefore left in the store.
  await change({
    teasers: [
      { t: 's', l: 'app://vote', txt: 'Hej' },
      { t: 's', l: 'app://start-field', txt: '{"body":"Startfältet är klart"}' },
      { t: 'x', l: 'app://vote', txt: '{"body":"Nej"}' },
    ],
  });
  const banner = page.getByText('Startfältet är klart');
  await expect(banner).toBeVisible();
  await expect(page.getByText('Nej', { exact: true })).toBeHidden();

  const before = await slice(page, 'results');
  expect(before.teasers).toHaveLength(1);
  const seq = await control.mark();
  // Here the results are a string instead of a list. The test waits for the request before it
  // compares, since an unchanged store proves nothing until the page has asked for the broken
  // file.
  await change({ results: 'Hej' });
  await expect.poll(() => staticCalls(control, seq)).toContain('5/results');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  expect(await slice(page, 'results')).toEqual(before);
  await banner.click();
  await expect.poll(() => pathOf(page)).toMatch(/^\/gamestate/);
});
