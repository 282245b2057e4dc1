/*
 * Plays one person through the group pages in a browser, from answering an invitation to handing
 * over and leaving a group. The tests enter by comesTo(), which waits for the groups in the app's
 * state, and then work the page by roles and visible words. Where a limit or a failure is needed,
 * control orders it from the server beforehand. Results are checked on the page, in the state and
 * in the requests that were sent. Reading requests with calls() or callNames() takes them off the
 * record, so a later read shows just what came since, and the order of these reads matters.
 */
import { expect, test } from '../support/app';
import { isOpen, linesOf, restingTop, tab, text } from '../support/eyes';
import { button, goBack, swipeToNext, typeInto } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { nameOf, type Person } from '../support/person';
import { goTo, isAt } from '../support/way';
import { agrees, comesTo, groupRow, memberRow } from './steps';

/**
 * The first entry is the heading, the other three are groups. The lists are compared whole, so the
 * order counts too.
 */
const MINE = ['Mina grupper', 'Soffgruppen', 'Fikarummets kör', 'Vi på Skatvägen'];

test('an invitation is answered within the limit, and comes back after a failure', async ({
  person,
  control,
}) => {
  const { page } = person;
  // Three groups against a limit of three leave no room, so the invitation is shown but its button
  // is disabled.
  await control.post('groups', { maxGroups: 3 });
  await comesTo(person, '/account/Groups');
  await expect
    .poll(() => linesOf(page, 'groups'))
    .toEqual(['Inbjudningar', 'Finalfesten', ...MINE]);
  await expect(button(page, 'Du är med i 3 grupper')).toBeDisabled();
  await expect(text(page, /^Hoppsan! Du är redan med/)).toBeVisible();
  await expect(page.getByRole('img', { name: 'Låst' })).toBeVisible();

  // The limit rises while the app is open. The same invitation has to offer its join button
  // further down, without a restart.
  await control.post('groups', { maxGroups: 10 });
  await groupRow(page, 'Soffgruppen').click();
  await expect(tab(page, 'Chatt')).toContainText('4');
  await goBack(page);
  await isAccessible(page);

  await control.refuse('GROUPupdateGroupMember');
  // Holds the refusal back until refusalArrives() is called, so that the time between click and
  // answer can be looked at. It has to be in place before the click.
  const refusalArrives = await holdsAnswer(page, '**/graphql', 'GROUPupdateGroupMember');
  // Empties the record, so that the poll after the click counts the join request and nothing from
  // the start of the app.
  await person.calls();
  await button(page, 'Gå med i Finalfesten').click();
  await expect.poll(() => person.callNames(/UpdateGroupMember/)).toHaveLength(1);
  // After a look at another tab, the app still knows that this invitation is being answered.
  await tab(page, 'Vänner').click();
  await expect(groupRow(page, 'Finalfesten')).toBeHidden();
  await tab(page, 'Grupper').click();
  // The row stays in the page while the answer is awaited, and is just made transparent.
  // Playwright counts an element with opacity 0 as visible, so toBeHidden() would not do here.
  await expect(groupRow(page, 'Finalfesten')).toHaveCSS('opacity', '0');
  refusalArrives();
  await expect(text(page, 'Det gick inte att gå med i gruppen Finalfesten.')).toBeVisible();
  await expect(groupRow(page, 'Finalfesten')).toHaveCSS('opacity', '1');
  await button(page, 'Gå med i Finalfesten').click();
  // Once joined, the group moves from the invitations to the end of the person's own groups, and
  // the heading for invitations goes away with its last row.
  await expect.poll(() => linesOf(page, 'groups')).toEqual([...MINE, 'Finalfesten']);
  await expect.poll(() => control.count(/announceinchat/)).toBe(1);
  // The refused request was already taken by the poll above. What remains is the second try and
  // one announcement, in that order; toMatchObject() also compares the length of an array.
  expect((await person.calls(/UpdateGroupMember|announce/)).map(({ body }) => body)).toMatchObject([
    { variables: { input: { role: 'MEMBER' } } },
    { type: 'join', groupId: 'finalen' },
  ]);
  // A string given to toHaveText() must match the whole text, so a number left beside the tab's
  // name would fail here.
  await expect(tab(page, 'Grupper')).toHaveText('Grupper');
});

