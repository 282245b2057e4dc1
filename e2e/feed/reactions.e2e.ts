/*
 * Plays a reader who reacts to posts and answers polls in the feed, and compares what the screen
 * shows with the operations that the app sent. The tests get their reader from `reads`, which
 * signs in and opens the feed; `finds` scrolls to a post, while `post` only names one. `sent`
 * lists the variables of the operations of one name, so comparing the whole list also tells that
 * nothing was sent twice. New posts and refusals come from the tests themselves, through
 * `publishes` and `control`.
 */
import { expect, test } from './reader';
import { saidLast } from '../support/eyes';
import { hold, pressByReader, tabTo, tap } from '../support/hands';
import { isAccessible } from '../support/isAccessible';

test('a reaction is sent once and stays with its post, wherever that stands', async ({
  reads,
  page,
}) => {
  const lo = await reads();
  const liv = await lo.finds('liv');
  await expect(liv).toContainText('41 reaktioner');
  // The second press follows at once, while the first may still be on its way. It must not count:
  // 41 becomes 42 and not 43, and `CreateGlobalPostLike` is expected only once below.
  await lo.button('Reagera', liv).dblclick();
  await expect(liv).toContainText('42 reaktioner');
  await expect(liv.getByTestId('face-lo')).toBeVisible();
  await expect(page.getByText('Gillade ett artistinlägg').first()).toBeVisible();
  await expect(await lo.finds('jonatan')).toContainText('33 reaktioner');

  await (await lo.finds('liv')).getByRole('link').click();
  await lo.isAt('/artistinfo/301/3/Feed');
  // `liv` is a locator, which looks its post up anew on each use, so from here on it reads the
  // post on the artist's page. Another post is awaited first, to know that this page has its list.
  await expect(lo.post('triangles')).toBeAttached();
  await expect(liv).toContainText('42 reaktioner');
  expect(await lo.sent('ListAllArtistPosts')).toEqual([{ userId: '31' }]);
  expect(await lo.sent('CreateGlobalPostLike')).toEqual([
    { input: { globalPostLikePostId: 'liv', reaction: 1, userId: 'lo' } },
  ]);
  await lo.button('Vänner som har reagerat', liv).click();
  await isAccessible(page);
  await page.getByRole('dialog').getByText('Ottofon').click();
  await lo.isAt('/friend/otto');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('by keys or a screen reader, each of the eight reactions can be given', async ({
  reads,
  page,
}) => {
  const lo = await reads();
  const { keyboard } = page;
  const drawer = page.getByRole('dialog', { name: 'Välj en reaktion' });
  const names = 'Hjärta Skrattar Förvånad Ledsen Arg Cool Stjärnögd Illamående'.split(' ');
  await tabTo(lo.button('Reagera').first());
  await keyboard.press('Enter');
  await expect(drawer).toBeFocused();
  // The first name comes again at the end: the ninth Tab must lead from the last reaction back to
  // the first, so that the focus can't leave the open drawer.
  for (const name of [...names, names[0]]) {
    await keyboard.press('Tab');
    await expect(lo.button(name, drawer)).toBeFocused();
  }
  await keyboard.press('Escape');
  await expect(lo.button('Reagera').first()).toBeFocused();
  await pressByReader(lo.button('Reagera').first());
  await expect(drawer).toBeFocused();
  await keyboard.press('Escape');
  // The drawer was opened and left twice, which must send nothing.
  expect(await lo.sent('CreateGlobalPostLike')).toEqual([]);

  for (const [index, name] of names.entries()) {
    await tabTo(lo.button('Reagera').first());
    // Even rounds open the drawer with the space bar and odd ones with Enter, so both keys are
    // tried four times.
    await keyboard.press(index % 2 ? 'Enter' : 'Space');
    await tabTo(lo.button(name, drawer));
    await keyboard.press('Enter');
    await expect(page.getByRole('img', { name: `Din reaktion: ${name}` })).toBeFocused();
  }
  const sent = [await lo.sent('CreateGlobalPostLike'), await lo.sent('CreateUserPostLike')].flat();
  // The two lists are joined by operation and not by time, so the numbers are sorted before the
  // comparison. `sort` compares them as text, which is right only as long as they have one digit.
  expect(sent.map(({ input }) => input.reaction).sort()).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
});

test.describe('on a small touch screen', () => {
  test.use({ viewport: { width: 320, height: 568 }, hasTouch: true });

  test('a long press opens the drawer, for mouse and finger', async ({ reads, page }) => {
    const lo = await reads();
    const button = lo.button('Reagera', await lo.finds('mimmi'));
    const drawer = page.getByRole('dialog');
    const choices = drawer.getByRole('button');
    await button.hover();
    const place = (await button.boundingBox())!;
    await page.mouse.down();
    await expect(choices).toHaveCount(8);
    // Letting go must neither choose a reaction nor close the drawer, whose choices are measured
    // next.
    await page.mouse.up();
    const [first, last] = [await choices.first().boundingBox(), await choices.last().boundingBox()];
    // The distance runs between the top left corners: a choice 6 to the right and 8 below is 10
    // away and passes.
    expect(Math.hypot(first!.x - place.x, first!.y - place.y)).toBeLessThan(12);
    expect(last!.x).toBeGreaterThan(0);
    await page.mouse.click(20, 20);
    await expect(drawer).toHaveCount(0);

    await hold(button, () => expect(choices).toHaveCount(8));
    // `nth` counts from zero, so this is the fifth choice, sent as reaction 5. The list expected
    // below has one item, so opening the drawer by mouse must have sent nothing.
    await tap(choices.nth(4));
    await expect(lo.post('mimmi')).toContainText('65 reaktioner');
    await expect
      .poll(() => lo.sent('CreateGlobalPostLike'))
      .toMatchObject([{ input: { reaction: 5 } }]);
  });
});

test('a poll counts an answer, and gives a refused one back', async ({ reads, control }) => {
  const lo = await reads();
  const poll = await lo.finds('dance');
  await expect(poll).toContainText('23 svarStänger om 2 timmar');
  await control.refuse('FEEDcreatePollAnswer', { delayMs: 1000 });
  await lo.button('Disco', poll).click();
  await lo.hasSent('CreatePollAnswer', 1);
  // The refusal is delayed by a second. After it the poll must take answers again, with its count
  // still at 23.
  await expect(lo.button('Ballad', poll)).toBeEnabled();
  await expect(poll).toContainText('23 svarGick inte fram. Försök igen!');

  // With the reader's answer there are 24: 12 for Disco, 8 for Ballad and 4 for Gitarrsolo, or 50,
  // 33.3 and 16.7 per cent before rounding. A refused answer that still counted would make 25.
  const results = 'Disco50 %Ballad33 %Gitarrsolo17 %24 svar';
  await lo.button('Ballad', poll).click();
  await expect(poll).toContainText(results);
  await expect.poll(() => saidLast(lo.page)).toBe('Ditt svar: Ballad 33 %');
  await lo.person.restarts();
  await expect(lo.post('welcome')).toBeVisible();
  await expect(await lo.finds('dance')).toContainText(results);
});

test('a poll that ends on the screen shows its results', async ({ reads }) => {
  const lo = await reads();
  // `answers` and `results` are JSON in strings, inside content that `publishes` turns into JSON
  // once more. `endTime` is in seconds, 8 from now, which leaves time to see the buttons before
  // the poll closes. Three answers against one make 75 and 25 per cent.
  const poll = {
    type: 'poll',
    pollId: 'short',
    question: 'Hinner du?',
    answers: '{"1": "Ja", "2": "Nej"}',
    results: '{"1": 3, "2": 1}',
    showResults: true,
    endTime: Date.now() / 1000 + 8,
  };
  const asked = (await lo.sent('GetGlobalFeed')).length;
  await lo.publishes('quick', [poll]);
  await expect(lo.button('Nej', lo.post('quick'))).toBeEnabled();
  await expect(lo.post('quick')).toContainText('Ja75 %Nej25 %4 svarPoll avslutad');
  await lo.hasSent('GetGlobalFeed', asked + 1);
});

test('a child has no widgets, and is asked for a guardian before it reacts', async ({
  reads,
  page,
}) => {
  const milo = await reads('milo');
  await expect(page.getByText(/SE LIVE|tippa/i)).toHaveCount(0);
  await milo.goesTo('/profile/900/Feed');
  await milo.button('Reagera', milo.post('mimmi')).click();
  // An overlay in the app's store tells that the press had its effect. Without waiting for it, the
  // two checks that follow could pass merely because nothing had happened yet.
  await expect
    .poll(() => page.evaluate(() => !!window.app.store.getState().life.overlay))
    .toBe(true);
  await expect(milo.post('mimmi')).toContainText('64 reaktioner');
  expect(await milo.sent('CreateGlobalPostLike')).toEqual([]);
});

test('the host has a page, and can be dropped', async ({ reads, page }) => {
  const lo = await reads();
  await (await lo.finds('mimmi')).getByRole('link', { name: 'Mimmi Storsund' }).click();
  await lo.isAt('/profile/900');
  await expect(page.getByText('Programledare')).toBeVisible();
  await page.getByText('Ta bort vän').click();
  await lo.button('Ja, orka').click();
  await expect(page.getByText('Lägg till vän')).toBeVisible();
  const activity = page.getByRole('tab', { name: 'Aktivitet' });
  await activity.click();
  await expect(lo.post('mimmi')).toBeVisible();
  expect(await lo.sent('ListAllArtistPosts')).toEqual([{ userId: '900', limit: 200 }]);
  await isAccessible(page);
  // The upper post has to leave the screen first, or the second press on the open tab couldn't
  // show that it scrolls back up.
  await lo.post('cards').getByText('91 reaktioner').scrollIntoViewIfNeeded();
  await expect(lo.post('mimmi')).not.toBeInViewport({ ratio: 1 });
  await activity.click();
  await expect(lo.post('mimmi')).toBeInViewport({ ratio: 1 });

  await lo.goesTo('/profile/1');
  await expect(page.getByText('Ajdå!')).toBeVisible();
  await lo.goesTo('/feed');
  // A count of zero is also true of a feed that hasn't loaded, so another post is found first.
  await lo.finds('ask');
  await expect(lo.post('mimmi')).toHaveCount(0);
});
