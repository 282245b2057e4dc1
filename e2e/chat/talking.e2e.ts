/*
 * Plays conversations through from opening to sending, scrolling, losing the connection and
 * signing out, and checks that texts are neither lost, doubled nor shown in the wrong chat. The
 * tests compare what the page shows, what `held` finds in the app's state and what `sent` has
 * recorded. Delays and refusals are set up before the step that should meet them. Where a test
 * expects something to be absent or unmoved, it mostly waits first for a sign that the app has got
 * that far.
 */
import type { Locator } from '@playwright/test';

import { unlocks } from '../rewards/steps';
import { restingTop } from '../support/eyes';
import { pressByReader, tabTo, typeInto } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { keyboard, show } from '../support/phone';
import { expect, NEWEST, signedIn, test } from './talker';

/**
 * The colour of the field's text while a message is on its way.
 */
const GREY = 'rgb(174, 180, 193)';

test('opening reads once and clears the count; a text leaves tidied, once', async ({
  lo,
  write,
}) => {
  const { page, field, sendButton } = lo;
  // Hide the small player of the live TV, because the longest message needs its space.
  await lo.person.does('updateProfile', { chatVideoVisible: false });
  await expect(page.getByRole('button', { name: 'GRUPPER, 6' })).toBeVisible();
  await lo.opens();
  await expect(page.getByRole('button', { name: 'GRUPPER, 2' })).toBeVisible();
  // Counting has to wait until the app is quiet, because a second call could still follow the
  // first.
  await lo.person.settles();
  for (const call of ['OnCreateMessage', 'UpdateGroupMember', 'SetUserRead'])
    await lo.hasSent(call, 1);
  await lo.hasSent('GetGroupMessages', 1);
  await isAccessible(page);

  await expect(sendButton).toBeHidden();
  await typeInto(field, ' \n');
  await expect(sendButton).toBeDisabled();
  // The newlines at both ends go, and the five in the middle shrink to two. The space after "alla"
  // stays, as the expected content shows.
  await typeInto(field, '\n\nHej\n\n\n\n\nalla \n\n');
  // The second click must not send the text again: exactly one `CreateMessage` is expected below.
  await sendButton.dblclick();
  await lo.sees('Hej');
  await expect(field).toHaveValue('');
  // The shape of a random UUID, version 4. Its value differs from run to run, so only the pattern
  // can be compared.
  const id = expect.stringMatching(
    /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/,
  );
  expect(await lo.sent('CreateMessage')).toEqual([
    { input: { id, memberId: 'lo', groupId: 'soffan', content: 'Hej\n\nalla ' } },
  ]);

  // Tags, brackets, braces and a link must all appear letter by letter, just as they were written.
  const typed = '<b>hej</b> [B]hej[/B] {{username}} https://kvintora.example';
  await write(typed);
  await lo.sees(typed);
  // Without a space there is no word to break at, and yet the bubble must fit the width.
  await write('w'.repeat(500));
  await expect(lo.bubble('wwww')).toBeInViewport({ ratio: 0.99 });
  // Two messages have come since the chat was opened, but they don't raise the count while it is
  // open.
  await expect(page.getByRole('button', { name: 'GRUPPER, 2' })).toBeVisible();

  await typeInto(field, '1\n2\n3\n4\n5\n6\n7');
  await keyboard(page, 300);
  // A window of 932 less the keyboard's 300 leaves 632. The field is 120 high at most, so its top
  // must be above 512. The seven lines are there to reach that height.
  await expect.poll(() => restingTop(field)).toBeLessThan(932 - 300 - 120);
  expect((await field.boundingBox())!.height).toBe(120);
  await expect(lo.bubble('wwww').getByText(/^\d\d:\d\d$/)).toBeInViewport();
});

test.describe('on a phone of usual height', () => {
  test.use({ viewport: { width: 390, height: 800 } });

  test('the live TV makes room for the chat while somebody writes', async ({ lo }) => {
    const { page, field } = lo;
    const picture = page.getByTestId('tv-picture');
    const room = async () => (await lo.list.boundingBox())!.height;
    await lo.opens();
    await expect(picture).toBeInViewport();
    // The list must return to exactly this height once the keyboard has gone.
    const before = await room();
    await field.click();
    await keyboard(page, 300);
    await expect(picture).not.toBeInViewport();
    await lo.sees(NEWEST);
    expect(await room()).toBeGreaterThan(250);
    await keyboard(page, 0);
    await expect(picture).toBeInViewport();
    await expect.poll(room).toBe(before);
  });
});

