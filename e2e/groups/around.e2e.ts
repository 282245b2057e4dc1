/*
 * Follows what happens around the making of groups and parties: which trophies are unlocked, where
 * a new party appears, and what becomes of an answer that arrives after its viewer has signed out.
 * Failures are posted and answers held before the button that sends the request is pressed. The
 * outcome is read from the page, the unlocked codes and the app's group state.
 */
import { arrivesToWin, unlocks } from '../rewards/steps';
import { expect, test } from '../support/app';
import { text } from '../support/eyes';
import { button, swipe } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { goTo } from '../support/way';
import { comesTo, groupRow } from './steps';

const [JOINED, PARTY, FOUR_PREDICTIONS, CREATED] = [58, 59, 62, 76];

test('the groups’ trophies come only after a success, and dots follow the parties', async ({
  person,
  control,
}) => {
  const { page } = person;
  // 58 is the lowest of the four codes, so the filter drops the lower ones, which have nothing to
  // do with this test.
  const won = async () => (await unlocks(control)).filter((code) => code >= JOINED);
  await control.holdShow();
  await control.post('user', {
    userId: 'tuva',
    predictions: { 2: [201, 202, 203, 204, 205, 206, 207] },
  });
  await arrivesToWin(person);
  await goTo(page, '/groups/koren');
  await expect.poll(won).toContain(FOUR_PREDICTIONS);

  await control.post('fail', { path: 'POST /groups/watchparty', status: 500 });
  await button(page, 'Skapa party').click();
  await button(page, 'Skapa Watchparty').click();
  const failure = page.getByRole('alertdialog', { name: 'Watchpartyt kunde inte skapas' });
  await button(failure, 'Stäng').click();
  // Read once, after the failure has been shown and closed, so the refused request is already
  // answered when the codes are checked.
  expect(await won()).not.toContain(PARTY);
  // After the failure, the dialog still has what was chosen.
  for (const cards of [2, 3]) {
    // The first round uses the dialog that the failure left open and brings the cards to 2. It
    // then opens the dialog anew for the second round, which ends at 3 and leaves it closed.
    await button(page, 'Skapa Watchparty').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page.getByTestId('party')).toHaveCount(cards);
    if (cards < 3) await button(page, 'Skapa party').click();
  }
  await expect.poll(won).toContain(PARTY);
  await swipe(page.getByTestId('parties'), { x: -190 }, 30);
  await expect(page.getByTestId('party-dots').locator('> div > div').first()).toHaveCSS(
    'width',
    '12px',
  );

  await goTo(page, '/groups/templates');
  await button(page, 'Jobbet').click();
  await button(page, 'Fortsätt').click();
  await page.getByRole('checkbox', { name: 'Välj Ottofon' }).click();
  await button(page, 'Skapa grupp').click();
  await expect.poll(won).toEqual(expect.arrayContaining([CREATED, JOINED]));
});

test('a new party is in sight, though the group has a later one', async ({ person, page }) => {
  await comesTo(person, '/groups/soffan');
  await button(page, 'Skapa party').click();
  await button(page, 'Skapa Watchparty').click();
  const parties = page.getByTestId('party');
  await expect(parties).toHaveCount(2);
  await expect(parties.first()).toBeInViewport({ ratio: 1 });
});

test('a group that is answered after its maker has left never reaches the next viewer', async ({
  person,
}) => {
  const { page } = person;
  await comesTo(person, '/groups/templates');
  await button(page, 'Jobbet').click();
  await button(page, 'Fortsätt').click();
  await page.getByRole('checkbox', { name: 'Välj VeraVisslar' }).click();
  const letThrough = await holdsAnswer(page, '**/creategroup');
  await button(page, 'Skapa grupp').click();
  // The request must have left before the sign-out, or no answer would be outstanding when the
  // viewers change.
  await expect.poll(() => person.callNames(/creategroup/)).toHaveLength(1);
  await person.signsOut();
  await comesTo(person, '/account/Groups', 'otto');
  await expect(groupRow(page, 'Finalfesten')).toBeVisible();
  await person.loaderGoes();

  const arrived = page.waitForResponse('**/creategroup');
  letThrough();
  await arrived;
  // Opening another group makes the app work on after the late answer, so that the state read
  // below is what Otto is left with.
  await groupRow(page, 'Soffgruppen').click();
  await expect(text(page, 'Leaderboard')).toBeVisible();
  const { groups, createGroup } = await person.state('group');
  expect(groups.map(({ groupId }: { groupId: string }) => groupId)).toEqual(['soffan', 'finalen']);
  expect(createGroup).toMatchObject({ name: null, members: [] });
});
