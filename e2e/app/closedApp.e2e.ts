/*
 * Breaks calls through `control`, acts on the screens as a viewer, restarts the app or changes the
 * viewer, and then checks what reached the service. Two kinds of trouble are played: with `drop:
 * 'after'` the call works but its answer is lost, with `drop: true` no call gets through. In the
 * first kind the log must show that nothing was done twice; in the second, that what waited leaves
 * later under the right user. The trouble is ended at a chosen moment, because the order of
 * restart, sign-out and recovery decides which viewer could send.
 */
import { arrive, bySlot, PICKS } from '../predictions/steps';
import { inQuiz, marks, plays } from '../quiz/steps';
import { Talker } from '../chat/talker';
import { comesTo, groupRow, memberRow } from '../groups/steps';
import { expect, test } from '../support/app';
import { field, tab } from '../support/eyes';
import { button, typeInto } from '../support/hands';
import { show } from '../support/phone';
import type { Person } from '../support/person';
import { goTo, isAt } from '../support/way';

/* What was done stays done, and happens once, even if its answer is lost and the app is closed. */

/**
 * Loses the answer to a call, and lets the query `look` fail, by which the app could find out that
 * the call has worked. Resolves with a function that lets `look` work again.
 */
async function losesAnswer({ control }: Person, path: string, look: string) {
  // The first failure names no number of times, while the second gets 1000 so that it outlasts
  // every retry until the returned function sets it to 0. `field` limits it to one query, as
  // others share the path `/graphql`.
  await control.post('fail', { path, drop: 'after' });
  await control.post('fail', { path: '/graphql', field: look, status: 500, times: 1000 });
  return () => control.post('fail', { path: '/graphql', field: look, times: 0 });
}

test.describe('a new group whose answer was lost', () => {
  const chooses = (person: Person, name: string) =>
    person.page.getByRole('checkbox', { name: `Välj ${name}` }).click();

  test.beforeEach(async ({ person }) => {
    const { page } = person;
    await comesTo(person, '/groups/templates');
    await button(page, 'Jobbet').click();
    await button(page, 'Fortsätt').click();
    await chooses(person, 'VeraVisslar');
    // Recovery comes only after the error is on the screen. If the lookup worked earlier, the app
    // could find the group by itself and the message might never appear.
    const recovers = await losesAnswer(person, '/groups/creategroup', 'GROUPgetMember');
    await button(page, 'Skapa grupp').click();
    await expect(page.getByRole('alertdialog')).toContainText('Gruppen kunde inte skapas');
    await recovers();
  });

  // `members` must include the maker of the group. Checking each name and then the number of rows
  // rules out both a missing and an extra member. One `creategroup` in the log means that the
  // second press found the existing group instead of making another.
  async function isThereOnce(person: Person, name: string, members: string[]) {
    const { page } = person;
    await isAt(page, '/account/Groups');
    await expect(groupRow(page, name)).toHaveCount(1);
    expect(await person.state('group.groups')).toHaveLength(5);
    await groupRow(page, name).click();
    await tab(page, 'Medlemmar').click();
    for (const one of members) await expect(memberRow(page, one)).toBeVisible();
    await expect(page.getByTestId('member-row')).toHaveCount(members.length);
    expect(await person.control.count(/creategroup/)).toBe(1);
  }

  test('is there once when it is made again after a restart, with all who were chosen', async ({
    person,
  }) => {
    const { page } = person;
    await person.restarts();
    await goTo(page, '/groups/templates');
    await button(page, 'Jobbet').click();
    await button(page, 'Fortsätt').click();
    await chooses(person, 'VeraVisslar');
    // Ottofon was not in the first call, so he must reach the group that already exists without a
    // second `creategroup`.
    await chooses(person, 'Ottofon');
    await button(page, 'Skapa grupp').click();
    await isThereOnce(person, 'Jobbet', ['LoSandvik', 'VeraVisslar', 'Ottofon']);
  });

  test('takes the name and the friends of a draft that was changed in between', async ({
    person,
  }) => {
    const { page } = person;
    await button(page, 'OK').click();
    await chooses(person, 'Ottofon');
    // The lost call carried the name Jobbet and the friend Vera. The draft now says Kören with
    // Ottofon only, and the existing group must end up like the draft.
    await button(page, 'Ta bort VeraVisslar').click();
    await button(page, 'Gå tillbaka').last().click();
    await typeInto(field(page, 'Gruppnamn'), 'Kören');
    await button(page, 'Fortsätt').click();
    await button(page, 'Skapa grupp').click();
    await isThereOnce(person, 'Kören', ['LoSandvik', 'Ottofon']);
  });
});

test('a prediction whose answer was lost is shared once, after a restart too', async ({
  person,
}) => {
  const path = '/prediction/start';
  const { page, control } = person;
  const dialog = page.getByRole('dialog');
  const shares = async () => {
    await button(page, 'Dela tippning').click();
    await dialog.getByRole('button', { name: 'Soffgruppen' }).click();
  };
  await arrive(person, path, 'lo', { predictions: { 3: PICKS } });
  const recovers = await losesAnswer(person, '/groups/shareinchat', 'CHATgetGroupMessages');
  await shares();
  await expect(dialog.getByRole('alert')).toContainText('Det gick inte att dela');
  await recovers();
  // More than a page of the chat, so that the app must look further back for what was shared.
  for (let number = 1; number <= 30; number++) {
    const payload = { groupId: 'soffan', memberId: 'vera', content: `Hej ${number}` };
    await control.post('event', { field: 'onCreateMessage', payload });
  }
  await person.restarts();
  await goTo(page, path);
  await shares();
  await expect(dialog).toBeHidden();
  // The dialog closed as after a success, yet the log holds one call: the app found the first
  // share in the chat and sent nothing new.
  expect((await control.log(0, /shareinchat/)).map(({ body }) => body.content)).toEqual([
    { cid: 3, prediction: bySlot(PICKS) },
  ]);
  // The app knows by now that the first share has worked, so this press shares once more.
  await shares();
  await expect(dialog).toBeHidden();
  expect(await control.count(/shareinchat/)).toBe(2);
});