test.describe('on a narrow phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('the field is as high as its text, whose letters are large enough for Safari', async ({
    lo,
  }) => {
    await lo.person.does('updateProfile', { chatVideoVisible: false });
    await lo.opens();
    // Safari on a phone zooms into a field whose letters are smaller than 16px when it gets the
    // focus.
    await expect(lo.field).toHaveCSS('font-size', '16px');
    await typeInto(lo.field, 'Vem tar med glitterhattar till oss alla?\nÅg');
    // When both numbers are equal, the field shows its whole text without scrolling inside itself.
    const heights = () =>
      lo.field.evaluate(({ clientHeight, scrollHeight }) => [clientHeight, scrollHeight]);
    // Three lines, because the first one is too long for such letters.
    await expect.poll(heights).toEqual([63, 63]);
  });
});

test.describe('in a phone’s browser that lies', () => {
  test.use({ viewport: { width: 844, height: 390 } });

  test('the field is at the lower edge, also once the phone stands', async ({ lo }) => {
    const { page, field } = lo;
    await lo.goesTo('/groups/soffan/isChat');
    await expect(field).toBeVisible();
    // The gap between the lower edges of the app and the field. If the app ends at 844 and the
    // field starts at 740 and is 40 high, the gap is 64.
    const space = async () => {
      const [app, box] = [await page.locator('#root').boundingBox(), await field.boundingBox()];
      return app!.y + app!.height - box!.y - box!.height;
    };
    await expect.poll(space).toBeLessThan(120);
    // The same page gets the new size without loading again, so the layout has to follow by
    // itself.
    await page.setViewportSize({ width: 390, height: 844 });
    await expect.poll(space).toBeLessThan(120);
  });
});

test.describe("in a laptop's window", () => {
  test.use({ viewport: { width: 1280, height: 800 } });

  test('the wheel reads the whole chat, also in a low window and beside the column', async ({
    lo,
  }) => {
    const { page } = lo;
    await lo.opens();
    await page.setViewportSize({ width: 1280, height: 480 });
    // The body scrolls only once the page has heard of its new size.
    const toEnd = () =>
      page.evaluate(() => {
        // The browser cuts 1000 down to the furthest possible position. The result stays 0 as long
        // as the body has nothing to scroll.
        document.body.scrollTo(0, 1000);
        return document.body.scrollTop;
      });
    await expect.poll(toEnd).toBeGreaterThan(0);
    // `mouse.wheel` doesn't wait for the scrolling to end, so turning and looking are repeated
    // until the target is in view.
    const turnsWheel = (by: number, target: Locator) =>
      expect(async () => {
        await page.mouse.wheel(0, by);
        await expect(target).toBeInViewport({ timeout: 300 });
      }).toPass({ intervals: [0], timeout: 20_000 });

    await page.mouse.move(640, await restingTop(lo.bubble(NEWEST)));
    await turnsWheel(-400, page.getByText('I kväll smäller det. Har ni tippat?'));
    // When the list is at its top, the wheel moves the page instead. Here the list is then still
    // under the mouse, so that the wheel reaches the older messages when they come.
    await page.mouse.move(640, 400);
    await turnsWheel(-400, page.getByText('VeraVisslar gick precis med i gruppen. VÄLKOMMEN!'));
    // Here the mouse is beside the column, and the wheel must still move the list back to its end.
    await page.mouse.move(100, 100);
    await turnsWheel(400, lo.bubble(NEWEST));
  });
});