test('a group is made from a template, and a failed try loses nothing', async ({ person }) => {
  const { page } = person;
  await comesTo(person, '/groups/create');
  await swipeToNext(page.getByTestId('group-intro'));
  await expect(text(page, 'Titta tillsammans')).toBeInViewport({ ratio: 0.9 });
  await button(page, 'Fortsätt').click();
  await expect(page.getByTestId('moving-icon')).toHaveCount(8);
  await button(page, 'Jobbet').click();
  // The template fills in icon and colour before a name is typed. The icon picked further down
  // replaces 43 with 6, which is what the request at the end carries.
  expect(await person.state('group.createGroup')).toMatchObject({ icon: 43, color: 3 });

  const name = page.getByRole('textbox', { name: 'Gruppnamn' });
  // Of what is typed, "0" and "." don't stay in the field, while "&" and "!" do: "20.!" ends as
  // "2!".
  await typeInto(name, 'Kör & kaffe 20.!');
  await expect(name).toHaveValue('Kör & kaffe 2!');
  await isAccessible(page);
  await button(page, 'Välj ikon').click();
  const hat = page.getByRole('radio', { name: 'Ikon 6, Hög hatt' });
  await hat.click();
  await expect(hat).toBeChecked();
  await page.keyboard.press('Escape');
  await expect(hat).toBeHidden();
  await button(page, 'Fortsätt').click();

  await expect(text(page, 'Det finns plats för 29 medlemmar i den här gruppen')).toBeVisible();
  const [vera, otto] = ['VeraVisslar', 'Ottofon'].map((name) =>
    page.getByRole('checkbox', { name: `Välj ${name}` }),
  );
  // The other friend's place is measured before the clicks. Choosing, unchoosing and choosing
  // again must not push that row about under the finger. The round ends with the friend chosen.
  const place = await otto.boundingBox();
  for (const checked of [true, false, true]) {
    await vera.click();
    await expect(vera).toBeChecked({ checked });
    expect(await otto.boundingBox()).toEqual(place);
  }
  // The search takes no notice of upper and lower case: "OTTO" leaves the one row of Ottofon.
  await typeInto(page.getByRole('textbox'), 'OTTO');
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await isAccessible(page);
  // The unfinished group has to survive a restart. There were 29 places with nobody chosen, and 28
  // afterwards show that the one choice was kept.
  await person.restarts();
  await goTo(page, '/groups/addmembers');
  await expect(text(page, /^Det finns plats för 28 till/)).toBeVisible();

  await person.control.post('fail', { path: '/groups/creategroup', status: 500 });
  await button(page, 'Skapa grupp').click();
  // This read takes the failed request off the record, so that the last check of the test sees the
  // second try alone.
  await expect.poll(() => person.callNames(/creategroup/)).toHaveLength(1);
  await expect(page.getByRole('alertdialog')).toContainText('Gruppen kunde inte skapas');
  await button(page, 'OK').click();
  await expect(page.getByTestId('chosen-friend')).toContainText('Vera');
  // The failed try must not leave a half-made group in the state.
  expect(await person.state('group.groups')).toHaveLength(4);

  // A double click may create one group, not two: the list of requests below has a single entry.
  // Its members name the chosen friend, and the person who creates the group stands apart as
  // owner.
  await button(page, 'Skapa grupp').dblclick();
  await expect(groupRow(page, 'Kör & kaffe 2!')).toBeVisible();
  expect((await person.calls(/creategroup/)).map(({ body }) => body)).toMatchObject([
    { members: ['vera'], owner: 'lo', userId: 'lo', icon: 6 },
  ]);
});

