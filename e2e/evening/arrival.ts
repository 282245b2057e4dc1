import type { Locator } from '@playwright/test';

import { SignInSteps } from '../signin/signInSteps';
import { expect } from '../support/app';
import { typeInto } from '../support/hands';
import { goTo } from '../support/way';
import type { Evening, Guest } from './Evening';

const PHONE = '0701740605';

/**
 * Nils does what the current screen asks for. After a failure that may be the same step again, and
 * after a restart the steps for an account that is half complete.
 */
async function registers(nils: Guest) {
  const { page, email, username } = nils;
  const viewer = new SignInSteps(nils);
  const field = (name: string) => page.getByRole('textbox', { name });
  const givesCode = (sentTo: string) => async (isAgain: boolean) => {
    await viewer.givesCode(await nils.codeTo(sentTo));
    // The app submits only the first complete code without a press.
    if (isAgain) await viewer.press('Fortsätt');
  };
  const choosesName = async () => {
    await typeInto(field('ANVÄNDARNAMN'), username);
    await viewer.press('Fortsätt');
  };
  const confirm = viewer.button('Ja, fortsätt');
  /** The button to go on with an account that is nearly complete. */
  const goesOn = page.getByRole('button', { name: /^(Ange|Verifiera) .*@/ });
  const confirmsYear = async () =>
    (await confirm.isVisible()) ? confirm.click() : viewer.confirmsYear(1990);
  // The first of these steps that shows is taken, so one that may cover another stands before it.
  const steps: [shows: Locator, does: (isAgain: boolean) => Promise<unknown>][] = [
    [viewer.button('Försök igen'), () => viewer.press('Försök igen')],
    [page.getByText('Piffa till din profilsida'), () => page.keyboard.press('Escape')],
    [field('ANVÄNDARNAMN'), choosesName],
    [viewer.button('MER'), () => goTo(page, '/intro')],
    [viewer.wheel.or(confirm), confirmsYear],
    [page.getByText('Fyll i koden som skickats till dig via SMS'), givesCode(PHONE)],
    [
      field('MOBILNUMMER'),
      () => viewer.fills('MOBILNUMMER', PHONE).then(() => viewer.press('Fortsätt')),
    ],
    [page.getByText('Fyll i koden som vi skickat till din e-postadress'), givesCode(email)],
    [viewer.button('Jag godkänner'), () => viewer.press('Jag godkänner')],
    [field('E-POSTADRESS'), () => viewer.givesAddress(email)],
    [viewer.button('Fortsätt med e-postadress'), () => viewer.press('Fortsätt med e-postadress')],
    [goesOn, () => goesOn.click()],
    [viewer.button('Logga in'), () => viewer.press('Logga in')],
  ];
  const isIn = async () => (await nils.me())?.username === username;
  const stepShown = async () =>
    (await Promise.all(steps.map(([shows]) => shows.first().isVisible()))).indexOf(true);

  let last = -1;
  while (!(await isIn())) {
    await nils.insists(async (expect, isAgain) => {
      let step = -1;
      const hasMovedOn = async () => {
        step = await stepShown();
        return (await isIn()) || (step >= 0 && (isAgain || step !== last));
      };
      await expect.poll(hasMovedOn, { intervals: [100] }).toBe(true);
      if (await isIn()) return;
      await steps[step][1](step === last);
      last = step;
      isAgain = false;
      await expect.poll(hasMovedOn, { intervals: [100] }).toBe(true);
    });
  }
  nils.userId = (await nils.me()).userId;
}

export async function everybodyArrives({ lo, nils, milo, control }: Evening) {
  // The introduction and the banners of trophies have their own tests, and would be in the way
  // here.
  await control.post('user', { userId: lo.userId, trophies: 'all' });
  const signsIn = (guest: Guest) =>
    guest.insists(async (expect) => {
      if (!(await guest.me())) await guest.signsIn(guest.email);
      expect((await guest.me()).userId).toBe(guest.userId);
    });
  const comesAsNew = async () => {
    await registers(nils);
    const contest = { onboarding: 3 };
    // The introduction may save its own step after this order, so check it, and repeat the order.
    do {
      await control.post('user', { userId: nils.userId, trophies: 'all', contest });
      await nils.restarts();
      // In a storm the first login after a start is lost, so wait for another.
      await expect.poll(() => nils.state('life.startLogin.isOwed')).toBe(false);
    } while (Number((await nils.me()).onboarding) !== contest.onboarding);
  };
  await Promise.all([comesAsNew(), signsIn(lo), signsIn(milo)]);
}