test('two browsers talk, until one is removed: her next message leads her home', async ({
  lo,
  other,
  fail,
}) => {
  const vera = await other('vera');
  // Both chats are open before anything is sent, so Vera has to get the message live and not with
  // her first page.
  await Promise.all([lo.opens(), vera.opens()]);
  await fail('CHATcreateMessage', { drop: 'after' });
  await lo.sends('Jag tar chipsen');
  await expect(lo.field).toHaveValue('');
  await Promise.all([lo.sees('Jag tar chipsen'), vera.sees('Jag tar chipsen')]);
  // The lost answer may lead to further sends. Each must equal the first, including its id, and
  // having no repeats is fine too.
  const [once, ...again] = await lo.sent('CreateMessage');
  expect(again).toEqual(again.map(() => once));

  // The removal goes straight to the API with Lo's token, without the help of either page. Vera
  // finds out through her next message.
  const { accessToken } = await lo.person.me();
  await lo.page.request.post('/graphql', {
    headers: { Authorization: accessToken },
    data: { query: 'mutation { GROUPdeleteGroupMember(input: {id: "soffan-vera"}) { id } }' },
  });
  await lo.sends('Nu hör hon inget');
  await lo.sees('Nu hör hon inget');
  await vera.sends('Hallå?');
  // Vera's message turns up in `lo.sent`, so that record covers both browsers. Once it is there,
  // her attempt has really gone out and the checks of what is absent mean something.
  await expect
    .poll(async () => (await lo.sent('CreateMessage')).at(-1))
    .toMatchObject({ input: { content: 'Hallå?' } });
  await expect(vera.bubble('Nu hör hon inget')).toHaveCount(0);
  await vera.isAt('/account/Groups');
  await expect(vera.page.getByRole('alertdialog')).toContainText(
    'Gruppen Soffgruppen har raderats, eller så har du tagits bort från den.',
  );
  await expect(lo.bubble('Hallå?')).toHaveCount(0);
});

test('without eyes and a mouse, one hears who writes, and can answer at once', async ({
  lo,
  write,
}) => {
  const { page, field, picker } = lo;
  const { keyboard } = page;
  // Joins everything the screen reader has been given so far, so a text that was spoken once can
  // still be found at the end.
  const heard = () => page.evaluate(() => window.app.device.screenReader.said.join());
  await lo.opens();
  await field.focus();
  await keyboard.press('Shift+Tab');
  await keyboard.press('Enter');
  await expect(picker).toBeVisible();
  // This one arrives while the picker is open. The state has to hold it before the picker closes,
  // because the next press is meant for its bubble.
  await write('Under bilderna');
  await expect.poll(async () => (await lo.held()).at(-1).content).toBe('Under bilderna');
  await keyboard.press('Escape');
  await pressByReader(lo.bubble('Under bilderna'));
  await expect(picker).toBeVisible();
  await keyboard.press('Escape');
  await write('Hör du mig?');
  await expect.poll(heard).toContain('VeraVisslar: Hör du mig?');

  await tabTo(field);
  await keyboard.type('Ja!');
  // Tab goes from the field to the send button and Enter presses it. The focus must then be back
  // in the field, since the next text is typed without a click.
  await keyboard.press('Tab');
  await keyboard.press('Enter');
  await expect(field).toBeFocused();
  await expect(lo.bubble('Ja!')).toHaveAccessibleName(/^LoSandvik Ja!/);
  await expect(field).toHaveValue('');
  await keyboard.type('Och du?');
  await expect(field).toHaveValue('Och du?');
  // Neither her own message nor the one that came behind the picker is spoken. "Hör du mig?" was
  // heard above, which shows that speaking works at all.
  expect(await heard()).not.toMatch(/Under bilderna|Ja!/);
});

