/*
 * Makes groups from a template through the whole form: name, colour, icon, then friends. The first
 * test goes back and forth between the steps and loses a friend on the way; the second starts a
 * new group while the first is still unanswered. Both end by comparing the bodies of the
 * creategroup calls, which show what was really sent.
 */
import { expect, test } from '../support/app';
import { field, text } from '../support/eyes';
import { button, typeInto } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { goTo, isAt } from '../support/way';
import { comesTo, groupRow } from './steps';

test('a new group gets the name in its form, and only friends', async ({ person }) => {
  const { page } = person;
  await comesTo(person, '/account/profile_select');
  await button(page, 'Språk').click();
  await page.getByRole('radio', { name: 'English' }).click();
  await goTo(page, '/account/Groups');
  await page.getByRole('tab', { name: 'Friends' }).click();
  await goTo(page, '/groups/templates');
  await button(page, 'Work').click();
  await expect(field(page, 'Group name')).toHaveValue('Work');
  await page.getByRole('radio', { name: 'Colour 6, Red' }).click();
  await button(page, 'Choose an icon').click();
  await page.getByRole('radio', { name: 'Icon 14, Sofa' }).click();
  await button(page, 'Close').click();
  await expect(field(page, 'Group name')).toHaveValue('Work');
  const { name, mission } = await person.state('group.createGroup');
  expect([name, mission]).toEqual(['Work', 'Monday’s coffee break is about nothing else.']);

  await typeInto(field(page, 'Group name'), 'Coffee');
  await button(page, 'Continue').click();
  for (const friend of ['VeraVisslar', 'Ottofon']) {
    await page.getByRole('checkbox', { name: friend }).click();
  }
  // last() settles which button is meant, since Playwright refuses to click when a name fits more
  // than one.
  await button(page, 'Go back').last().click();
  await expect(field(page, 'Group name')).toHaveValue('Coffee');
  await button(page, 'Continue').click();
  // Otto ends the friendship.
  await person.dispatch('removeFriend', 'otto');
  // Two friends were chosen, and the one who is no longer a friend drops out of the choice without
  // a press.
  await expect(page.getByTestId('chosen-friend')).toHaveCount(1);
  await button(page, 'Create group').click();
  await expect(groupRow(page, 'Coffee')).toBeVisible();
  // The arrays must be equally long, so this also proves that a single call was made and that otto
  // was not in it.
  expect((await person.calls(/creategroup/)).map(({ body }) => body)).toMatchObject([
    { name: 'Coffee', icon: 14, members: ['vera'] },
  ]);
});

test('a group that is made late leaves the viewer with the next one', async ({ person }) => {
  const { page } = person;
  // Goes from the templates to a ticked friend but doesn't send, so the caller decides when the
  // group is created.
  const chooses = async (template: string, friend: string) => {
    await goTo(page, '/groups/templates');
    await button(page, template).click();
    await button(page, 'Fortsätt').click();
    await page.getByRole('checkbox', { name: friend }).click();
  };
  await comesTo(person, '/groups/create');
  await chooses('Jobbet', 'VeraVisslar');
  const answers = await holdsAnswer(page, '**/groups/creategroup');
  await button(page, 'Skapa grupp').click();
  await chooses('Vännerna', 'Ottofon');
  answers();
  await expect(text(page, 'Gruppen Jobbet är klar.')).toBeVisible();
  // The late success of Jobbet is only announced. The viewer stays at the choice of friends for
  // Vännerna, and the next press sends that group with otto in it.
  await isAt(page, '/groups/addmembers');
  await button(page, 'Skapa grupp').click();
  await expect(groupRow(page, 'Vännerna')).toBeVisible();
  expect((await person.calls(/creategroup/)).map(({ body }) => body)).toMatchObject([
    { name: 'Jobbet', members: ['vera'] },
    { name: 'Vännerna', members: ['otto'] },
  ]);
});
