/*
 * Exercises the chat's cards in a browser: the picker and pill of a reaction, the cards of
 * announcements and shares, and the tracking events of an open chat. The tests act as `lo`, while
 * `write` and `control` bring in messages and refusals from outside her page. What the page draws
 * is then compared with what was sent or what the app's state holds. The steps within a test build
 * on each other: the first one, for instance, needs its second reaction in place before the third
 * is refused.
 */
import { restingTop } from '../support/eyes';
import { button, hold, tabTo, tap } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { trackedEvents, turn } from '../support/phone';
import { expect, NEWEST, test } from './talker';

test('a long press reacts, and the pill tells who has', async ({ lo, write, control }) => {
  const { page, picker } = lo;
  await lo.opens();
  const bubble = lo.bubble(NEWEST);
  const pill = lo.message(NEWEST).getByRole('button', { name: 'Reaktioner' });
  // Measured before the hold, because it serves twice: the picker must open 10 pixels above it,
  // and the bubble must still be there after a new message has come.
  const top = await restingTop(bubble);
  await hold(bubble, () => picker.waitFor());
  expect(await restingTop(picker)).toBe(top - 10);
  await expect(picker).toBeInViewport({ ratio: 1 });
  await isAccessible(page);
  await write('Jag hinner före');
  // Waiting for the state comes first. Without it, the unmoved bubble below could just mean that
  // the message hadn't arrived yet.
  await expect.poll(async () => (await lo.held()).at(-1).content).toBe('Jag hinner före');
  expect(await restingTop(bubble)).toBe(top);
  await page.mouse.click(20, 400);
  await expect(picker).toBeHidden();
  await lo.sees('Jag hinner före');
  await expect(page.getByTestId('shade')).toHaveCount(0);

  await hold(bubble, () => picker.waitFor());
  await tap(button(page, 'Arg'));
  await expect(pill.locator('img')).toHaveAttribute('src', /reaction_5/);
  await expect(pill).toHaveAccessibleName('Reaktioner, 1, Arg, Din reaktion: Arg');
  await expect(pill).toBeInViewport({ ratio: 1 });
  // Nothing had the focus before, so the page mustn't take it.
  await expect(page.locator('main')).not.toBeFocused();
  // The reactions travel as a JSON string with the member's id as key. Its number is the one in
  // the picture's name: Arg is 5, so the pill shows reaction_5.
  expect((await lo.sent('AddReaction'))[0].input.reactions).toBe('{"lo":5}');

  // The button stays down until the picker is there, which makes this a long press. The picker
  // must be hidden at the start, or `waitFor` would be content with the one from the press before.
  const withMouse = async (reaction: string) => {
    await expect(picker).toBeHidden();
    await bubble.hover();
    await page.mouse.down();
    await picker.waitFor();
    await page.mouse.up();
    await button(page, reaction).click();
  };
  await withMouse('Förvånad');
  await expect(pill.locator('img')).toHaveAttribute('src', /reaction_3/);
  await lo.person.settles();
  await control.refuse('CHATaddReaction');
  await withMouse('Illamående');
  await lo.person.settles();
  // Three calls are Arg, Förvånad and the refused Illamående, so the refused one isn't repeated.
  // The pill goes back to the picture of Förvånad, not to none.
  expect(await lo.sent('AddReaction')).toHaveLength(3);
  await expect(picker).toBeHidden();
  await expect(pill.locator('img')).toHaveAttribute('src', /reaction_3/);
  // Holding a mouse button on text can select it, so the selection is read once the presses are
  // over.
  expect(await page.evaluate(() => String(getSelection()))).toBe('');

  const three = lo.message('Vi ses i soffan!').getByRole('button', { name: 'Reaktioner, 3' });
  await lo.scrollsUpTo(three);
  // Two pictures and "+1" together make the three of the pill's name.
  await expect(three).toHaveText('+1');
  await expect(three.locator('img')).toHaveCount(2);
  await three.click();
  const card = page.getByRole('dialog', { name: 'Reaktioner' });
  await expect(card.getByRole('listitem')).toHaveText([/LoSandvik/, /VeraVisslar/, /Ottofon/]);
  await isAccessible(page);
  await card.getByRole('button', { name: 'Stäng' }).click();
  await expect(card).toBeHidden();
});