test('a slow or failed send loses nothing that was typed', async ({ lo, fail, control }) => {
  const { field, sendButton } = lo;
  // `opens` would wait for messages, but the first loads are refused here. Sending must work even
  // so.
  await control.refuse('CHATgetGroupMessages', { times: 2 });
  await lo.goesTo('/groups/soffan/isChat');
  // The four seconds leave time to look at the state in between: the sent text is grey, the next
  // one can already be typed, and the button waits.
  await fail('CHATcreateMessage', { delayMs: 4000 });
  await lo.sends('Allra först');
  await expect(field).toHaveCSS('color', GREY);
  await field.pressSequentially('Sedan');
  await expect(sendButton).toBeDisabled();
  await expect(field).toHaveValue('Sedan');
  await lo.sees('Allra först');

  await control.refuse('CHATcreateMessage', { body: { errors: [{ errorType: 'TooLong' }] } });
  await sendButton.click();
  await expect(lo.page.getByRole('alert')).toContainText(
    'Ditt meddelande i Soffgruppen kunde inte skickas.',
  );
  await expect(field).not.toHaveCSS('color', GREY);
  // The refused text stays in the field, but can't be sent again unchanged. With "!" added it goes
  // out. Before that, it also has to survive a change of tabs.
  await expect(sendButton).toBeDisabled();
  await expect(lo.bubble('Sedan')).toHaveCount(0);
  await lo.tab('Start');
  await lo.tab('Chatt');
  await expect(field).toHaveValue('Sedan');
  await field.press('End');
  await field.pressSequentially('!');
  await sendButton.click();
  await lo.sees('Sedan!');

  // Now the text is replaced while "Ja" is still on its way. When the answer comes, it must free
  // the button without emptying the field.
  await fail('CHATcreateMessage', { delayMs: 2000 });
  await lo.sends('Ja');
  await typeInto(field, 'Jag tar med dipp');
  await expect(sendButton).toBeEnabled();
  await expect(field).toHaveValue('Jag tar med dipp');

  await control.post('fail', { path: '/graphql', times: 0 });
  // Unlike the refused text above, a draft that was never sent is gone after a change of tabs.
  await typeInto(field, 'Glöms');
  await lo.tab('Start');
  await lo.tab('Chatt');
  await lo.sees(NEWEST);
  await expect(field).toHaveValue('');
});

test('what is written while the socket or the page is away is there afterwards', async ({
  lo,
  write,
  control,
}) => {
  await lo.opens();
  // Set before the hangup, or the socket could reconnect at once and there would be no gap.
  await control.post('fail', { path: '/graphql/realtime', status: 503, times: 500 });
  await control.post('hangup');
  await write('Ett');
  // Her own message must show although the socket is away.
  await lo.sends('Två');
  await lo.sees('Två');
  await write('Tre');
  // "Tre" has been written by now as well, so the missing "Ett" confirms that nothing comes
  // through the socket.
  await expect(lo.bubble('Ett')).toHaveCount(0);
  await control.post('fail', { path: '/graphql/realtime', times: 0 });
  await lo.sees('Tre');
  const tops = await Promise.all(
    ['Ett', 'Två', 'Tre'].map((text) => restingTop(lo.bubble(text).last())),
  );
  // `toSorted` returns a new array. Sorting in place would compare `tops` with itself, and that
  // would pass in any order.
  expect(tops).toEqual(tops.toSorted((one, other) => one - other));

  await typeInto(lo.field, 'Halvfärdigt');
  // In the background the list leaves the page altogether. The half-written text must outlast
  // that.
  await show(lo.page, 'background');
  await expect(lo.list).toHaveCount(0);
  await write('Fyra');
  await show(lo.page, 'active');
  await lo.sees('Fyra');
  await expect(lo.field).toHaveValue('Halvfärdigt');
});

test('older pages, new messages and a new token leave the list where it is', async ({
  lo,
  write,
  fail,
  control,
}) => {
  await lo.opens();
  const reading = lo.bubble('Vem är Den Hemliga Hatten?');
  await lo.person.settles();
  // The baseline for the loop below, which scrolls until exactly one more page has been asked for.
  const pages = (await lo.sent('GetGroupMessages')).length;
  await fail('CHATgetGroupMessages', { delayMs: 4000 });
  await expect(async () => {
    await lo.scrollsBy(-400);
    expect(await lo.sent('GetGroupMessages')).toHaveLength(pages + 1);
  }).toPass({ intervals: [100], timeout: 20_000 });
  // The answer is still delayed, so the list can be moved further up before the position is
  // measured. The older rows then come in above the reader, and the text being read must stay
  // where it is.
  await lo.scrollsBy(-2000);
  const top = await restingTop(reading);
  await expect.poll(async () => (await lo.held()).length).toBe(50);
  expect(await restingTop(reading)).toBe(top);

  await typeInto(lo.field, 'Kvar');
  // The token expires while she is typing. Getting a new one mustn't rebuild the page, or the
  // focus and the draft would be lost.
  await control.post('expire');
  await write('Efter bytet');
  await expect.poll(async () => (await lo.held()).length).toBe(51);
  expect(await restingTop(reading)).toBe(top);
  await expect(lo.field).toBeFocused();
  await expect(lo.field).toHaveValue('Kvar');

  await lo.scrollsUpTo(lo.page.getByText('VeraVisslar gick precis med i gruppen. VÄLKOMMEN!'));
  expect(await lo.held()).toHaveLength(61);
  // The chat held 50 messages after the first older page and 51 with the new one. The second older
  // page added 10, which makes 61, and no third request follows.
  expect((await lo.sent('GetGroupMessages')).filter(({ nextToken }) => nextToken)).toHaveLength(2);
  await expect(lo.page.getByText('Tidigare Medlem')).toBeVisible();

  // This time the send itself meets the expired token, and must get through all the same.
  await control.post('expire');
  await lo.sendButton.click();
  await lo.sees('Kvar');
  await expect(lo.field).toHaveValue('');
});

