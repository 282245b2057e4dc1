/*
 * Tests the list of posts in a real browser: what is being read must keep its place while posts
 * come and go, and going back must lead to where the viewer was. Most checks measure the place of
 * a post, change something, wait until the change has arrived, let the page rest and measure
 * again. Without that wait a check could pass before anything had happened. The later tests cover
 * broken posts, posts that arrive by themselves, and the filter while the service fails.
 */
import { restingTop } from '../support/eyes';
import { goBack, hold } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { rests } from '../support/time';
import { scans } from '../support/way';
import { expect, startPageStands, test } from './reader';

test('posts come and go at their place, and what is being read stands still', async ({
  reads,
  page,
  control,
}) => {
  const lo = await reads();
  for (const text of ['NU PÅ SCEN', 'SE LIVE', 'Glöm inte tippa'])
    await expect(page.getByText(text)).toBeInViewport();
  await expect(lo.post('welcome')).toBeInViewport();
  await isAccessible(page);

  const words = `:heart: Läs ${control.address}/a och rösta`;
  const picture = { type: 'image', content: `${control.address}/images/posts/stage.jpg,640,480` };
  // The same id is published twice, as if an event were repeated. The single deletion further down
  // must leave nothing of it.
  for (let time = 0; time < 2; time++)
    await lo.publishes('new', [{ type: 'text', content: words }, picture]);
  await expect(lo.post('new')).toContainText('❤️ Läs');
  // The content gives the picture's size as 640 by 480, so at a width of 370 its height must be
  // 370 * 480 / 640 = 277.5.
  expect(await lo.post('new').locator('img[src*=stage]').boundingBox()).toMatchObject({
    width: 370,
    height: 277.5,
  });
  // The wait for the new page starts together with the click, because a page that opened before
  // the wait would be missed.
  const [opened] = await Promise.all([
    page.context().waitForEvent('page'),
    lo.post('new').getByRole('link').click(),
  ]);
  await opened.waitForURL(`${control.address}/a`);
  await opened.close();

  const read = await lo.finds('jonatan');
  await lo.button('Spela video', read).click();
  // Asking also sets the film to loop. Otherwise it could reach its end during the test and count
  // as paused, though nothing had stopped it.
  const isPlaying = () =>
    page
      .locator('video')
      .evaluate((video: HTMLVideoElement) => ((video.loop = true), !video.paused));
  await expect.poll(isPlaying).toBe(true);
  const place = await read.boundingBox();
  await control.post('event', { field: 'onDeleteGlobalPost', payload: { id: 'new' } });
  await control.post('expire');
  await lo.publishes('next', 'Efter bytet');
  // The new post must be in the store before the place is measured, or the comparison would say
  // nothing about its arrival.
  await expect.poll(() => lo.person.state('feed.posts.global:next.id')).toBe('next');
  // The service has ended the subscription with the old token, and `hasSent` counts only those that
  // it accepts.
  await lo.hasSent('OnCreateGlobalPost', 1);
  await lo.hasSent('Connect', 1);
  await expect.poll(async () => Math.abs((await read.boundingBox())!.y - place!.y)).toBeLessThan(1);
  expect(await isPlaying()).toBe(true);

  await lo.finds('next');
  await expect(lo.post('new')).toHaveCount(0);
  // The list keeps the row that has the focus. A click on a text takes it away.
  await lo.post('next').getByText('Efter bytet').click();
  // On the way, the list reuses the row of the post with the video, which must end the video.
  await lo.finds('rut');
  await expect(page.locator('video')).toHaveCount(0);
});

test('a clip and a drawer at the very top stay under the hands, whatever comes', async ({
  reads,
  page,
}) => {
  const lo = await reads();
  await lo.publishes('clip', [{ type: 'video', id: 'clip35' }]);
  const clip = lo.post('clip');
  const list = page.getByTestId('posts').locator('> div').first();
  // Takes the clip's place, publishes three long posts, and waits for the last of them to reach
  // the store. The clip may then be off by less than half a point.
  const stands = async (what: string) => {
    const { y } = (await clip.boundingBox())!;
    for (const number of [1, 2, 3]) await lo.publishes(what + number, 'Nytt! '.repeat(99));
    await expect.poll(() => lo.person.state(`feed.posts.global:${what}3.id`)).toBe(what + 3);
    await rests(page, 500);
    expect((await clip.boundingBox())!.y).toBeCloseTo(y, 0);
  };
  await lo.button('Spela video', clip).click();
  const isPaused = () => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused);
  await expect.poll(isPaused).toBe(false);
  // This makes sure that the list is at its very top, where new posts would push the clip down if
  // nothing held it.
  expect(await list.evaluate(({ scrollTop }) => scrollTop)).toBe(0);
  await stands('loud');
  expect(await isPaused()).toBe(false);

  await list.evaluate((element) => element.scrollTo(0, 0));
  // The drawer belongs to a post at the top. Three more posts arrive while it is open, and the
  // reaction chosen after that must still be sent.
  await hold(lo.button('Reagera', lo.post('loud3')), () =>
    expect(page.getByRole('dialog')).toBeVisible(),
  );
  for (const number of [1, 2, 3]) await lo.publishes(`more${number}`, 'Nytt! '.repeat(99));
  await expect.poll(() => lo.person.state('feed.posts.global:more3.id')).toBe('more3');
  await rests(page, 500);
  await lo.button('Ledsen', page.getByRole('dialog')).click();
  await lo.hasSent('CreateGlobalPostLike', 1);
});

