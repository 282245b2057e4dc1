/*
 * Takes one viewer through the feed, a prediction, the profile, voting, friends, groups and card
 * trades, and waits after each stretch until its trophies are accepted. The stretches share one
 * account and one running app, so each starts from what the earlier ones left behind. Much is
 * prepared by direct requests, and the app then has to notice it.
 */
import { bySlot, pick, PICKS, publishPlaces } from '../predictions/steps';
import { expect, test } from '../support/app';
import { buttonSaying, typeInto } from '../support/hands';
import { giveHearts } from '../support/hearts';
import { goTo } from '../support/way';
import { arrivesToWin, wins } from './steps';

// Wins those trophies of which no feature's own tests check that they reach the service.
test('what a viewer does all over the app wins its trophies', async ({ person, control, page }) => {
  // Triples the test's time limit, since one test makes the whole tour.
  test.slow();
  await control.post('state', { c: { o: 301, p: [3, 4], pr: 2 } });
  const { accessToken } = await control.post('user', { userId: 'signe' });
  const query =
    'mutation { FEEDcreateUserPost(input: { userId: "signe", type: "VOTE", content: "302" }) { id } }';
  // Signe writes the post with her own token, so that Lo finds somebody else's post to react to.
  await page.request.post('/graphql', { headers: { authorization: accessToken }, data: { query } });
  await arrivesToWin(person);
  await person.does('STATIC_getState');

  await goTo(page, '/feed/init');
  const post = page.getByRole('article').filter({ hasText: 'signalsigne' }).first();
  await post.getByRole('button', { name: 'Reagera', exact: true }).click();
  await wins(person, 56);

  await goTo(page, '/prediction/3');
  const prediction = bySlot(PICKS.slice(0, 6));
  // Six slots go straight into the store, so one pick on the screen, in slot 7, completes the
  // prediction.
  await person.dispatch('savePrediction', { user: 'lo', compID: 3, prediction });
  await pick(page, 7, 307);
  await wins(person, 33);

  await goTo(page, '/account/profile');
  await buttonSaying(page, 'Kvinto-favoritlåt').click();
  await typeInto(page.getByRole('dialog').getByRole('textbox'), 'fyrtorn');
  await page.getByRole('checkbox', { name: 'Mitt fyrtorn' }).click();
  // Leaving the form is what saves the favourite, so the trophies are awaited only after this.
  await goTo(page, '/vote');
  await wins(person, 53, 51);

  await giveHearts(page, 5);
  await wins(person, 23, 38);
  await publishPlaces(control);
  await control.post('user', { userId: 'lo', friends: ['vera', 'otto', 'signe', 'tuva', 'fan1'] });
  await person.restarts();
  await wins(person, 3);
  await goTo(page, '/account');
  await wins(person, 39);

  const headers = { authorization: `Bearer ${(await person.me()).accessToken}` };
  const group = { userId: 'lo', owner: 'lo', members: [], mission: '', open: true, icon: 2 };
  // Makes Grupp 0 to Grupp 6, one after the other, before the groups are opened.
  for (let made = 0; made < 7; made++) {
    const data = { ...group, name: `Grupp ${made}`, color: '0' };
    await page.request.post('/groups/creategroup', { headers, data });
  }
  await buttonSaying(page, /^GRUPPER/).click();
  await wins(person, 63, 64);

  for (let card = 501; card <= 509; card++) {
    await control.post('trade', { to: 'lo', from: 'otto', card: String(card) });
  }
  // Cards 501 to 509 make nine trades, and the app must know them all before the page is opened.
  await expect.poll(() => person.state('rezeduzi3.trades.length')).toBe(9);
  await goTo(page, '/rezeduzi');
  await wins(person, 71);
});