test('a lively chat lets go of what is far above, stays at its end, and brings it back', async ({
  lo,
  write,
}) => {
  await lo.opens();
  // Each message waits for the one before, which keeps them in the order of their numbers.
  for (let number = 1; number <= 310; number += 1) await write(`Hej nummer ${number}!`);
  await lo.sees('Hej nummer 310!');
  // More than 310 have been loaded or written, so a number below 200 means that old ones were let
  // go.
  await expect.poll(async () => (await lo.held()).length).toBeLessThan(200);
  await write('Hej då!');
  await lo.sees('Hej då!');
  // That is 130 messages above number 310. Its neighbour 181 must be there as well.
  await lo.scrollsUpTo(lo.bubble('Hej nummer 180!'));
  await expect(lo.bubble('Hej nummer 181!')).toBeVisible();
});

test('a short page asks for the next, and a failed one is asked for again', async ({
  lo,
  write,
  control,
}) => {
  // Messages from this member aren't drawn. With 24 of them, a first page of 25 has just one that
  // shows, so the app must fetch the next page without any scrolling: 25 + 25 = 50.
  for (let event = 0; event < 24; event++) await write('Paus', { memberId: 'BRAKKO' });
  await lo.opens();
  await lo.sees('Han tackar.');
  expect(await lo.held()).toHaveLength(50);

  await control.refuse('CHATgetGroupMessages');
  const older = async () =>
    (await lo.sent('GetGroupMessages')).filter(({ nextToken }) => nextToken);
  await lo.scrollsUpTo(lo.bubble('Vem är Den Hemliga Hatten?'));
  // Opening the chat has already asked for one older page, so a second request of this kind shows
  // that scrolling asked again.
  await expect.poll(async () => (await older()).length).toBeGreaterThan(1);
  // Goes down to the end and then up once more, past the point where loading failed.
  await lo.scrollsBy(5000);
  await lo.sees(NEWEST);
  await lo.scrollsUpTo(lo.bubble('Det är ett system.'));
});

test('a chat is its group’s and its viewer’s', async ({ lo, fail }) => {
  const { page, person } = lo;
  // The answer for `soffan` is still on its way when the other chat opens, and mustn't land there.
  await fail('CHATgetGroupMessages', { delayMs: 2000 });
  await lo.goesTo('/groups/soffan/isChat');
  await expect.poll(() => lo.sent('GetGroupMessages')).not.toEqual([]);
  await lo.opens('gatan', 'det finns en pall kvar');
  // `held` reads `soffan`, not the chat on screen. Its 25 messages show that the late answer has
  // come, so the next check can't pass too early.
  await expect.poll(async () => (await lo.held()).length).toBe(25);
  await expect(lo.bubble(NEWEST)).toHaveCount(0);

  await lo.goesTo('/groups/finalen/isChat');
  await expect(page.getByTestId('chat-strip')).toHaveText('Finalfesten');
  await expect(lo.field).toHaveCount(0);
  await expect(lo.list).toHaveCount(0);

  await lo.opens();
  // Left unsent on purpose: neither this draft nor the loaded chats may reach the next user of the
  // same browser.
  await typeInto(lo.field, 'Hemligt');
  await person.signsOut();
  await person.signsInAs('signe');
  expect(await person.state('chat.chats')).toEqual({});
  await lo.opens('koren', 'Vem tar då den första?');
  await expect(lo.field).toHaveValue('');
  await lo.scrollsUpTo(page.getByText('tuvatjo', { exact: true }).last());
});

