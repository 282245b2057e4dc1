/*
 * Drives the sign-in in a browser while single answers of the services fail, come late or get
 * lost, and checks where the app ends up. A test first arranges its disturbance, then acts through
 * `viewer` or calls the app through `person`. That order matters: a hold or listener that is set
 * up after the press could miss the request. The outcome is read from the screen and from the
 * app's own state.
 */
import { expect } from '../support/app';
import { asksGuardian } from '../support/eyes';
import { holdsAnswer } from '../support/holdsAnswer';
import { isKept } from '../support/isKept';
import { LO } from '../support/person';
import { trackedEvents } from '../support/phone';
import { isReady } from '../support/way';
import { test, type SignInSteps } from './signInSteps';

const VERA = 'vera@kvintora.example';
const MILO = 'milo@kvintora.example';
const NEWCOMER = 'ny@kvintora.example';
const PHONE = '0701740605';

/**
 * Just presses, and leaves the check to the caller: an adult or an approved child lands on /quiz,
 * while a child without approval gets the question for the guardian instead.
 */
async function opensQuiz(viewer: SignInSteps): Promise<void> {
  await viewer.press('MER');
  await viewer.press('Kvinto quiz');
}

test('an adult whose profile can’t be read at the sign-in isn’t taken for a child', async ({
  viewer,
  control,
}) => {
  // The failures must be in place before the sign-in. They cover two reads of the profile, so a
  // later read can succeed.
  await control.post('fail', { path: 'GET /palvo/users/me/profile', status: 503, times: 2 });
  await viewer.signsIn(LO);
  await viewer.isAt('/feed/init');
  // Reaching the feed doesn't mean that the year is known yet, since the profile may still be
  // failing. So poll for it.
  await expect.poll(async () => (await viewer.person.me()).birthYear).toBeTruthy();
  await expect.poll(() => control.count(/token\/id/)).toBe(1);
  await opensQuiz(viewer);
  await viewer.isAt('/quiz');
});

test('whoever is in isn’t asked any more whether to stop', async ({ viewer }) => {
  const { page } = viewer;
  const letThrough = await holdsAnswer(page, '**/login/login');
  const held = page.waitForRequest('**/login/login');
  await viewer.signsIn(LO);
  // Without this wait, the press on "Stäng" could come before the login has even been sent, and
  // there would be no late answer to test.
  await held;
  await viewer.press('Stäng');
  await viewer.sees('Vill du avbryta nu?');
  letThrough();
  await viewer.isAt('/feed/init');
  // Nobody has answered the question. It has to go away by itself once the login comes through.
  await viewer.seesNot('Vill du avbryta nu?');
});

test('whoever has cancelled isn’t signed in by a late answer', async ({ viewer }) => {
  const { page, person } = viewer;
  const letThrough = await holdsAnswer(page, '**/tavo/login/email/confirm');
  const held = page.waitForRequest('**/tavo/login/email/confirm');
  await viewer.signsIn(LO);
  await held;
  await viewer.press('Stäng');
  await viewer.choosesEmail();
  // The listener must exist before the answer is released, or the answer could pass unheard and
  // the wait would time out.
  const answered = page.waitForResponse('**/tavo/login/email/confirm');
  letThrough();
  await answered;
  await viewer.givesAddress(VERA);
  await viewer.sees('Fyll i koden som vi skickat till din e-postadress');
  // The late answer belonged to Lo's cancelled attempt. Had the app taken it over, the sign-in
  // would already hold an access token, although Vera hasn't given her code.
  expect(await person.signingIn()).not.toHaveProperty('accessToken');
  await viewer.givesCode(await person.codeTo(VERA));
  await viewer.isAt('/feed/init');
  expect((await person.me()).userId).toBe('vera');
});

test('a registration that has failed goes on after a restart', async ({ viewer }) => {
  const { page, person } = viewer;
  await viewer.registers(NEWCOMER, PHONE);
  // Aborts a single request, so the repeat after the restart gets through.
  await page.route('**/login/register', (route) => route.abort(), { times: 1 });
  const failed = page.waitForEvent('requestfailed', (call) => call.url().endsWith('/register'));
  await viewer.confirmsYear(1990);
  await failed;
  await person.restarts();
  await viewer.press('Logga in');
  await page.getByRole('button', { name: 'Ange ålder' }).click();
  // The year given before the failure has survived the restart: the wheel stands on 1990 without
  // being turned again.
  await expect(viewer.wheel).toHaveAttribute('aria-valuenow', '1990');
  await viewer.press('Fortsätt');
  await viewer.press('Ja, fortsätt');
  await viewer.isAt('/intro');
  expect(await person.me()).toMatchObject({ birthYear: 1990, birthDate: 1990 });
});

test('a new address counts when the answer to its code is lost, also after a restart', async ({
  viewer,
}) => {
  const { page, person } = viewer;
  await person.signsIn(LO);
  // Asks for the new address, arranges the loss of the confirmation's answer, and then confirms
  // with the right code. The result tells whether the app took the change as done or as refused.
  const changes = async (email: string) => {
    await person.does('changeUserEmail', email);
    await viewer.losesAnswer('tavo/users/me/email/confirmChange');
    return person.tries('confirmValidation', email, await person.codeTo(email));
  };
  expect(await changes('ny@kvintora.example')).toEqual({ value: undefined });
  expect((await person.me()).email).toBe('ny@kvintora.example');

  // Now the user can't be read either, so the app can't find out that the address has changed, and
  // it reports a refusal. Once the route is lifted, a restart brings the new address.
  await page.route('**/tavo/users/me', (route) => route.abort());
  expect(await changes('nyare@kvintora.example')).toEqual({ refused: '' });
  await page.unroute('**/tavo/users/me');
  await person.restarts();
  await expect.poll(async () => (await person.me()).email).toBe('nyare@kvintora.example');
});

test('new terms ask a child, and then the guardian, even if their status gets no answer', async ({
  viewer,
  control,
}) => {
  const { page, person } = viewer;
  // Milo starts with an approval, so the quiz opens for him at first. The same way must lead to
  // the guardian's question at the end.
  await control.post('user', { userId: 'milo', guardian: 'approved' });
  await viewer.signsIn(MILO);
  await viewer.isAt('/feed/init');
  await expect.poll(() => trackedEvents(page)).toHaveLength(1);
  await opensQuiz(viewer);
  await viewer.isAt('/quiz');
  await person.settles();
  await control.post('file', { path: 'tavo/terms/latest', merge: {} });
  await control.post('fail', { path: '/tavo/users/me/terms/status', drop: true, times: 2 });
  await isKept(page);
  await page.reload();
  await page.getByText('Jag godkänner användarvillkoren', { exact: true }).click();
  await isReady(page);

  // Accepting the terms himself takes Milo from approved to needed: his own consent doesn't
  // replace the guardian's.
  await expect.poll(async () => (await person.me()).guardianStatus.state).toBe('needed');
  await expect.poll(() => person.state('life.vexonId')).toBe(false);
  await viewer.isAt('/feed/init');
  await opensQuiz(viewer);
  await expect(asksGuardian(page)).toBeVisible();
  expect(await person.state('user.currentUserId')).toBe('milo');
});
