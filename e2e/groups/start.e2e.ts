/*
 * Follows the first page of a group: a watchparty that is planned and removed, and the tables that
 * compare the members' predictions and votes. The browser is set to a time zone other than the one
 * the parties are planned in, so a time that is read in the wrong zone shows up in the request.
 * The second test first reads the standings and songs, then leaves the tab and returns, to count
 * what is asked for again.
 */
import { expect, test } from '../support/app';
import { isOpen, tab, text } from '../support/eyes';
import { button } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { goTo, isAt } from '../support/way';
import { comesTo } from './steps';

// New York is six hours behind Stockholm in winter, which is when the party below takes place.
test.use({ timezoneId: 'America/New_York' });

test('a party is planned in Stockholm’s time and removed; a running one leads to the chat', async ({
  person,
}) => {
  const { page } = person;
  await comesTo(person, '/feed/init');
  await text(page, '1 st är live').click();
  await isAt(page, '/groups/koren/isChat');
  await expect(page.getByTestId('group-header')).toHaveCount(0);
  await tab(page, 'Start').click();
  await page.getByTestId('party').getByRole('link').click();
  await isOpen(page, 'Chatt');

  // The year is taken from Stockholm's clock, because around New Year the browser's zone can still
  // be in the year before.
  const year = new Date().toLocaleString('sv-SE', {
    timeZone: 'Europe/Stockholm',
    year: 'numeric',
  });
  // The last day that can be chosen. The party passes midnight, so that it isn't over on that day.
  const day = `${year}-12-31`;
  await goTo(page, '/groups/gatan');
  await button(page, 'Skapa ett watchparty').click();
  await button(page, 'Deltävling 4').click();
  await page.getByLabel('Datum').fill(day);
  // The end is tried on both sides of the start at 20:00. 19:30 is refused as too early, while
  // 00:30, a smaller number still, is taken as half past midnight on the next day.
  await page.getByLabel('Sluttid').fill('22:30');
  await page.getByLabel('Starttid').fill('20:00');
  await page.getByLabel('Sluttid').fill('19:30');
  await expect(text(page, 'Du kan inte sluta innan du börjat!')).toBeVisible();
  await expect(button(page, 'Skapa Watchparty')).toBeDisabled();
  await isAccessible(page);
  await page.getByLabel('Sluttid').fill('00:30');
  await button(page, 'Skapa Watchparty').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByTestId('party')).toContainText('31 dec.\n20:00-00:30');
  // Stockholm is one hour ahead of UTC in December: 20:00 becomes 19:00Z, and 00:30 on the first
  // of January becomes 23:30Z on the 31st. Read in New York's time, 20:00 would have become 01:00Z
  // on the next day.
  expect((await person.calls(/POST .groups.watchparty/)).map(({ body }) => body)).toMatchObject([
    { startTime: `${day}T19:00:00.000Z`, endTime: `${day}T23:30:00.000Z` },
  ]);

  // Returning to the tab asks for the parties again, and this time it fails. The party that is
  // already known has to stay, or there would be no button to remove it with.
  await person.control.post('fail', { path: '/groups/watchparty/gatan', status: 500 });
  await tab(page, 'Medlemmar').click();
  await tab(page, 'Start').click();
  await expect.poll(() => person.callNames(/watchparty.gatan/)).toHaveLength(1);
  await button(page, 'Ta bort watchpartyt 31 dec.').click();
  await button(page, 'Japp, ta bort!').click();
  await expect(page.getByTestId('party')).toHaveCount(0);
});

test('the members’ predictions and hearts are compared, and asked for once at each return', async ({
  person,
}) => {
  const { page } = person;
  const standings = page.getByTestId('standing');
  const song = (id: number) => page.getByTestId(`song-${id}`);
  // Gives the labels of the rows in page order. evaluateAll() doesn't wait for elements, which is
  // why the caller polls it.
  const hearts = (id: number) =>
    song(id)
      .getByTestId('member-hearts')
      .getByRole('img')
      .evaluateAll((rows) => rows.map((row) => row.ariaLabel));
  await comesTo(person, '/groups/soffan');
  await expect(standings).toHaveText([/VeraVisslar.*140/, /LoSandvik.*103/, /Ottofon.*69/]);
  // Click and measurement run together inside the page, one frame apart. Measured from the test,
  // the list could already have come to rest.
  const entry = await button(page, 'Föregående lista').evaluate(async (arrow: HTMLElement) => {
    arrow.click();
    await new Promise(requestAnimationFrame);
    return document.querySelector('[data-testid=standing]')!.getBoundingClientRect().right;
  });
  // The list before this one slides in from the left.
  expect(entry).toBeLessThan(100);
  await expect(standings.first()).toHaveText(/VeraVisslar7.70/);
  await standings.nth(1).click();
  await standings.first().click();
  // "TILL FINAL" is also the beginning of "TILL FINALKVAL", so the first pattern rules out the
  // longer word.
  await expect(page.getByTestId('outcome-block')).toHaveText([
    /^TILL FINAL(?!KVAL)/,
    /^TILL FINALKVAL/,
    /^LÄMNAR.*\+1/,
  ]);

  // The 80% fits the hearts that are read below: 5, 4 and 3 make 12 of 15.
  await expect(song(206).getByTestId('bar')).toHaveAttribute('style', /width: 80%/);
  await expect(song(204).getByTestId('bar')).toHaveAttribute('style', /width: 67%/);
  await expect(song(206)).toContainText('Vidare till Final');
  await song(206).click();
  await expect(song(206)).toBeInViewport({ ratio: 0.5 });
  await expect.poll(() => hearts(206)).toEqual([5, 4, 3].map((given) => `${given} av 5 hjärtan`));
  await expect(song(203).getByRole('button')).toBeDisabled();
  await isAccessible(page);
  await button(page, 'Nästa sida').click();
  const outlook = text(page, /^Här kommer ni kunna se/);
  // Wait until the next page has slid in: to scroll earlier would also turn the page.
  await expect.poll(async () => (await outlook.boundingBox())?.x).toBeLessThan(215);
  await outlook.scrollIntoViewIfNeeded();
  await expect(outlook).toBeInViewport();
  await expect(button(page, 'Nästa sida')).toHaveCount(0);

  await tab(page, 'Medlemmar').click();
  // The requests of the first visit have to be over before those of the return are collected.
  await person.settles();
  await tab(page, 'Start').click();
  // Each read takes names off the record, so they are gathered across the rounds of the poll. They
  // are sorted because they may arrive in any order, and one that is asked for twice makes the
  // list too long.
  const asked: string[] = [];
  await expect
    .poll(async () => {
      asked.push(...(await person.callNames(/group|predtable/i)));
      return asked.sort();
    })
    .toEqual([
      'GET /groups/watchparty/soffan',
      'POST /friends/groupvotes',
      'POST /friends/predtable',
    ]);
});
