/*
 * Checks what stands at the top of the feed and how it follows events: the live header, the
 * widgets, videos, fresh posts and the way into a chat. The tests play the server, by publishing
 * posts and schedules or changing the contest's state, and then read the screen, the app's store
 * or the log of requests. Much of this moves by itself, so many checks poll or try again rather
 * than look once. Times in schedules are in seconds.
 */
import { PICKS, publishPlaces } from '../predictions/steps';
import { fingerOn, swipeToPrevious, seesFirst } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { show, trackedEvents } from '../support/phone';
import { freezes, takesClock } from '../support/time';
import { pathOf } from '../support/way';
import { expect, test } from './reader';

test.use({ hasTouch: true });

test('the live header names what it shows, and leads there', async ({ reads, page }) => {
  const lo = await reads('lo', { o: 304 });
  const row = page.getByTestId('live-header').getByRole('link');
  await row.getByText('Orkan i ett vattenglas').click();
  await lo.isAt('/vote');
  await lo.goesTo('/feed');
  await lo.sees({ o: 0 });
  await expect(page.getByText('KVÄLLENS STARTFÄLT')).toBeVisible();
  const carousel = page.getByTestId('carousel');
  const named = async () => Number(await row.getByRole('img').getAttribute('aria-label'));
  const first = await named();
  // The carousel moves on by itself, through the numbers 1 to 7 in a ring: 3 is followed by 4, and
  // 7 % 7 + 1 makes 1 follow 7.
  await expect.poll(named, { intervals: [100] }).toBe((first % 7) + 1);

  // Swipe back from the song with which the carousel began. It may move on by itself between two
  // swipes, so try until it is there.
  await expect(async () => {
    const before = await named();
    await swipeToPrevious(carousel);
    // One step back in the same ring: from 4, (4 + 5) % 7 + 1 is 3, and from 1 it is 7.
    await expect.poll(named, { timeout: 1500 }).toBe(((before + 5) % 7) + 1);
    expect(before).toBe(first);
  }).toPass({ intervals: [0] });
  await expect(async () => {
    // The number is read again on each try, because the carousel may move between the reading and
    // the check.
    const slide = carousel.locator(`img[src*="/3${await named()}_live"]`);
    await expect(slide).toBeInViewport({ ratio: 0.6, timeout: 500 });
  }).toPass();
  await row.click();
  await expect.poll(() => pathOf(page)).toMatch(/^\/artistinfo\/30\d\/3$/);
});

test('one video plays at a time, also without its poster, and none beside the live TV', async ({
  reads,
  page,
  control,
}) => {
  const lo = await reads();
  const films = () => control.log(0, /clips/);
  // Without its poster, the second video must still offer its button.
  await control.post('fail', { path: '/video/clip32', status: 500 });
  await lo.publishes(
    'two',
    ['clip35', 'clip32', 'soon'].map((id) => ({ type: 'video', id })),
  );
  const [one, two, soon] = [0, 1, 2].map((place) => lo.post('two').getByTestId('video').nth(place));
  await expect(one.locator('img')).toBeAttached();
  await expect(lo.button('Spela video', two)).toBeAttached();
  expect(await films()).toEqual([]);

  for (const player of [one, two]) {
    await lo.button('Spela video', player).click();
    await expect(player.locator('video')).toHaveJSProperty('paused', false);
  }
  // Starting the second video must end the first, which shows its poster again and leaves a single
  // `video` element on the page.
  await expect(one.locator('img')).toBeAttached();
  await expect(page.locator('video')).toHaveCount(1);
  await expect(soon.getByRole('button')).toHaveCount(0);
  await lo.button('SE LIVE').click();
  await expect.poll(() => lo.person.state('life.chatoverlay')).toBe(true);
  await expect(lo.post('two').locator('video')).toHaveCount(0);
  const events = await trackedEvents(page);
  // The first clip was pushed aside by the second and not stopped by hand, but it still has to
  // report its exit, with the position as a whole number.
  const heard = events.filter(({ contentId }) => contentId === 'clip35');
  expect([heard[0].action, heard.at(-1).action]).toEqual(['start', 'exit']);
  expect(Number.isInteger(heard.at(-1).currentPosition)).toBe(true);
});

test('a finger at the top reacts to the post that it was put on, and a new one waits', async ({
  reads,
  page,
}) => {
  const lo = await reads();
  const before = (await lo.sent('OnCreateUserFeedPost')).length;
  await takesClock(page);
  // One more subscription is awaited, because posts published before it begins could be missed.
  await lo.hasSent('OnCreateUserFeedPost', before + 1);
  await lo.publishes('first', 'Strax');
  const button = lo.button('Reagera', lo.post('first'));
  await seesFirst(button);
  await freezes(page);

  const finger = await fingerOn(button);
  await lo.publishes('new', 'Nyss');
  // The new post has to be in the store while the finger is still down. With the clock frozen,
  // `runFor` moves the page's time on by 300 ms before and after the release, so the order of
  // touch, arrival and release is fixed.
  await expect.poll(() => lo.person.state('feed.posts.global:new.id')).toBe('new');
  await page.clock.runFor(300);
  await finger.lift();
  await page.clock.runFor(300);
  await expect(lo.post('new')).toBeInViewport();
  await expect
    .poll(() => lo.sent('CreateGlobalPostLike'))
    .toMatchObject([{ input: { globalPostLikePostId: 'first' } }]);
});