test('a clip makes no sound out of sight, though the list keeps its row for the focus', async ({
  reads,
  page,
}) => {
  const lo = await reads();
  const post = await lo.finds('jonatan');
  const clip = post.locator('video');
  const list = page.getByTestId('posts').locator('> div').first();
  const isPaused = () => clip.evaluate((film: HTMLVideoElement) => film.paused);
  async function scrollsOn() {
    await list.evaluate((element) => element.scrollBy(0, 2000));
    await expect(post).not.toBeInViewport();
  }

  // The film's answer is held back until the post is out of sight, so the play that was asked for
  // can only begin there. The click on the reaction moves the focus into the row, which makes the
  // list keep it.
  const letThrough = await holdsAnswer(page, '**/video/clip32');
  await lo.button('Spela video', post).click();
  await lo.button('Reagera', post).click();
  await expect(post.getByRole('img', { name: 'Din reaktion: Hjärta' })).toBeFocused();
  await scrollsOn();
  letThrough();
  // At 4 the browser has enough data to play on, so a film that is paused now is not just waiting
  // for its data.
  await expect(clip).toHaveJSProperty('readyState', 4);
  await rests(page, 500);
  expect(await isPaused()).toBe(true);

  // Coming back into sight must not start the film by itself. It takes another click.
  await clip.scrollIntoViewIfNeeded();
  await rests(page, 500);
  expect(await isPaused()).toBe(true);
  await clip.click();
  await expect.poll(isPaused).toBe(false);
  // With the loop, the pause after the next scroll can't come from the film having ended.
  await clip.evaluate((film: HTMLVideoElement) => void (film.loop = true));
  await scrollsOn();
  await expect.poll(isPaused).toBe(true);
  await expect(clip).toBeFocused();

  // A film in a window of its own is still seen.
  await clip.scrollIntoViewIfNeeded();
  await clip.click();
  await expect.poll(isPaused).toBe(false);
  await clip.evaluate((film: HTMLVideoElement) => film.requestPictureInPicture());
  await scrollsOn();
  await rests(page, 500);
  expect(await isPaused()).toBe(false);
  // The post is still out of sight here, so the film must pause once it has lost its own window.
  await page.evaluate(() => document.exitPictureInPicture());
  await expect.poll(isPaused).toBe(true);
});

test('going back leads to the post that was being read, a new visit to the top', async ({
  reads,
  page,
}) => {
  const lo = await reads();
  const read = await lo.finds('jonatan');
  const place = (await read.boundingBox())!.y;
  await lo.goesTo('/faq');
  // This long post arrives while the list is closed. Going back by the old scroll distance alone
  // would miss the place by its height, so the place has to follow the post.
  await lo.publishes('meanwhile', 'Nytt! '.repeat(99));
  await page.goBack();
  // Until the list shows, the post has no place. A browser scrolls by whole points, so the post may
  // be off by less than one.
  const way = async () => Math.abs(((await read.boundingBox())?.y ?? NaN) - place);
  await expect.poll(way).toBeLessThan(1);
  // The place can be right at first and still shift when rows get their final heights, so it is
  // measured again after a rest.
  await rests(page, 500);
  expect(await way()).toBeLessThan(1);

  await lo.goesTo('/faq');
  await lo.goesTo('/feed');
  await expect(lo.post('meanwhile')).toBeInViewport();

  // Whoever was at the very top comes back to the top, and sees what is new there.
  const heading = page.getByRole('heading', { name: 'Kvintoflödet' });
  const top = (await heading.boundingBox())!.y;
  await lo.goesTo('/faq');
  await lo.publishes('newer', 'Nytt! '.repeat(99));
  await page.goBack();
  await expect(lo.post('newer')).toBeInViewport();
  await rests(page, 500);
  expect((await heading.boundingBox())!.y).toBeCloseTo(top, 0);
});

