/*
 * Wins trophies by acting in the app as a viewer would, one theme for each test. What the viewer
 * already has is seeded first, then the screens are used, and wins polls the service's log until
 * the expected codes are accepted. unlocks reads the attempts in that same log, so the checks that
 * a code is absent stand just before the step that should bring it.
 */
import { Collector } from '../cards/collector';
import { searchesFor } from '../friends/steps';
import { live, test } from '../livetv/viewer';
import { expect } from '../support/app';
import { field } from '../support/eyes';
import { buttonSaying, typeInto } from '../support/hands';
import { giveHearts, heart } from '../support/hearts';
import { returns } from '../support/phone';
import { goTo } from '../support/way';
import { arrivesToWin, unlocks, wins } from './steps';

/**
 * Counts from 1, not 0: upTo(3) gives [1, 2, 3].
 */
const upTo = (count: number) => Array.from({ length: count }, (_, at) => at + 1);

test('a vote in each competition wins its trophy, and the last one that for them all', async ({
  person,
  control,
  page,
}) => {
  // The last three competitions have no songs until the heats are over, so give each of them one.
  const { entries } = await control.published('5/lineup');
  // The ids become 501, 601 and 701. The loop below builds them with the same formula, so the two
  // must change together.
  const later = [5, 6, 7].map((cid) => ({ id: 100 * cid + 1, coid: 31, cid, sn: 1 }));
  await control.post('file', { path: '5/lineup', merge: { entries: [...entries, ...later] } });
  // Competitions 1 to 4 count as won already (21 to 24), which leaves 25, 26 and 27 for the loop.
  await control.post('user', { userId: 'lo', trophies: [1, 21, 22, 23, 24] });
  await arrivesToWin(person);

  for (const cid of [5, 6, 7]) {
    // Runs before each vote, also the third, so 29 cannot have been tried while a competition was
    // still open.
    expect(await unlocks(control)).not.toContain(29);
    await goTo(page, '/faq');
    await person.directs({ c: cid, o: 100 * cid + 1 });
    await goTo(page, '/vote');
    await expect(heart(page)).toBeVisible();
    await giveHearts(page);
    // Leaving the app sends the votes at once.
    await returns(person);
    await wins(person, 20 + cid);
  }
  await wins(person, 29);
});

test('a whole profile, a new address and many friends win theirs', async ({
  person,
  control,
  page,
}) => {
  await person.directs({});
  await arrivesToWin(person);
  await goTo(page, '/account/profile');
  await buttonSaying(page, 'Ändra e-post').click();
  await typeInto(field(page, 'E-postadress'), 'ny@kvintora.example');
  await buttonSaying(page, 'Nästa').click();
  await expect(field(page, 'Kod')).toBeVisible();
  await typeInto(field(page, 'Kod'), await person.codeTo('ny@kvintora.example'));
  await buttonSaying(page, 'Verifiera').click();
  await wins(person, 52);

  // The new address alone must not complete the profile; gender and postcode are still to come,
  // and leaving the form saves them.
  expect(await unlocks(control)).not.toContain(2);
  await page.getByRole('radio', { name: 'Kvinna' }).click();
  await typeInto(field(page, 'Postnummer'), '97531');
  await goTo(page, '/account/Friends');
  await wins(person, 2, 51);

  // fans(49) gives fan101 to fan149. These are enough for 3 and 4, and the one friend added by
  // hand then brings 5.
  const fans = (count: number) => upTo(count).map((number) => `fan${number + 100}`);
  await control.post('user', { userId: 'lo', friends: fans(49) });
  await returns(person);
  await wins(person, 3, 4);
  expect(await unlocks(control)).not.toContain(5);
  await searchesFor(page, 'disco');
  await buttonSaying(page, 'Lägg till DiscoDoris').click();
  await wins(person, 5);
});

test('with the archive there are cards enough for the largest collection', async ({
  person,
  control,
}) => {
  const lo = new Collector(person);
  await person.directs({});
  // Lo has 22 cards already.
  const ids = upTo(10).flatMap((album) => upTo(96).map((card) => 1000 + 100 * album + card));
  // Ten albums of 96 cards make 960 rows, and 511 to 527 add 17. With the 22 from before that is
  // the 999 seen below.
  const rows = [...ids, ...upTo(17).map((card) => 510 + card)].map((id) => ({ i: `${id}`, u: 1 }));
  await lo.orders({ archive: true, rows });
  await arrivesToWin(person);
  await lo.opens();
  await lo.sees('Du har samlat 999 av 1023 kort totalt');
  await wins(person, 65, 66, 67);
  expect(await unlocks(control)).not.toContain(68);

  await lo.opensAlbum(5);
  await lo.fetches();
  await expect(lo.overlay).toBeVisible();
  await lo.opens();
  await wins(person, 68);
});

test('a question to the live blog wins its trophy', async ({ watches }) => {
  const lo = await watches();
  // The same wait as in arrivesToWin, written out because watches has already brought the viewer
  // in.
  await expect.poll(() => lo.person.state('trophies.users.lo.achievements.length')).toBe(5);
  await lo.push(live);
  await lo.turn();
  await typeInto(lo.field, 'Vem vinner?');
  await lo.button('Skicka').click();
  await wins(lo.person, 75);
});
