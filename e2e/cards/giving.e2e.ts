/*
 * Tests for the ways in which cards leave a collection: given to a friend, turned into a gold
 * card, or thrown in the bin. They choose an amount with the slider and a friend by checkbox,
 * send, and compare the piles on the screen with the calls the service received. Much of it is
 * about failures: a choice must survive them, and no card may be given twice. The amounts follow
 * from the starting piles, so an earlier step in a test decides the numbers in later ones.
 */
import type { Page } from '@playwright/test';

import { fingerAt, swipe, tap } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { isAt } from '../support/way';
import { Collector, expect, test } from './collector';

test.slow();

const bodies = async ({ person }: Collector, names: RegExp) =>
  (await person.calls(names)).map(({ body }) => body);
const friend = (page: Page, name: string) => page.getByRole('checkbox', { name: `Välj ${name}` });

/**
 * Needs the stack to be open. The wait at the end matters, because the large card would otherwise
 * still cover the view that the next step works on.
 */
async function presses(lo: Collector, name: string) {
  await lo.topCard.click();
  await lo.button(name).click();
  await expect(lo.largeCard).toBeHidden();
}

test('Vera thanks for a gift with one of her own, and Otto sends his back', async ({
  person,
  control,
  page,
}) => {
  // This test makes its own collector without the fixture, so it has to order the trophies itself,
  // before signing in.
  await control.post('user', { userId: 'lo', trophies: 'all' });
  const lo = new Collector(person);
  await lo.signsIn('lo');
  await lo.opens('/rezeduzi/7/grid/701/0');
  await expect(lo.topCard).toBeVisible({ timeout: 30_000 });
  await presses(lo, 'Ge bort');
  await lo.sees('Ge bort 1/3 kort');
  // A tap lands in the middle of the slider, which for three copies means 2.
  await tap(page.getByRole('slider', { name: 'Antal kort' }));
  await friend(page, 'Ottofon').click();
  await lo.text('Allt med glitter').click();
  // The locator must match a single element, so this also proves that choosing Vera took the
  // choice away from Otto.
  await expect(page.getByRole('checkbox', { checked: true })).toHaveAccessibleName(/VeraVisslar/);
  await isAccessible(page);
  // The double click must send one gift. The list of calls below would otherwise hold two.
  await lo.button('Ge bort 2 kort').dblclick();
  await lo.sees('Dina kort är på väg!');
  expect(await bodies(lo, /cards.send/)).toEqual([
    { userId: 'lo', card: '701', sn: null, recipient: 'vera', amount: 2 },
  ]);
  // Vera's card waits until this view has closed.
  await expect(lo.text('Du har fått ett kort!')).toBeVisible();
  await expect(lo.overlay).toBeHidden();
  await lo.button('OK').click();
  await expect(lo.overlay).toContainText(/Nya kort från.*VeraVisslar/);
  await lo.button('Åh, tack!').click();
  // Two of the three copies without a number were given away.
  await expect(lo.topCard.getByTestId('copies')).toHaveText('1');

  await lo.goesTo('/rezeduzi/7/grid/701/12');
  await presses(lo, 'Ge bort');
  await lo.sees('Ge bort kort #12');
  // A numbered copy is unique, so there is no amount to choose.
  await expect(page.getByRole('slider', { name: 'Antal kort' })).toHaveCount(0);
  await friend(page, 'Ottofon').click();
  await lo.button('Ge bort 1 kort').click();
  await lo.sees('Ditt kort är på väg!');
  // With #12 gone, the next copy moves to the top while the message is still open.
  await expect(lo.topCard).toContainText('#40');
  await lo.button('OK').click();
  await expect(lo.overlay).toContainText(/Tusan också\..*#12/s);
  await expect(lo.stepButton).toHaveText('Okej då...');
  await lo.stepButton.click();
  await expect(lo.overlay).toBeHidden();
  // Otto sent #12 back, and it must return to its place before 40.
  expect(await person.state('rezeduzi3.collected.lo.701.sn')).toEqual([12, 40]);
  await lo.goesTo('/rezeduzi');
  // The 22 cards from the start and the new one from Vera. Card 701 still counts, since copies of
  // it remain.
  await lo.sees('Du har samlat 23 av 63 kort totalt');
});

test('a gift that fails keeps its choice, and the last copy leaves the stack', async ({
  lo,
  control,
  page,
}) => {
  await lo.opensAlbum(7);
  await lo.cell(703).click();
  await presses(lo, 'Ge bort');
  // With a single copy, dragging the slider to the right can't raise the amount.
  await swipe(page.getByRole('slider', { name: 'Antal kort' }), { x: 100 });
  await lo.sees('Ge bort 1/1 kort');
  await friend(page, 'Ottofon').click();
  await expect(lo.button('Ge bort 1 kort')).toBeVisible();
  // Otto ends the friendship.
  await lo.person.dispatch('removeFriend', 'otto');
  // The chosen friend is gone, and the button with him, until another friend is chosen.
  await expect(lo.button('Ge bort 1 kort')).toBeHidden();
  await friend(page, 'signalsigne').click();
  // Empties the list of calls, so that the statuses compared below start with the first failure.
  await lo.person.calls();
  for (const failure of [{ status: 500 }, { drop: true }]) {
    await control.post('fail', { path: '/cards/send', ...failure });
    await lo.button('Ge bort 1 kort').click();
    await lo.closesPrompt('Något gick fel. Försök igen.');
  }
  // Refuse the call as if the token had expired. If it really had, the socket would renew it first.
  await control.post('fail', { path: '/cards/send', status: 401, body: { type: 'INVALID_TOKEN' } });
  await lo.button('Ge bort 1 kort').click();
  await lo.button('OK').click();
  // NEON was the last copy of 703, so the stack goes on with 704.
  await expect(lo.topCard).toContainText('#7');
  const calls = await lo.person.calls(/cards.(send|userselectedcards)/);
  // After the first two failures, the app asks twice whether the card was given all the same: at
  // once, and at the next press. These are the pairs of 200. After the 401, it only repeats the
  // call with a new token.
  expect(calls.map(({ status }) => status)).toEqual([500, 200, 200, null, 200, 200, 401, 200]);
  await lo.goesBack();
  await lo.sees('Du har samlat 3 av 12 kort');

  await lo.goesTo('/rezeduzi/7/cardshare/702/0');
  await friend(page, 'signalsigne').click();
  const thumb = (await page.getByTestId('thumb').locator('img').boundingBox())!;
  // Here the thumb stands out beyond the track.
  const finger = await fingerAt(page, { x: thumb.x + 10, y: thumb.y + thumb.height / 2 });
  await finger.moveBy({ x: 370 });
  await lo.sees('Ge bort 100/100 kort');
  // While the finger is down, the heading follows it but the button keeps the old amount. The
  // choice is made when the finger lifts, and ArrowLeft then goes from 100 to 99.
  await expect(lo.button('Ge bort 1 kort')).toBeVisible();
  await finger.lift();
  await page.getByRole('slider', { name: 'Antal kort' }).press('ArrowLeft');
  await lo.button('Ge bort 99 kort').click();
  await lo.closesPrompt('Dina kort är på väg!');
  await expect(lo.button(/^Ge bort \d+ kort/)).toHaveCount(0);
  // One copy of the 100 is left. Giving it away takes the whole card out of the collection, from 3
  // of 12 to 2.
  await lo.goesTo('/rezeduzi/7/cardshare/702/0');
  await friend(page, 'signalsigne').click();
  await lo.button('Ge bort 1 kort').click();
  await lo.sees('Ditt kort är på väg!');
  await expect(page.getByTestId('card-front')).toHaveCount(1);
  await lo.button('OK').click();
  await lo.sees('Du har samlat 2 av 12 kort');
  // Lo doesn't own 705, so there is nothing to give, and the path ends at the grid.
  await lo.goesTo('/rezeduzi/7/cardshare/705/0');
  await isAt(page, '/rezeduzi/7/grid');
});

test('a gift whose answer is lost is told truly, and given once', async ({ lo, control, page }) => {
  const pile = lo.cell(701).getByTestId('unnumbered');
  await lo.opensAlbum(7);
  // With 'after', the service carries out the gift and then loses the answer, so the app sees a
  // failure although the card is gone.
  await control.post('fail', { path: '/cards/send', drop: 'after' });
  for (const told of [
    'Något gick fel.',
    'Det gick igenom redan förra gången.',
    'Ditt kort är på väg!',
  ]) {
    // Going by the grid closes the view, so each round starts with a fresh one and has to choose
    // the friend again.
    await lo.goesTo('/rezeduzi/7/grid');
    await lo.goesTo('/rezeduzi/7/cardshare/701/0');
    await friend(page, 'signalsigne').click();
    // The first time, the call by which the app asks whether the card was given fails too.
    if (told.startsWith('Något'))
      await control.post('fail', { path: '/cards/userselectedcards', drop: true });
    await lo.button('Ge bort 1 kort').click();
    await lo.closesPrompt(told);
  }
  await lo.goesTo('/rezeduzi/7/grid');
  await expect(pile).toHaveText('1');
  // Three presses make two gifts. The second press finds that the first gift had gone through and
  // sends nothing, so the pile goes from 3 to 1.
  const gifts = (await control.log(0, /cards.send/)) as unknown[];
  expect(gifts).toHaveLength(2);
});

test('gold and the bin wait for their answers', async ({ lo, control, page }) => {
  await lo.orders({ rows: [{ i: '702', u: 199 }] });
  await lo.opensAlbum(7);
  await lo.cell(702).click();
  await lo.topCard.click();
  const gold = page.getByRole('button', { name: /guld/ });
  await expect(gold).toContainText('Skapa guldkort!199/100');
  await isAccessible(page);
  // The slow answer leaves time to press Enter on the button while it waits. The single exchange
  // call below shows that this press did nothing.
  await control.post('fail', { path: '/cards/exchange', delayMs: 2500 });
  await gold.click();
  await page.keyboard.press('Enter');
  await lo.person.loaderGoes();
  // The text is read once, without retrying: the new number must be there as soon as the loader
  // goes. The gold card cost 100 of the 199 copies.
  expect(await gold.textContent()).toContain('Kvar till guld99/100');
  await expect(gold).toBeDisabled();
  expect(await bodies(lo, /exchange/)).toEqual(['702']);

  await lo.button('Släng').click();
  await expect(lo.largeCard).toBeHidden();
  await page.getByRole('slider', { name: 'Antal kort' }).press('ArrowRight');
  await lo.sees('Du kommer att ta bort 2 kort.');
  await isAccessible(page);
  await control.post('fail', { path: '/cards/recycle', status: 500 });
  await lo.button('Ta bort 2 kort').click();
  await lo.closesPrompt('Något gick fel. Försök igen.');
  // The failure keeps the chosen amount, so the next press can repeat it as it is.
  await lo.sees('Ta bort 2/99 kort');
  await lo.button('Ta bort 2 kort').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  // The first of the two calls is the one that was refused.
  expect((await bodies(lo, /recycle/))[1]).toEqual({ cardId: '702', amount: 2 });
  await lo.goesBack();
  await expect(lo.cell(702).getByTestId('numbered')).toHaveText('1');
  // 99 copies without a number less the 2 thrown away. The gold card is the numbered one.
  await expect(lo.cell(702).getByTestId('unnumbered')).toHaveText('97');
});

test('a gold card from the last copies lies where they lay', async ({ lo, page }) => {
  // Exactly 100 copies means that the gold card uses up the whole pile. Card 703 gives the deck a
  // neighbour to which it could wrongly move.
  await lo.orders({
    rows: [
      { i: '702', u: 100 },
      { i: '703', u: 2 },
    ],
  });
  await lo.opensAlbum(7);
  await lo.cell(702).click();
  await lo.topCard.click();
  await page.getByRole('button', { name: /guld/ }).click();
  await lo.person.loaderGoes();
  await expect(page.getByRole('button', { name: /guld/ })).toContainText('0/100');
  // What is left is the gold card, which can be neither given away nor thrown in the bin.
  for (const name of ['Ge bort', 'Släng']) await expect(lo.button(name)).toHaveCount(0);
  await lo.goesBack();
  const deck = page.getByRole('slider', { name: 'Bläddra bland korten' });
  await expect(deck).toHaveAttribute('aria-valuetext', /^Lasse Lavalampa, #1,/);
});