test('the admin invites and removes, down to the end of the group; others may do less', async ({
  person,
}) => {
  const { page } = person;
  const crosses = page.getByRole('button', { name: /^Ta bort/ });
  await person.control.post('groups', { maxMembers: 4 });
  await comesTo(person, '/groups/koren');
  await tab(page, 'Medlemmar').click();
  // Waits for a row first. A count of zero would also hold on a list that hasn't been drawn yet,
  // and would prove nothing.
  await expect(memberRow(page, 'tuvatjo')).toBeVisible();
  await expect(button(page, 'Lägg till vänner').or(crosses)).toHaveCount(0);
  await goTo(page, '/groups/gatan');
  await isOpen(page, 'Start');
  await tab(page, 'Medlemmar').click();
  // Here the person may invite but not remove; in the group before, neither was offered, and in
  // the next one both are.
  await expect(button(page, 'Lägg till vänner')).toBeVisible();
  await expect(crosses).toHaveCount(0);

  await goTo(page, '/groups/soffan');
  await tab(page, 'Medlemmar').click();
  await button(page, 'Lägg till vänner').click();
  // Three members against a limit of four leave one place, so a single choice makes the group
  // full.
  await expect(text(page, /^Det finns plats för 1 till/)).toBeVisible();
  const friend = page.getByRole('checkbox');
  // The text above the list changes when the group is full. The row's resting place is compared
  // before and after, so that the change doesn't shift the list.
  const place = await restingTop(friend);
  await friend.click();
  await expect(text(page, /^Nu är det fullt!/).first()).toBeVisible();
  expect(await restingTop(friend)).toBe(place);
  await button(page, 'Bjud in').click();
  await expect
    .poll(() => linesOf(page, 'members'))
    .toEqual(['Medlemmar', 'VeraVisslar', 'Ottofon', 'LoSandvik', 'Inbjudna', 'signalsigne']);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await isAccessible(page);

  // An invited person and a member are removed in the same way. Afterwards two people are left,
  // which the next step depends on.
  for (const name of ['signalsigne', 'Ottofon']) {
    await button(page, `Ta bort ${name}`).click();
    await agrees(page, `Vill du verkligen ta bort ${name} från gruppen?`);
    await expect(memberRow(page, name)).toHaveCount(0);
  }
  // Removing the last other member would leave one person, so the question is a different one, and
  // a yes ends the whole group and leads to the list of groups.
  await button(page, 'Ta bort VeraVisslar').click();
  await agrees(page, 'En grupp måste innehålla fler än en person.');
  await expect(groupRow(page, 'Finalfesten')).toBeVisible();
  await expect(groupRow(page, 'Soffgruppen')).toHaveCount(0);
  await person.loaderGoes();
  // Neither removing others nor ending the group may be announced in the chat.
  expect(await person.callNames(/announce/)).toEqual([]);
});

/**
 * Starts from the open settings of a group that the person is admin of. It returns once the list
 * of groups is reached and the loader is gone, so that the caller can go straight on to another
 * page.
 */
async function handsOverToVera(person: Person) {
  const { page } = person;
  await button(page, 'Ändra').click();
  await page.getByRole('checkbox', { name: 'Välj VeraVisslar' }).click();
  await button(page, 'Spara').click();
  await agrees(page, 'lämna över gruppadmin till VeraVisslar?');
  await isAt(page, '/account/Groups');
  await person.loaderGoes();
}

test('settings are saved at the arrow, a failed switch springs back, and the group is handed over', async ({
  person,
  control,
}) => {
  const { page } = person;
  const name = page.getByRole('textbox', { name: 'Gruppnamn' });
  const settings = button(page, 'Gruppens inställningar');
  await comesTo(person, '/groups/soffan');
  await settings.click();
  // An admin can't leave before somebody else has taken over. The same button works after the
  // handover below.
  await expect(button(page, 'Lämna grupp')).toBeDisabled();
  // This first visit changes nothing and so must save nothing: the list of savings further down
  // has one entry.
  await goBack(page);
  await settings.click();
  await typeInto(name, 'Soffan');
  await control.post('expire');
  await page.getByRole('radio', { name: 'Färg 2' }).click();
  await goBack(page);
  await expect(page.getByTestId('group-header').getByRole('heading')).toHaveText('Soffan');
  // After the expiry a request may have been turned down before it got through, so just those
  // answered with 200 are compared. Name and colour go together in one request, sent at the arrow.
  const saved = (await person.calls(/updategroup/)).filter(({ status }) => status === 200);
  expect(saved.map(({ body }) => body)).toMatchObject([{ id: 'soffan', name: 'Soffan', color: 2 }]);

  await settings.click();
  await control.post('fail', { path: '/groups/updategroup', status: 500 });
  await page.getByRole('switch', { name: /^Alla i den här/ }).click();
  // The switch was on before the click as well. Waiting for the request first keeps the next check
  // from passing on that earlier state.
  await expect.poll(() => person.callNames(/updategroup/)).toHaveLength(1);
  await expect(page.getByRole('switch', { name: /^Alla i den här/ })).toBeChecked();

  await handsOverToVera(person);
  await goTo(page, '/groups/soffan/settings');
  await expect(memberRow(page, 'VeraVisslar')).toContainText('Admin');
  await expect(name).not.toBeEditable();
  // The order is part of the check: the new owner is named before the old one steps down, so the
  // group isn't without an owner in between.
  expect((await person.calls(/UpdateGroupMember/)).map(({ body }) => body.variables.input)).toEqual(
    [
      { id: 'soffan-vera', role: 'OWNER' },
      { id: 'soffan-lo', role: 'MEMBER' },
    ],
  );

  await control.post('fail', { path: '/graphql', field: 'GROUPdeleteGroupMember', delayMs: 2000 });
  await button(page, 'Lämna grupp').click();
  await agrees(page, 'Vill du verkligen lämna gruppen Soffan?');
  await expect(groupRow(page, 'Finalfesten')).toBeVisible();
  await expect(groupRow(page, 'Soffan')).toHaveCount(0);
  await expect.poll(() => control.count(/announceinchat/)).toBe(1);
  // Leaving comes first and the announcement after it. The count above waits for the announcement,
  // because this read happens just once.
  expect((await person.calls(/DeleteGroupMember|announce/)).map(nameOf)).toEqual([
    'DeleteGroupMember',
    'POST /groups/announceinchat',
  ]);
});

