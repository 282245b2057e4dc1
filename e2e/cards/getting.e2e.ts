/*
 * Tests for cards that arrive from others: the order in which senders are answered, answers that
 * fail, and a gift that travels between two browsers. Trades are created at the service with
 * lo.gets, reach the app on their own, and are answered in the overlay. The accept and deny calls
 * then show which trades each answer covered.
 */
import { isAccessible } from '../support/isAccessible';
import { Collector, expect, test } from './collector';

test.slow();

const answers = async ({ person }: Collector) =>
  (await person.calls(/(accept|deny)trade/)).map(({ body }) => body);
/**
 * Creating a trade returns before the app knows of it, so this waits until the app's own list has
 * the expected length.
 */
const untilWaiting = ({ person }: Collector, count: number) =>
  expect.poll(() => person.state('rezeduzi3.trades.length')).toBe(count);

test('senders are answered in turn, each for what was shown, and a fetched card comes last', async ({
  lo,
  page,
}) => {
  await lo.gets({ from: null, card: '708' });
  await lo.gets({ from: 'otto', card: '705', amount: 2 });
  await lo.gets({ from: 'vera', card: '706' });
  await lo.gets({ from: 'otto', card: '705', amount: 3 });
  await untilWaiting(lo, 4);
  await lo.person.dispatch('newHofCard', ['999:0']);
  // Waiting trades don't open by themselves here; the viewer has to press the notice first.
  await expect(lo.overlay).toBeHidden();
  await lo.text('Du har fått ett kort!').first().click();

  await expect(lo.overlay).toContainText('Ottofon', { timeout: 30_000 });
  // Otto's two trades of 2 and 3 copies are shown as one gift of 5, even though Vera's came
  // between them.
  await expect(page.getByTestId('amount')).toHaveText('5');
  await expect(lo.stepButton).toHaveText(['Åh, tack!', 'Skicka tillbaka']);
  await isAccessible(page);
  // The second click falls where the next sender's button may already be. Vera's card must still
  // be there afterwards, unanswered.
  await lo.button('Åh, tack!').dblclick({ delay: 100 });
  await expect(lo.overlay).toContainText('VeraVisslar');
  // This trade arrives while Vera's first one is on show. It must not slip into that answer, since
  // the viewer hasn't seen it. The count is 4 - 2 + 1 = 3.
  await lo.gets({ from: 'vera', card: '707' });
  await untilWaiting(lo, 3);
  await expect(lo.overlay.getByTestId('card-front')).toHaveText([/6\. RICO/]);
  await lo.button('Skicka tillbaka').click();
  await lo.sees('7. TOVE');
  await lo.button('Åh, tack!').click();
  await lo.passes('Nya kort från en vän');
  await lo.sees('Nytt kort!');
  await lo.gets({ from: 'tuva', card: '709' });
  await lo.passes('Nya kort från en vän');
  await lo.passes('Nytt kort!');
  await expect(lo.overlay).toBeHidden();

  // Each inner list is the body of one call. Otto's t2 and t4 share a call, while Vera's t3 and t5
  // go separately, because t5 came after t3 was shown.
  expect(await answers(lo)).toEqual([
    [
      { tradeId: 't2', sender: 'otto' },
      { tradeId: 't4', sender: 'otto' },
    ],
    [{ tradeId: 't3', sender: 'vera' }],
    [{ tradeId: 't5', sender: 'vera' }],
    [{ tradeId: 't1' }],
    [{ tradeId: 't7' }],
  ]);
  await lo.goesTo('/rezeduzi/7/grid');
  // Lo had no copy of 705 before, so 5 is the sum of Otto's two gifts.
  await expect(lo.cell(705).getByTestId('unnumbered')).toHaveText('5');
});

test('an answer that fails leaves a way out, and the trades come back', async ({
  lo,
  control,
  person,
}) => {
  await lo.opensAlbum(7);
  await control.post('fail', { path: '/cards/accepttrade', status: 500 });
  await control.post('fail', { path: '/cards/denytrade', status: 500 });
  await lo.gets({ from: 'vera', card: '705' });
  await lo.button('Åh, tack!').click();
  // When the answer fails, the overlay offers a way back, without which the viewer would be stuck
  // in it.
  await lo.overlay.getByRole('button', { name: 'Gå tillbaka' }).click({ timeout: 30_000 });
  await expect(lo.overlay).toBeHidden();

  // The failed trade was never settled, so asking for the trades shows it again. This time the
  // refusal fails.
  await person.does('getCardTrades', true);
  await lo.button('Skicka tillbaka').click();
  await expect(lo.overlay).toBeHidden();

  await person.restarts();
  await lo.opens('/rezeduzi/7/grid');
  // Both ordered failures are used up by now, so this answer goes through and the card is counted
  // once.
  await lo.button('Åh, tack!').click();
  await expect(lo.cell(705).getByTestId('unnumbered')).toHaveText('1');
});

test('a friend in another browser sends a gift back, and gifts win their trophies', async ({
  lo,
  control,
  newDevice,
  page,
}) => {
  // A second device with its own page, so that lo and signe are signed in at the same time.
  const signe = new Collector(await newDevice());
  await signe.signsIn('signe');

  await lo.opens('/rezeduzi/7/cardshare/701/0');
  await page.getByRole('slider', { name: 'Antal kort' }).press('ArrowRight', { timeout: 30_000 });
  await lo.text('signalsigne').click();
  await lo.button('Ge bort 2 kort').click();
  await lo.button('OK').click();
  await signe.text('Du har fått ett kort!').first().click();
  await expect(signe.overlay).toContainText(/Nya kort från.*LoSandvik/, { timeout: 30_000 });
  await expect(signe.page.getByTestId('amount')).toHaveText('2');
  await signe.button('Skicka tillbaka').click();
  await lo.passes('Tusan också.');
  // Two of the three copies were given and sent back, so the pile is at 3 again.
  await expect(lo.cell(701).getByTestId('unnumbered')).toHaveText('3');

  const gift = { userId: 'signe', card: '601', sn: null, recipient: 'lo', amount: 1 };
  for (let count = 0; count < 5; count++) await signe.person.dispatch('sharedCard', gift);
  // Nine single trades from one sender are to count as nine cards received at once.
  for (let count = 0; count < 9; count++)
    await signe.gets({ from: 'lo', to: 'signe', card: '705' });
  // The whole log is searched as text, so the check doesn't depend on where in a request the
  // trophy's name stands.
  const won = async () => JSON.stringify(await control.log(0, /graphql/));
  await expect.poll(won).toContain('Gav bort 5 kort');
  await expect.poll(won).toContain('Fick 9 kort på en gång');
});
