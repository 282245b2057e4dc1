/*
 * Makes answers of the service come late, and checks that they don't disturb a viewer who has
 * meanwhile gone elsewhere. A table describes deeds, and each becomes a test: the viewer does the
 * deed, moves on to the vote and holds the heart, and the answer arrives during that hold.
 * Afterwards the viewer must still be at the vote, with at most a banner to tell the outcome. The
 * last test covers a viewer who stays and waits until the app gives up.
 */
import type { Page } from '@playwright/test';

import { memberRow } from '../groups/steps';
import { expect, test, type Control } from '../support/app';
import { arrives } from '../support/arrives';
import { tab } from '../support/eyes';
import { button, goBack, hold, typeInto } from '../support/hands';
import { heart, hearts } from '../support/hearts';
import { holdsAnswer } from '../support/holdsAnswer';
import { rests } from '../support/time';
import { goTo, isAt } from '../support/way';

// Triples the time limit of each test here, as held answers and long presses take their time.
test.slow();

interface Deed {
  at: string;
  /** Ends with the press that sends the call. */
  does: (page: Page) => Promise<unknown>;
  /**
   * Used twice: as the path for which a failure is ordered, and behind ** as the pattern of the
   * answer that is held back.
   */
  call: string;
  /** The root field that a call to `/graphql` asks for. */
  field?: string;
  /** How the call fails. Without it, the service does its work. */
  failure?: object;
  /** What a banner then tells the viewer. */
  told?: string | RegExp;
}

const DOWN = { status: 500 };
const agrees = (page: Page, yes: string) => button(page.getByRole('alertdialog'), yes).click();

/**
 * The key becomes part of the test's name. A deed without told is one for which no banner is
 * looked for.
 */
const deeds: Record<string, Deed> = {
  'new cards': {
    at: '/rezeduzi/7/grid',
    // The failure of this call comes with status 200 and an error in the body, so the status alone
    // wouldn't reveal it.
    does: (page) => button(page, 'Hämta kort').click(),
    call: '/cards/get',
    failure: { status: 200, body: { errors: [{ type: 'TIMED_OUT' }] } },
    told: /^Nu är det många som samtidigt vill ha ett nytt kort/,
  },
  'a gift': {
    at: '/rezeduzi/7/cardshare/701/0',
    async does(page) {
      await page.getByRole('checkbox', { name: 'Välj signalsigne' }).click();
      await button(page, 'Ge bort 1 kort').click();
    },
    call: '/cards/send',
    told: 'Ditt kort är på väg!',
  },
  'a watch party': {
    at: '/groups/gatan',
    async does(page) {
      await button(page, 'Skapa ett watchparty').click();
      await button(page, 'Deltävling 4').click();
      await button(page, 'Skapa Watchparty').click();
      await button(page.getByRole('dialog'), 'Stäng').click();
    },
    call: '/groups/watchparty',
    failure: DOWN,
    told: 'Watchpartyt kunde inte skapas. Försök igen.',
  },
  'a group’s new name': {
    at: '/groups/soffan/settings',
    // No button saves the name. Going back is the press that sends it.
    async does(page) {
      await typeInto(page.getByRole('textbox', { name: 'Gruppnamn' }), 'Fåtöljen');
      await goBack(page);
    },
    call: '/groups/updategroup',
  },
  'leaving a group': {
    at: '/groups/gatan/settings',
    async does(page) {
      await button(page, 'Lämna grupp').click();
      await agrees(page, 'Ja');
    },
    call: '/graphql',
    field: 'GROUPdeleteGroupMember',
    failure: { status: 200, body: { errors: [{ message: 'Not now.' }] } },
    told: 'Det gick inte att lämna gruppen Vi på Skatvägen. Försök igen.',
  },
  'removing a member': {
    at: '/groups/soffan',
    async does(page) {
      await tab(page, 'Medlemmar').click();
      await memberRow(page, 'Ottofon').waitFor();
      await button(page, 'Ta bort Ottofon').click();
      await agrees(page, 'Ja');
    },
    call: '/graphql',
    field: 'GROUPdeleteGroupMember',
    failure: { status: 200, body: { errors: [{ message: 'Not now.' }] } },
    told: 'Det gick inte att ta bort medlemmen. Försök igen.',
  },
  'the end of a friendship': {
    at: '/friend/otto',
    async does(page) {
      await button(page, 'Ta bort vän').click();
      await agrees(page, 'Ja, orka');
    },
    call: '/palvo/users/me/friends/otto',
    failure: DOWN,
    told: 'Din vänskap med Ottofon kunde inte ändras. Försök igen.',
  },
  'a new friend': {
    at: '/friend/tuva',
    does: (page) => button(page, 'Jepp! Lägg till vän').click(),
    call: '/palvo/users/me/friends/tuva/accept',
    failure: DOWN,
    told: 'Din vänskap med tuvatjo kunde inte ändras. Försök igen.',
  },
};

