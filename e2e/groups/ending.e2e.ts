/*
 * Guards the ways in which a group ends or loses members while others act at the same moment. The
 * person is Otto, whom isAlone leaves as the only member of Finalfesten with Lo invited; Lo then
 * joins from a device of his own. holdsMembers freezes an answer about the members, so that a join
 * can fall between the question and the reply. After a deletion that must not happen, survives
 * looks for the group on Lo's device.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { isOpen, linesOf, tab, text } from '../support/eyes';
import { button } from '../support/hands';
import type { Person } from '../support/person';
import { goTo } from '../support/way';
import { agrees, comesTo, groupRow, memberRow } from './steps';

const ALONE = /^Du är den enda medlemmen/;
const DELETES = 'Är du säker på att du vill radera gruppen Finalfesten?';
const OTHERS = 'Gruppen Finalfesten har inte raderats, för fler är med i den nu.';

/** Otto is alone in Finalfesten, and Lo is invited. */
async function isAlone(otto: Person, path: string) {
  await otto.control.post('user', { userId: 'otto', friends: ['lo', 'vera'] });
  await comesTo(otto, '/groups/finalen', 'otto');
  // The list must have loaded with its three people before Vera is taken out, which leaves Otto
  // and the invited Lo. The id of a membership joins group and user, as in finalen-vera.
  await expect.poll(() => otto.state('group.groups.1.members')).toHaveLength(3);
  await otto.does('removeMember', { id: 'finalen-vera' });
  await goTo(otto.page, path);
}

const invites = (otto: Person, userId = 'lo') =>
  otto.does('addMembers', { groupId: 'finalen' }, [userId]);

const joins = (lo: Person) => lo.does('joinGroup', { id: 'finalen-lo', groupId: 'finalen' });

/**
 * Looks from Lo's side and after a new request, so a group that is gone from the service can't
 * pass for one that is still there.
 */
async function survives(lo: Person) {
  await lo.does('getMember');
  await goTo(lo.page, '/account/Groups');
  await expect(groupRow(lo.page, 'Finalfesten')).toBeVisible();
}

/** Holds back the next answer about who is in a group. */
async function holdsMembers(page: Page) {
  // The function given to a Promise runs at once, so letThrough and isAsked are the real ones
  // before the route is set up. The empty functions only satisfy the type checker.
  let letThrough = () => {};
  const held = new Promise<void>((resolve) => (letThrough = resolve));
  let isAsked = () => {};
  const asked = new Promise<void>((resolve) => (isAsked = resolve));
  await page.route('**/graphql', async (route) => {
    // Other GraphQL requests go on to the next handler, as does a request without a body, for
    // which postData gives null.
    if (!route.request().postData()?.includes('query GetGroup(')) return route.fallback();
    // The answer is fetched before the wait, so it tells who was in the group when the app asked
    // and is out of date once somebody joins. After letThrough the promise stays resolved, and
    // later answers pass without waiting.
    const response = await route.fetch();
    isAsked();
    await held;
    return route.fulfill({ response });
  });
  return { asked, letThrough };
}

test('a group is never deleted by an old list', async ({ person, newDevice }) => {
  const { page } = person;
  const lo = await newDevice();
  await lo.signsInAs('lo');
  await isAlone(person, '/groups/finalen/settings');
  await expect(text(page, ALONE)).toBeVisible();

  // When the app can't find out who is in the group, it must report a failure and not delete on
  // what it knew before.
  await person.control.refuse('GROUPgetGroup');
  await button(page, 'Lämna grupp').click();
  await agrees(page, DELETES);
  await expect(page.getByRole('alertdialog')).toContainText('Finalfesten kunde inte raderas.');
  await button(page, 'Stäng').click();

  // Before it deletes the group, the app asks who is in it. Lo joins while the answer is on its
  // way.
  const { asked, letThrough } = await holdsMembers(page);
  await button(page, 'Lämna grupp').click();
  await agrees(page, DELETES);
  await asked;
  // Joining only after asked makes sure that the held answer doesn't yet count Lo as a member.
  await joins(lo);
  letThrough();
  await expect(page.getByRole('alertdialog')).toContainText(OTHERS);
  // On a slow machine, the app may hear of Lo before it sends the deletion, and then doesn't send
  // it.
  expect((await person.calls(/deletegroup/)).map(({ status }) => status)).not.toContain(200);
  await survives(lo);
  await button(page, 'Stäng').click();

  // Lo joins while Otto is asked whether he is sure.
  await lo.does('removeMember', { id: 'finalen-lo' });
  // Puts Lo back among the invited, so that the second round starts like the first, with Otto
  // alone.
  await invites(person);
  await goTo(page, '/groups/finalen/settings');
  await expect(text(page, ALONE)).toBeVisible();
  await button(page, 'Lämna grupp').click();
  await joins(lo);
  await agrees(page, DELETES);
  await expect(page.getByRole('alertdialog')).toContainText(OTHERS);
  expect(await person.callNames(/deletegroup/)).toEqual([]);
  await button(page, 'Stäng').click();
  // The settings know by now that Lo is in the group.
  await expect(text(page, /^Du måste lämna över gruppen/)).toBeVisible();
  await expect(button(page, 'Lämna grupp')).toBeDisabled();

  // Removing the last other member would delete the group too, but somebody is invited meanwhile.
  await goTo(page, '/groups/finalen');
  await tab(page, 'Medlemmar').click();
  await button(page, 'Ta bort LoSandvik').click();
  // Vera is invited while the question is open, so the answer given to it rests on a group that
  // has since changed.
  await invites(person, 'vera');
  await agrees(page, 'En grupp måste innehålla fler än en person.');
  await expect(page.getByRole('alertdialog')).toContainText(OTHERS);
  await survives(lo);
});