test('answers that were given without a connection stay given, and leave only for their viewer', async ({
  person,
}) => {
  const { page, control } = person;
  // Attempts that failed may be in the log as well, so only calls answered with 200 count as
  // accepted.
  const accepted = async () =>
    (await control.log(0, /quiz\/ans/)).filter(({ status }) => status === 200);
  await control.holdShow();
  await inQuiz(person);
  await goTo(page, '/quiz/game/q1');
  await control.post('fail', { path: '/quiz/ans/q1/1', drop: true, times: 1000 });
  await plays(page, control, '000');
  await person.restarts();
  await goTo(page, '/quiz/game/q1');
  // No answer has been accepted yet, so landing on the result instead of the game shows that the
  // app kept the answers itself through the restart.
  await isAt(page, '/quiz/result/q1');

  await person.signsOut();
  // The failure ends only after `lo` has signed out. Otherwise the waiting answers could leave at
  // once, and the check with `vera` would prove nothing.
  await control.post('fail', { path: '/quiz/ans/q1/1', times: 0 });
  await person.signsInAs('vera');
  await person.settles();
  expect(await accepted()).toEqual([]);
  await person.signsOut();
  await person.signsInAs('lo');
  // The three zeros of `'000'` arrive as three calls with `c` 0, each under `lo`.
  await expect
    .poll(async () => (await accepted()).map(({ body, user }) => [user, body.c]))
    .toEqual([
      ['lo', 0],
      ['lo', 0],
      ['lo', 0],
    ]);
  await goTo(page, '/quiz/result/q1');
  await expect.poll(() => marks(page)).toMatch(/^FFF/);
});

test('messages that were sent without a connection leave later, and only for their viewer', async ({
  person,
}) => {
  const { page, control } = person;
  const lo = new Talker(person);
  // All chat calls share one path, so the text of the query tells which of them create a message.
  const accepted = async () =>
    (await control.log(0, /graphql/))
      .filter(({ status, body }) => status === 200 && body.query.includes('mutation CreateMessage'))
      .map(({ user, body }) => [user, body.variables.input.content]);
  await comesTo(person, '/groups/soffan/isChat');
  await control.post('fail', {
    path: '/graphql',
    field: 'CHATcreateMessage',
    drop: true,
    times: 1000,
  });
  await lo.sends('Jag är sen');
  await lo.goesTo('/groups/koren/isChat');
  await lo.sends('Jag kommer inte');
  // An unsent text belongs to its chat: back in `soffan` the field shows the first message, not
  // the one written in `koren`. It also must not appear as a bubble, as if it had been sent.
  await lo.goesTo('/groups/soffan/isChat');
  await expect(lo.field).toHaveValue('Jag är sen');
  await expect(lo.sendButton).toBeDisabled();
  await expect(lo.bubble('Jag är sen')).toHaveCount(0);

  await person.restarts();
  await person.signsOut();
  await control.post('fail', { path: '/graphql', times: 0 });
  await person.signsInAs('vera');
  await lo.goesTo('/groups/soffan/isChat');
  // The text of `lo` must not show up in the field of the next viewer, even in the same chat.
  await expect(lo.field).toHaveValue('');
  await person.settles();
  expect(await accepted()).toEqual([]);

  await person.signsOut();
  await person.signsInAs('lo');
  // Both messages leave in the order in which they were written, though they belong to different
  // chats.
  await expect.poll(accepted).toEqual([
    ['lo', 'Jag är sen'],
    ['lo', 'Jag kommer inte'],
  ]);
  await lo.goesTo('/groups/soffan/isChat');
  await lo.sees('Jag är sen');
  await expect(lo.field).toHaveValue('');
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('the form is saved when the app leaves the front, and waits for a connection', async ({
  person,
}) => {
  const { page, control } = person;
  const DATA = '/account/set-profiledata';
  // Gives the value of the newest accepted save, or undefined while there is none, which lets the
  // poll below go on asking.
  const lastSaved = async () => {
    const calls = await control.log(0, new RegExp(`POST ${DATA}`));
    return calls.findLast(({ status }) => status === 200)?.body.collecting;
  };
  await comesTo(person, '/account/profile');
  await control.post('fail', { path: DATA, drop: true, times: 1000 });
  const cards = field(page, 'Kvintokort som jag samlar på');
  await typeInto(cards, 'Guld');
  await show(page, 'background');
  await show(page, 'active');
  // Guld was kept when the app went to the background. Silver is typed after the return and the
  // restart follows directly, so the form comes back with Guld.
  await typeInto(cards, 'Silver');
  await person.restarts();
  await goTo(page, '/account/profile');
  await expect(cards).toHaveValue('Guld');
  await typeInto(cards, 'Brons');
  await goTo(page, '/feed/init');
  await control.post('fail', { path: DATA, times: 0 });
  // The app may never send "Guld", because the newer "Brons" replaces it.
  await expect.poll(lastSaved).toBe('Brons');
  // An accepted call is not enough: the profile that the service holds must have the new value
  // too.
  await expect.poll(async () => (await person.me()).collecting).toBe('Brons');
});