test('going back leads to the same place below and amid a tall post', async ({ reads, page }) => {
  const lo = await reads();
  await lo.publishes('tall', 'Långt! '.repeat(450));
  const tall = lo.post('tall');
  await expect(tall).toBeInViewport();
  const list = page.getByTestId('posts').locator('> div').first();
  // Each number is where the lower edge of the post comes to stand, counted from the top of the
  // window. With y = 100 and a height of 3000, the first scroll is 100 + 3000 - 200 = 2900, which
  // leaves the edge at 200. The second is then -2800 + 3000 - 1100 = -900, so it goes back up into
  // the post.
  for (const end of [200, 1100]) {
    const { y, height } = (await tall.boundingBox())!;
    await list.evaluate((element, by) => element.scrollBy(0, by), y + height - end);
    await rests(page, 500);
    const place = (await tall.boundingBox())!.y;
    // Makes sure that the post begins far above the window, so that showing it from its start
    // would not pass as the same place.
    expect(place).toBeLessThan(-500);
    await lo.goesTo('/faq');
    await page.goBack();
    await expect(tall).toBeInViewport();
    await rests(page, 500);
    expect(Math.abs((await tall.boundingBox())!.y - place)).toBeLessThan(1);
  }
});

test('after an artist is removed, going back leads to where their post was', async ({
  reads,
  page,
}) => {
  const lo = await reads();
  await lo.publishes('first', 'Gissa! '.repeat(99), { type: 'ARTIST', userId: '33' });
  const list = page.getByTestId('posts').locator('> div').first();
  // The label changes once the artist is removed, so the pattern fits both wordings and finds the
  // same button before and after.
  const follow = page.getByLabel(/(Ta bort|Lägg till) vän$/);
  // Each row names the post that goes, its artist's page, the post to look at afterwards, and
  // where the top of that one must then be.
  for (const [gone, artist, left, place] of [
    ['jonatan', '/artistinfo/302/3', 'checkin', 0],
    // No post is above this one, so the next post takes its place.
    ['first', '/artistinfo/303/3', 'welcome', 60],
  ] as const) {
    const { y } = (await (await lo.finds(gone)).boundingBox())!;
    // Brings the post to 60 points below the top of the window: from y = 500 the list scrolls by
    // 440.
    await list.evaluate((element, by) => element.scrollBy(0, by), y - 60);
    await rests(page, 500);
    await lo.goesTo(artist);
    await follow.click();
    await lo.button('Ja, orka').click();
    await expect(follow).toHaveText('Lägg till vän');
    await goBack(page);
    await expect(lo.post(left)).toBeInViewport();
    await rests(page, 500);
    expect((await lo.post(left).boundingBox())!.y).toBeCloseTo(place, 0);
    await expect(lo.post(gone)).toHaveCount(0);
  }
});

test('going back leads to the tab of a page, and to its post', async ({ reads, page }) => {
  const lo = await reads();
  await lo.goesTo('/profile/900');
  await page.getByRole('tab', { name: 'Aktivitet' }).click();
  await lo.post('cards').getByText('91 reaktioner').scrollIntoViewIfNeeded();
  const place = await restingTop(lo.post('cards'));
  await lo.goesTo('/faq');
  await page.goBack();
  await expect(lo.post('cards')).toBeInViewport();
  expect(await restingTop(lo.post('cards'))).toBe(place);

  const open = page.getByRole('tab', { selected: true });
  // The same address opened as a new visit must start at the first tab, and not at the one that
  // going back has just restored.
  await lo.goesTo('/faq');
  await lo.goesTo('/profile/900');
  await expect(open).toHaveText('Information');

  for (const [path, tab] of [
    ['/groups/soffan', 'Medlemmar'],
    ['/friend/vera', 'Vänner'],
  ]) {
    await lo.goesTo(path);
    await page.getByRole('tab', { name: tab }).click();
    // Another page comes in between. It must open with its own first tab, and going back must
    // bring back the tab chosen before.
    await lo.goesTo('/friend/otto');
    await expect(open).toHaveText('Profil');
    await page.goBack();
    await expect(open).toContainText(tab);
  }
});