test('what was typed in the settings is kept, whichever way leads out of them', async ({
  person,
}) => {
  const { page } = person;
  const field = (label: string) => page.getByRole('textbox', { name: label });
  // Reads name and mission from the app's state, not from the page, so it also works after the
  // settings have been left.
  const kept = async () => {
    const groups: any[] = await person.state('group.groups');
    const { name, mission } = groups.find(({ groupId }) => groupId === 'soffan').group;
    return [name, mission];
  };
  const mission = 'Gruppens mission';
  await comesTo(person, '/groups/soffan');
  await goTo(page, '/groups/soffan/settings');
  await typeInto(field('Gruppnamn'), 'Soffan');
  // This is the browser's own way back, not the arrow in the app. The other two ways out are a
  // jump to another page and the handover.
  await page.goBack();
  // expect.anything() accepts whatever is there except null and undefined, so the mission must not
  // get lost when the name is saved.
  await expect.poll(kept).toEqual(['Soffan', expect.anything()]);

  await goTo(page, '/groups/soffan/settings');
  await typeInto(field(mission), 'Mer chips');
  // A group can't lose its name.
  await typeInto(field('Gruppnamn'), ' ');
  await goTo(page, '/feed');
  await expect.poll(kept).toEqual(['Soffan', 'Mer chips']);

  await goTo(page, '/groups/soffan/settings');
  await typeInto(field(mission), 'Ännu mer chips');
  await handsOverToVera(person);
  expect(await kept()).toEqual(['Soffan', 'Ännu mer chips']);
  // Three visits with something typed give three savings, also the one where the name was left
  // blank.
  expect(await person.callNames(/updategroup/)).toHaveLength(3);
});

test('settings that could not be saved say so, and are there for another try', async ({
  person,
  control,
}) => {
  const { page } = person;
  const name = page.getByRole('textbox', { name: 'Gruppnamn' });
  // Lets the given number of savings fail from now on.
  const failSaving = (times: number) =>
    control.post('fail', { path: '/groups/updategroup', status: 500, times });
  await comesTo(person, '/groups/soffan');
  await goTo(page, '/groups/soffan/settings');
  await typeInto(name, 'Fåtöljen');
  await failSaving(1);
  // The first press fails and stays on the settings with the typed name in place. The second one
  // saves it and leaves.
  await goBack(page);
  await expect(page.getByText('Det gick inte att spara. Försök igen.')).toBeVisible();
  await expect(name).toHaveValue('Fåtöljen');
  await goBack(page);
  await isAt(page, '/groups/soffan');
  await expect(page.getByTestId('group-header').getByRole('heading')).toHaveText('Fåtöljen');

  await goTo(page, '/groups/soffan/settings');
  await typeInto(name, 'Pallen');
  await failSaving(3);
  await goBack(page);
  // Waits until the saving has been asked for before the arrow is pressed again. This second press
  // has to lead out, so that failures can't keep the person in the settings.
  await expect.poll(() => control.count(/updategroup/)).toBe(3);
  await goBack(page);
  await isAt(page, '/groups/soffan');
});

test('a link to the settings shows the admin her own view of them', async ({ person }) => {
  await comesTo(person, '/groups/soffan/settings');
  // Nothing but the link leads here, so the view for an admin can't depend on the group page
  // having been opened first.
  await expect(text(person.page, /^Du måste lämna över gruppen/)).toBeVisible();
  await expect(button(person.page, 'Lämna grupp')).toBeDisabled();
});

test('a group that was opened from the profile leads back there, also after a look around', async ({
  person,
}) => {
  const { page } = person;
  await comesTo(person, '/account/Groups');
  await groupRow(page, 'Soffgruppen').click();
  await button(page, 'Gruppens inställningar').click();
  await isAt(page, '/groups/soffan/settings');
  await goBack(page);
  // Changing tabs adds no step to the way back: after the friend's page, one press leads to the
  // group and the next one to the profile.
  await tab(page, 'Medlemmar').click();
  await memberRow(page, 'VeraVisslar').getByText('VeraVisslar').click();
  await isAt(page, '/friend/vera');
  await goBack(page);
  await isAt(page, '/groups/soffan');
  await goBack(page);
  await isAt(page, '/account/Groups');
});