test('a keyboard reacts too, and finds its way back to the bubble', async ({ lo }) => {
  const { page, picker } = lo;
  await lo.opens();
  const bubble = lo.bubble(NEWEST);
  // The list sorts its rows in the page a moment after drawing them.
  await expect(page.getByTestId('bubble').last()).toContainText(NEWEST);
  // From the field, one step backwards must reach the newest bubble, so the field has to have the
  // focus first.
  await lo.field.click();
  await page.keyboard.press('Shift+Tab');
  await expect(bubble).toBeFocused();
  await expect(bubble).toHaveRole('button');
  // One word for the writer, then the text, then the time.
  await expect(bubble).toHaveAccessibleName(/^\S+ Vem tar med chips\? \d\d:\d\d$/);
  await expect(bubble).toHaveAccessibleDescription('Välj en reaktion');
  await page.keyboard.press('Space');
  await expect(picker).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Escape');
  await expect(picker).toBeHidden();
  await expect(bubble).toBeFocused();

  await page.keyboard.press('Enter');
  await tabTo(button(page, 'Förvånad'));
  await page.keyboard.press('Enter');
  const pill = lo.message(NEWEST).getByRole('button', { name: 'Reaktioner' });
  await expect(pill.locator('img')).toHaveAttribute('src', /reaction_3/);
  await expect(bubble).toBeFocused();
  await expect(bubble).toHaveAccessibleDescription('Reaktioner: Förvånad. Välj en reaktion');

  // Choosing gave the focus back to the bubble, and its pill is the next stop. Escape then returns
  // to the pill, because that is what opened the dialog.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog', { name: 'Reaktioner' })).toContainText('LoSandvik');
  await page.keyboard.press('Escape');
  await expect(pill).toBeFocused();
});

test('announcements and shares show, and what can’t be read shows nothing', async ({
  lo,
  write,
}) => {
  const { page } = lo;
  await lo.opens();
  // Writes one message and returns its card for closer checks. A string goes out as it is,
  // anything else as JSON. The text is part of the search, so a card with other words counts as
  // missing.
  const shows = async (messageType: string, content: unknown, text: string | RegExp) => {
    await write(typeof content === 'string' ? content : JSON.stringify(content), { messageType });
    const card = page.getByTestId(/^(announcement|share)$/).filter({ hasText: text });
    await expect(card).toBeInViewport();
    return card;
  };
  // The outer lowercase pair vanishes, while the unmatched `[/B]` stays as plain text. The
  // uppercase pair in the next message stays too.
  await shows('ANNOUNCEMENT_LEFT_GROUP', '[b]a[/B]b[/b] gick', 'a[/B]b lämnade precis gruppen.');
  await shows('ANNOUNCEMENT_NAME_CHANGE', '[B]Vi[/B]', 'Gruppen har bytt namn till🥁🥁🥁[B]Vi[/B]');
  await shows('ANNOUNCEMENT_ICON_CHANGE', '43', 'Gruppen har bytt ikonSnygg va?');
  const party = { date: '6 feb.', time: '18:00', ending: '22:30' };
  await shows(
    'ANNOUNCEMENT_PARTY',
    party,
    /VeraVisslar har skapat ett watchparty!.*6 feb.\s18:00-22:30/,
  );
  // Gives `{ 1: 301, 2: 302, … 7: 307 }`. Of these seven places the card draws three.
  const prediction = Object.fromEntries([1, 2, 3, 4, 5, 6, 7].map((place) => [place, 300 + place]));
  const picks = await shows(
    'SHARE_PREDICTION',
    { cid: 3, prediction },
    'har delat sin tippning!Deltävling 3',
  );
  await expect(picks.getByTestId('outcome-block')).toHaveCount(3);
  // Two of the three entries have the value 1, which makes "2 rätt". The score is shown as it
  // came.
  const result = { cid: 2, result: [{ 206: 1 }, { 202: 1 }, { 201: 0 }], score: 17 };
  const share = await shows('SHARE_PREDICTION_RESULTS', result, 'har delat sitt tippningsresultat');
  await expect(share.getByRole('img', { name: '2 rätt' })).toBeVisible();
  await expect(share.getByRole('img', { name: '17 poäng' })).toBeVisible();

  // "Före" and "Efter" frame three messages that must not show. "Före" itself has unreadable
  // reactions and must appear all the same.
  await write('Före', { reactions: 'no JSON' });
  await write('{"cid":99}', { messageType: 'SHARE_PREDICTION' });
  await write('no JSON', { messageType: 'SHARE_PREDICTION' });
  await write('Programmet börjar', { memberId: 'BRAKKO' });
  await write('Efter');
  await lo.sees('Efter');
  // A list with one entry allows exactly one button, which is the bubble. A pill would be a second
  // one.
  await expect(lo.message('Före').getByRole('button')).toHaveText([/Före/]);
  await expect(page.getByText('Programmet börjar')).toHaveCount(0);
  // Between the two messages there is only Vera's name: what can't be read takes no space.
  const between = (await restingTop(lo.bubble('Efter'))) - (await restingTop(lo.bubble('Före')));
  // The precision of -1 allows a difference of less than 5, so anything between 26 and 36 pixels
  // passes.
  expect(between - (await lo.bubble('Före').boundingBox())!.height).toBeCloseTo(31, -1);
});

test('the open chat is reported, and so is a turn of the device, which opens nothing', async ({
  lo,
}) => {
  const { page, person } = lo;
  await expect.poll(() => person.state('app.daveviRu')).toBe(1);
  const reported = async () => JSON.stringify(await trackedEvents(page));
  await lo.opens();
  await expect.poll(reported).toContain('"viewId":"groups"');
  await turn(page, 'landscape');
  await expect.poll(reported).toContain('"viewId":"daveviru"');
  // Read after the turn has been reported, so the app has noticed it by then.
  expect(await person.state('life.chatoverlay')).toBeFalsy();
});