test('the list of members, the settings and the head are as new as the chat', async ({
  person,
  newDevice,
}) => {
  const { page } = person;
  const [lo, otto] = [await newDevice(), await newDevice()];
  await lo.signsInAs('lo');
  // This is a second device of the same Otto, used further down to rename the group from
  // elsewhere.
  await otto.signsInAs('otto');
  await isAlone(person, '/groups/finalen/isChat');
  await isOpen(page, 'Chatt');
  await person.settles();

  const { asked, letThrough } = await holdsMembers(page);
  await joins(lo);
  await asked;
  const payload = { groupId: 'finalen', memberId: 'lo', content: 'Hej, det är jag' };
  await person.control.post('event', { field: 'onCreateMessage', payload });
  await expect(page.getByTestId('message-list')).toContainText('Hej, det är jag');
  // The answer about the members is still held here, so the sender's name must be found without
  // it.
  await expect(page.getByTestId('message-list')).toContainText(/LoSandvik\s*Hej, det är jag/);
  letThrough();
  await tab(page, 'Medlemmar').click();
  // The whole list is compared, so the held answer, which is older than the join, must not have
  // removed Lo or listed him twice.
  await expect.poll(() => linesOf(page, 'members')).toEqual(['Medlemmar', 'LoSandvik', 'Ottofon']);
  await lo.does('removeMember', { id: 'finalen-lo' });
  await expect(memberRow(page, 'LoSandvik')).toHaveCount(0);

  await tab(page, 'Chatt').click();
  await otto.does('getMember');
  await otto.does('updateGroup', 'finalen', { name: 'Eftersnacket' });
  await expect(page.getByTestId('chat-strip').getByRole('heading')).toHaveText('Eftersnacket');
});

test('an admin can leave a group of strangers and of accounts that are gone', async ({
  person,
}) => {
  const { page } = person;
  await comesTo(person, '/groups/finalen/settings', 'otto');
  await button(page, 'Ändra').click();
  // Vera can be chosen though she isn't Otto's friend.
  await page.getByRole('checkbox', { name: 'Välj VeraVisslar' }).click();
  await expect(button(page, 'Spara')).toBeEnabled();
  await button(page, 'Avbryt').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // From here on a lookup finds nobody. It is set up only now, because the dialog above still
  // needs Vera's name.
  await page.route('**/users/profile/search*', (route) => route.fulfill({ json: { users: [] } }));
  await goTo(page, '/groups/finalen');
  await tab(page, 'Medlemmar').click();
  await expect(memberRow(page, 'Tidigare Medlem')).toBeVisible();
  await goTo(page, '/groups/finalen/settings');
  // Vera is still in the list as Tidigare Medlem, but there is nobody to hand the group to, so
  // Otto counts as alone and may leave.
  await expect(text(page, ALONE)).toBeVisible();
  await expect(button(page, 'Lämna grupp')).toBeEnabled();
  await goTo(page, '/groups/finalen');
  await tab(page, 'Medlemmar').click();
  await button(page, 'Ta bort Tidigare Medlem').click();
  await agrees(page, 'Vill verkligen du ta bort den här medlemmen?');
  await expect(memberRow(page, 'Tidigare Medlem')).toHaveCount(0);

  await goTo(page, '/groups/finalen/settings');
  await button(page, 'Lämna grupp').click();
  await agrees(page, DELETES);
  // Waits for some row, because the count of 0 below would also hold before the list is drawn.
  await expect(page.getByTestId('group-row').first()).toBeVisible();
  await expect(groupRow(page, 'Finalfesten')).toHaveCount(0);
});