test('a chat that was opened before the login of the start is answered stays', async ({ lo }) => {
  const { page, person } = lo;
  const letThrough = await holdsAnswer(page, '**/login/login');
  await person.restarts();
  await lo.opens();
  // Listening starts before the answer is let through, because it could otherwise pass unnoticed.
  const answered = page.waitForResponse('**/login/login');
  letThrough();
  await answered;
  await person.settles();
  await lo.sees(NEWEST);
});

test('a running party’s chat wins a trophy, and so does a first message', async ({
  person,
  control,
}) => {
  // The `lo` fixture has every trophy already, so this test signs in with none.
  const lo = await signedIn(person, 'lo', []);
  const { page } = person;
  const won = () => unlocks(control);
  await lo.goesTo('/feed/init');
  await expect(page.getByText('1 st är live')).toBeVisible();
  await lo.goesTo('/groups/koren');
  // Without this wait, a trophy won too early, by the group's page alone, could slip past the next
  // check.
  await person.settles();
  expect(await won()).not.toContain(60);
  await lo.tab('Chatt');
  await expect.poll(won).toContain(60);
  await lo.sends('Jag!');
  await expect.poll(won).toContain(61);
});

test('a failure hides neither a message that was taken nor those of a gap', async ({
  lo,
  write,
  control,
}) => {
  await lo.opens();
  // Sends the message on for real, waits until its bubble shows, and only then tells the page that
  // it failed. The field must still be emptied, since the message has arrived.
  await lo.page.route('**/graphql', async (route) => {
    if (!route.request().postData()?.includes('mutation CreateMessage')) return route.continue();
    await route.fetch();
    await lo.sees('Bara en gång');
    await route.fulfill({ status: 504, body: 'Gateway Timeout' });
  });
  await lo.sends('Bara en gång');
  await expect(lo.field).toHaveValue('');

  await control.post('fail', { path: '/graphql/realtime', status: 503, times: 500 });
  await control.post('hangup');
  await write('I glappet');
  await control.refuse('CHATgetGroupMessages', { status: 500 });
  // The wait is set up before the socket may return, because the refused load can follow at once.
  const refused = lo.page.waitForResponse((answer) => answer.status() === 500);
  await control.post('fail', { path: '/graphql/realtime', times: 0 });
  await refused;
  // Each try writes with the same id, so however many are needed, they must end up as one bubble.
  // Meanwhile the message from the gap has to appear, although the first attempt to load it
  // failed.
  await expect(async () => {
    await write('Efter glappet', { id: 'after' });
    await expect(lo.bubble('I glappet')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(lo.bubble('Efter glappet')).toHaveCount(1);
});

test('a message that is too long says so, and waits until it is shortened', async ({ lo }) => {
  await lo.opens();
  await typeInto(lo.field, 'H');
  // With the "H" this makes 2001 characters, one more than allowed. A single Backspace brings it
  // to 2000, and the button works again.
  await lo.page.keyboard.insertText('e'.repeat(2000));
  await expect(lo.page.getByRole('alert')).toHaveText('Meddelandet är 1 tecken för långt.');
  await expect(lo.sendButton).toBeDisabled();
  await isAccessible(lo.page);
  await lo.page.keyboard.press('Backspace');
  await expect(lo.sendButton).toBeEnabled();
});

test('the shortest text can be sent as soon as it is typed', async ({ lo }) => {
  const { page, field, sendButton } = lo;
  await lo.opens();
  await typeInto(field, 'J');
  // The button hides while the field is empty, so its place is measured while "J" is there. The
  // click then goes to that point directly: a click on the locator would wait for the button and
  // so conceal a delay.
  const { x, y } = (await sendButton.boundingBox())!;
  await page.keyboard.press('Backspace');
  await expect(sendButton).toBeHidden();
  await page.keyboard.insertText('👍');
  await page.mouse.click(x + 20, y + 20);
  await lo.sees('👍');
});
