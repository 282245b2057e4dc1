import { expect, test } from '../support/app';
import { field } from '../support/eyes';
import { button, typeInto } from '../support/hands';
import { goTo } from '../support/way';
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
  await button(page, 'Choose an icon').click();
  await page.getByRole('radio', { name: 'Icon 14', exact: true }).click();
  await button(page, 'Close').click();
  await expect(field(page, 'Group name')).toHaveValue('Work');
  const { name, mission } = await person.state('group.createGroup');
  expect([name, mission]).toEqual(['Work', 'Monday’s coffee break is about nothing else.']);

  await typeInto(field(page, 'Group name'), 'Coffee');
  await button(page, 'Continue').click();
  for (const friend of ['VeraVisslar', 'Ottofon']) {
    await page.getByRole('checkbox', { name: friend }).click();
  }
  await button(page, 'Go back').last().click();
  await expect(field(page, 'Group name')).toHaveValue('Coffee');
  await button(page, 'Continue').click();
  // Otto ends the friendship.
  await person.dispatch('removeFriend', 'otto');
  await expect(page.getByTestId('chosen-friend')).toHaveCount(1);
  await button(page, 'Create group').click();
  await expect(groupRow(page, 'Coffee')).toBeVisible();
  expect((await person.calls(/creategroup/)).map(({ body }) => body)).toMatchObject([
    { name: 'Coffee', icon: 14, members: ['vera'] },
  ]);
});