/**
 * Has to run before the deed, or the call would succeed. The field goes along when there is one,
 * because different calls share the path /graphql and only one of them should fail.
 */
async function fails(control: Control, { call: path, field, failure }: Deed) {
  if (failure) await control.post('fail', { path, ...(field && { field }), ...failure });
}

for (const [what, deed] of Object.entries(deeds)) {
  test(`${what}: the late answer leaves a voting viewer alone`, async ({ person, control }) => {
    const { page } = person;
    // The request from Tuva is what the deed with the new friend accepts.
    await control.post('user', { userId: 'lo', requests: ['tuva'] });
    await control.post('state', { c: { o: 301 } });
    await arrives(person);
    // The groups are null until they are loaded, and several deeds begin on the page of a group.
    await expect.poll(() => person.state('group.groups')).not.toBeNull();
    await goTo(page, deed.at);
    await fails(control, deed);
    // Set up before the deed, so that its call can't be answered too early. The function that
    // comes back lets the answer go.
    const answers = await holdsAnswer(page, `**${deed.call}`, deed.field);
    await deed.does(page);
    // The loader covers only the page, so the bar can be pressed.
    const bar = page.getByRole('button', { name: 'RÖSTA', exact: true });
    // Not every page has the bar, and isVisible decides at once without waiting. Where there is no
    // bar, the app is led to the vote directly.
    if (await bar.isVisible()) await bar.click();
    else await goTo(page, '/vote');
    await heart(page).waitFor();
    // The answer arrives while the heart is pressed. If it moved the viewer to another page or put
    // a prompt above the heart, the hold could break off and the heart wouldn't be counted.
    await hold(heart(page), async () => {
      expect(await person.state('life.loader')).toBe(false);
      answers();
      await expect(hearts(page, 1)).toBeVisible({ timeout: 10_000 });
    });
    // A new banner waits until no finger is down.
    if (deed.told) await expect(page.getByText(deed.told)).toBeVisible();
    // A failure may be told in a banner, but not in a prompt that the viewer would have to close.
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    await isAt(page, '/vote');
  });
}

test('after ten seconds nobody waits for their answer to a gift, and its outcome is told', async ({
  person,
  control,
}) => {
  const { page } = person;
  await control.holdShow();
  await arrives(person);
  await control.post('trade', { from: 'vera', to: 'lo', card: '705' });
  await goTo(page, '/rezeduzi');
  const gift = page.getByRole('dialog', { name: 'Dina nya kort' });
  const answers = await holdsAnswer(page, '**/cards/accepttrade');
  await button(gift, 'Åh, tack!').click();
  // Shows that the app is waiting. Without this, a gift that closed at once would pass as well.
  await expect.poll(() => person.state('life.loader')).toBe(true);
  // Fifteen seconds leave some room beyond the ten after which the app stops waiting.
  await expect(gift).toBeHidden({ timeout: 15_000 });
  expect(await person.state('life.loader')).toBe(false);
  await goTo(page, '/feed/init');
  // While the answer is on its way, the gift isn't offered again.
  await goTo(page, '/rezeduzi');
  // The bar shows that the page is there, and one more second gives the gift time to appear. Only
  // after that does its absence mean anything.
  await expect(button(page, 'GRUPPER')).toBeVisible();
  await rests(page, 1000);
  await expect(gift).toBeHidden();
  answers();
  await expect(page.getByText('Ditt svar till din vän har kommit fram.')).toBeVisible();
  // One call in all: neither the end of the waiting nor the second visit has sent the answer
  // again.
  await expect.poll(() => control.count(/accepttrade/)).toBe(1);
});
