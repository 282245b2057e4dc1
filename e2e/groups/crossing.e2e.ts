/*
 * Lets actions cross each other: a slow answer with a newer change, a deletion on one device with
 * a visit on another, an invitation with a list that doesn't know it yet. Answers are held with
 * holdsAnswer, and other people act through newDevice. Where something must be absent, the tests
 * first wait for the app to settle or for another part of the page, since absence alone also holds
 * on an empty page.
 */
import { expect, test } from '../support/app';
import { tab, text } from '../support/eyes';
import { button, goBack, typeInto } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { goTo, isAt, pathOf } from '../support/way';
import { comesTo, groupRow, memberRow } from './steps';

test('a slow answer undoes no later change, and half an invitation shows', async ({
  person,
  control,
}) => {
  const { page } = person;
  // Held before the arrival, because the page asks for its parties as soon as the group opens.
  const listArrives = await holdsAnswer(page, '**/watchparty/gatan');
  await comesTo(person, '/groups/gatan');
  await button(page, 'Skapa ett watchparty').click();
  await button(page, 'Skapa Watchparty').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByTestId('party')).toHaveCount(1);
  listArrives();
  await person.settles();
  // The party made meanwhile must outlive the list that was asked for before it: one card before
  // the answer, one after.
  await expect(page.getByTestId('party')).toHaveCount(1);

  await tab(page, 'Medlemmar').click();
  await button(page, 'Lägg till vänner').click();
  await page.getByRole('checkbox', { name: 'Välj VeraVisslar' }).click();
  await page.getByRole('checkbox', { name: 'Välj Ottofon' }).click();
  // The limit is lowered after both friends are ticked. Vera still gets a place and Otto doesn't,
  // so the list must show the half that worked.
  await control.post('groups', { maxMembers: 3 });
  await button(page, 'Bjud in').click();
  await expect(memberRow(page, 'VeraVisslar')).toBeVisible();
  await expect(memberRow(page, 'Ottofon')).toHaveCount(0);

  await goTo(page, '/groups/soffan');
  await button(page, 'Gruppens inställningar').click();
  const switchArrives = await holdsAnswer(page, '**/updategroup');
  await page.getByRole('switch', { name: /^Alla i den här/ }).click();
  await typeInto(page.getByRole('textbox', { name: 'Gruppnamn' }), 'Soffan');
  await goBack(page);
  await person.settles();
  switchArrives();
  // The first update still carried the name Soffgruppen. Its answer comes after the rename and
  // must not bring the old name back.
  await expect(page.getByTestId('group-header').getByRole('heading')).toHaveText('Soffan');
  expect((await control.log(0, /updategroup/)).map(({ body }) => body)).toMatchObject([
    { name: 'Soffgruppen', open: false },
    { name: 'Soffan', open: false },
  ]);
});

test('a group that is deleted leads home, and says why; later it is a wrong link', async ({
  person,
  newDevice,
}) => {
  const { page } = person;
  await comesTo(person, '/groups/gatan');
  await expect(page.getByTestId('group-header')).toContainText('Vi på Skatvägen');
  await goTo(page, '/groups/gatan/settings');
  const signe = await newDevice();
  await signe.signsInAs('signe');
  const members = [{ memberId: 'signe' }, { memberId: 'lo' }];
  expect(await signe.does('deleteGroup', { groupId: 'gatan', members })).toBe(true);

  // Makes the app ask for its groups again, which is how it learns of the deletion on the other
  // device.
  await person.does('getMember');
  await isAt(page, '/account/Groups');
  const reason = page.getByRole('alertdialog', { name: 'Gruppen Vi på Skatvägen har raderats' });
  await button(reason, 'Stäng').click();
  await expect(groupRow(page, 'Soffgruppen')).toBeVisible();
  await expect(groupRow(page, 'Vi på Skatvägen')).toHaveCount(0);
  // As Android's back button does.
  await page.evaluate(() => (window.app.navigate as (steps: unknown) => void)(-1));
  expect(await pathOf(page)).not.toContain('gatan');

  await goTo(page, '/groups/gatan');
  // The app must have finished before the absence of a dialog means anything. This time the page
  // itself gives the reason, and the path stays.
  await person.settles();
  await isAt(page, '/groups/gatan');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await expect(text(page, /Gruppen har raderats/)).toBeVisible();
});

test('a link into a group that isn’t listed yet shows it, although the first answer fails', async ({
  person,
  newDevice,
}) => {
  const { page } = person;
  await comesTo(person, '/feed/init', 'otto');
  const lo = await newDevice();
  await lo.signsInAs('lo');
  expect(await lo.does('addMembers', { groupId: 'gatan' }, ['otto'])).toBe(true);
  // If the app already knew the group, the link would work without loading anything and the test
  // would prove nothing.
  expect(JSON.stringify(await person.state('group.groups'))).not.toContain('gatan');
  // Refuse two calls, because another screen may ask at the same moment.
  await person.control.refuse('GROUPgetMember', { times: 2 });
  await goTo(page, '/groups/gatan');
  await expect(page.getByRole('progressbar')).toBeVisible();
  await expect(page.getByTestId('group-header')).toContainText('Vi på Skatvägen');
});

test('somebody only invited sees nothing of the table that a member left on the device', async ({
  person,
}) => {
  const { page } = person;
  await comesTo(person, '/groups/finalen', 'otto');
  await expect(text(page, 'Leaderboard')).toBeVisible();
  await person.signsOut();
  await comesTo(person, '/groups/finalen');
  await expect(page.getByTestId('group-header')).toBeVisible();
  // The header is awaited first, so the missing table is judged on a group page that has been
  // drawn.
  await expect(page.getByTestId('standing')).toHaveCount(0);
});