test('broken posts show what they can, and leave no gap', async ({ reads, page }) => {
  const lo = await reads();
  await lo.publishes('stage', 'x', { type: 'STAGE' });
  await lo.publishes('trophy2', 'x', { type: 'TROPHY', userId: 'vera' });
  await lo.publishes('stranger', '301', { type: 'VOTE', userId: 'tuva' });
  await lo.publishes('header', 'Utan huvud', { type: 'ARTIST', userId: '31', senderHeader: 'x{' });
  await lo.publishes('belief', '{', { type: 'REACTION_WINNER', userId: 'vera' });
  // None of these parts can be drawn: a null, a number, a text without content, and a poll whose
  // answers can't be parsed. The post itself must still show.
  await lo.publishes('blocks', [null, 7, { type: 'text' }, { type: 'poll' }], {
    poll: { pollId: 'p', question: 'Trasig?', answers: '{' },
  });
  await expect(lo.post('blocks')).toContainText('Inga reaktioner');
  await expect(page.getByText('Trasig?')).toHaveCount(0);
  await expect(await lo.finds('belief')).toContainText('Jag tror att den här låten vinner');
  await expect(await lo.finds('header')).toContainText('Utan huvud');
  // The first three posts were published after the welcome post and before this one, so they would
  // stand between the two. If this one starts at 300 and is 200 high, the welcome post must start
  // at 500, which leaves them no room at all.
  const [above, below] = [
    await lo.post('header').boundingBox(),
    await lo.post('welcome').boundingBox(),
  ];
  expect(below!.y - above!.y - above!.height).toBeCloseTo(0, 0);
});

test('a friend’s hearts and one’s own check-in arrive by themselves', async ({
  reads,
  page,
  control,
}) => {
  const lo = await reads();
  // The number of times the feed has been asked for is kept and compared at the end, so neither
  // post can have come by fetching the feed again.
  const asked = (await lo.sent('GetUserFeed')).length;
  const { accessToken } = await control.post('user', { userId: 'signe' });
  const query =
    'mutation { FEEDcreateUserPost(input: { userId: "signe", type: "VOTE", content: "302" }) { id } }';
  // The vote is sent with Signe's token and outside the app, so Lo's page can learn of it only
  // from the service.
  await page.request.post('/graphql', { headers: { authorization: accessToken }, data: { query } });
  const vote = page.getByRole('article').filter({ hasText: 'Ropa så svarar jag' });
  await expect(vote).toContainText('signalsigne');
  await expect(vote.locator('img[src*=red-heart]')).toHaveCount(5);
  await lo.button('Reagera', vote).click();
  await lo.hasSent('CreateUserPostLike', 1);

  await scans(page, 'ARENA-3');
  const own = page.getByRole('article').filter({ hasText: 'LoSandvik har checkat in på' });
  await expect(own).toContainText(/Kupolen vid kajen i\sKvarnhamn.*du$/);
  await expect(own.getByRole('button')).toHaveCount(0);
  await lo.hasSent('GetUserFeed', asked);
});

test('the filter is the viewer’s own, and kept posts stand while the service fails', async ({
  reads,
  page,
  control,
}) => {
  const lo = await reads();
  const box = (name: string) => page.getByRole('checkbox', { name, exact: true });
  const others = ['Kvintora', 'Bakom scenen', 'Lilla Kvintora'];
  await lo.button('Filter').click();
  // Four programmes are chosen and three dropped again, so only the last may be left in the
  // question to the service.
  for (const name of [...others, 'Efterfesten']) await box(name).click();
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(4);
  for (const name of others) await box(name).click();
  await lo.button('Klar').click();
  await expect.poll(() => lo.sent('GetGlobalFeed')).toContainEqual({ programs: '["ef"]' });
  await expect(lo.post('welcome')).toHaveCount(0);
  await lo.finds('queue');

  await lo.goesTo('/faq');
  // Waits until the feed has let go of its connection, so that the next visit has to start anew,
  // against a failing service.
  await lo.hasSent('Disconnect', 1);
  // The high count makes repeated attempts fail too, until the order with 0 times ends it.
  await control.post('fail', {
    path: '/graphql',
    field: 'FEEDlistGlobalPosts',
    status: 503,
    times: 1000,
  });
  await lo.goesTo('/feed');
  await expect(lo.post('clap')).toBeVisible();
  await lo.person.restarts();
  await startPageStands(page);
  // The kept posts do not outlast a restart, but the filter does, as the latest question shows.
  await expect(page.getByRole('article')).toHaveCount(0);
  expect((await lo.sent('GetGlobalFeed')).at(-1)).toEqual({ programs: '["ef"]' });

  await control.post('fail', { path: '/graphql', times: 0 });
  // Nothing is pressed or reloaded here, so the app must ask again by itself.
  await expect(page.getByRole('article')).not.toHaveCount(0);
  await lo.person.signsOut();
  await reads('vera');
});