test('a chat post opens its chat, whatever is on', async ({ reads, control, page }) => {
  const lo = await reads();
  await lo.button('Öppna chatten', await lo.finds('ask')).click();
  const now = Math.floor(Date.now() / 1000);
  const other = { title: 'Direkt', videoId: 'tvfilm', live: 1, lrId: 'lr2' };
  // A broadcast that began a second ago and lasts ten more minutes, with a chat of its own, `lr2`.
  // The chat opened from the post must stay `lr1`.
  const schedule = JSON.stringify([{ ...other, startTime: now - 1, endTime: now + 600 }]);
  await expect(async () => {
    await control.post('event', { field: 'onCreateStream', payload: { schedule } });
    const field = page.getByRole('textbox', { name: 'Skriv här' });
    await expect(field).toBeVisible({ timeout: 2000 });
  }).toPass();
  expect(await lo.person.state('lrChat.activeLR')).toEqual({
    stream: 'lr1',
    name: 'Ask me anything',
  });
});

test('who waits on the start page sees their first result as soon as it is judged', async ({
  reads,
  control,
}) => {
  // The person has no picks for contest 2, so that of contest 3 is their first result.
  await control.post('user', { userId: 'lo', predictions: { 2: null, 3: PICKS } });
  const lo = await reads('lo', { o: 0, p: [4], pr: 2 });
  const card = lo.button(/Tippningen|DITT RESULTAT/);
  await expect(card).toHaveText('Tippningen är stängd');
  // The mark leaves out earlier requests. The app must have asked before the places are published,
  // so that the card can't owe its result to a first question that came late.
  const since = await control.mark();
  await lo.person.directs({ pr: 3 });
  await expect.poll(() => control.count(/prediction\/get/, since)).toBeGreaterThan(0);
  await publishPlaces(control);
  await expect(card).toContainText('Deltävling 3');
});

test('between the broadcasts the widgets tell what is on, and keep their room', async ({
  reads,
  page,
  control,
}) => {
  const lo = await reads('lo', { l: 0 });
  const [tv, party, tippa] = [/JUST NU/, /st är live/, /tippa|Tippningen/i].map((name) =>
    lo.button(name),
  );
  // The live TV's card has space for the next programme only if no watch party is beside it.
  await expect(party).toContainText('1 st är live');
  const groups: any[] = await lo.person.state('group.groups');
  // Late enough for all parties to be over.
  await lo.person.dispatch('onGetWatchParties', { parties: [], now: 1e15 });
  await expect(tv).toContainText(/NÄSTA: (Repetitionerna|Fråga artisterna)/);
  await isAccessible(page);
  const place = await lo.post('welcome').boundingBox();
  // In the background the live TV's card goes, but the post must stay exactly where it was, so the
  // card's room has to remain.
  await show(page, 'background');
  await expect(tv).toHaveCount(0);
  expect(await lo.post('welcome').boundingBox()).toEqual(place);
  await show(page, 'active');
  // The second of each: on its return the app subscribes anew and also asks for the stream, which
  // may have changed meanwhile.
  await lo.hasSent('OnCreateStream', 2);
  await lo.hasSent('GetStream', 2);

  const now = Math.floor(Date.now() / 1000);
  // This programme ends five seconds from now and nothing follows it, so the card has to change to
  // its empty text without another event.
  const schedule = JSON.stringify([
    { title: 'Sista stunden', startTime: now - 9, endTime: now + 5 },
  ]);
  await control.post('event', { field: 'onCreateStream', payload: { schedule } });
  await expect(tv).toContainText('Sista stunden');
  await expect(tv).toContainText('Ingen sändning');

  const [start, end] = [now - 60, now + 600].map((time) => new Date(time * 1000).toISOString());
  const watchParties = [{ wpId: 'w', groupId: 'soffan', start, end }];
  // Only one group gets the party, which runs from a minute ago to ten minutes ahead; the others
  // stay as they were.
  const items = groups.map((one) => (one.groupId === 'soffan' ? { ...one, watchParties } : one));
  await lo.person.dispatch('onGetGroups', { groups: { items } });
  const widths = (...cards: (typeof tv)[]) =>
    Promise.all(cards.map(async (card) => (await card.boundingBox())!.width));
  // While a party is on, its card and that of the live TV are narrow and the third is wide. Once
  // `l` is 1, the third is as narrow as the party's.
  await expect.poll(() => widths(tv, party, tippa)).toEqual([195, 195, 400]);
  await lo.sees({ l: 1, p: [] });
  await expect(tippa).toHaveText('Tippningen är stängd');
  expect(await widths(party, tippa)).toEqual([195, 195]);
  await lo.sees({ l: 0, c: 2, pr: 2 });
  await expect(lo.button(/DITT RESULTAT/)).toContainText('Deltävling 2');
  await expect(party).toContainText('2 st är live');
  await party.click();
  await page.getByRole('dialog').getByRole('link').last().click();
  await lo.isAt('/groups/soffan/isChat');
  await lo.goesTo('/feed');
  await page.getByRole('button', { name: 'BIDRAG' }).first().click();
  await lo.isAt('/gamestate');
});
