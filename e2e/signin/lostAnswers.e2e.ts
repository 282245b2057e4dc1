/*
 * Signs in, registers and accepts terms while the answer to one call gets lost on its way back.
 * The tests are made in loops, by lost path, by kind of viewer or by way of signing in.
 * `losesAnswer` has to be called before the press that sends the call, and where a test must know
 * that the loss has happened, it awaits the function returned by it. Then a further press, a new
 * code or a restart has to lead to the end.
 */
import { expect } from '../support/app';
import { LO } from '../support/person';
import { test, type SignInSteps } from './signInSteps';

const TUVA = 'tuva@kvintora.example';
const NEWCOMER = 'ny@kvintora.example';
const PHONE = '0701740605';
const NO_ANSWER = 'Vi fick inget svar. Försök igen.';

/**
 * The merge names no field. Posting it is enough to have the terms asked for again after a
 * restart.
 */
const raisedTerms = { path: 'tavo/terms/latest', merge: {} };

for (const path of ['tavo/users/me', 'login/login']) {
  test(`the right code still leads in when the answer of ${path} is lost`, async ({ viewer }) => {
    await viewer.losesAnswer(path);
    await viewer.signsIn(LO);
    await viewer.sees(NO_ANSWER);
    // The code itself was right and its confirmation was answered; a later call was lost. So the
    // same code must still work when "Fortsätt" is pressed again.
    await viewer.seesNot('Ogiltig kod');
    await viewer.press('Fortsätt');
    await viewer.isAt('/feed/init');
  });
}

for (const [who, address, next] of [
  ['a known viewer', LO, 'Piffa till din profilsida'],
  ['a new one', NEWCOMER, 'Fyll i ditt mobilnummer'],
]) {
  test(`${who} gets a new code by itself when the first was used up unheard`, async ({
    viewer,
  }) => {
    const { person } = viewer;
    const isLost = await viewer.losesAnswer('tavo/login/email/confirm');
    await viewer.choosesEmail();
    await viewer.givesAddress(address);
    // A newcomer has to accept the terms before the code is sent, whereas Lo has done so already.
    if (address === NEWCOMER) await viewer.press('Jag godkänner');
    await viewer.sees('Fyll i koden som vi skickat till din e-postadress');
    const first = await person.codeTo(address);
    await viewer.givesCode(first);
    await isLost();
    await viewer.sees(NO_ANSWER);

    // The service has used up the code, though its answer was lost. Even after a restart, the app
    // notices that and sends a new code.
    await person.restarts();
    await viewer.press('Logga in');
    await viewer.givesCode(first);
    await viewer.sees('Vi har skickat en ny kod.');
    // The new code is announced on the screen itself, without a prompt that has to be closed.
    expect(await person.state('life.prompt')).toBeNull();
    await viewer.givesCode(await person.codeTo(address));
    if (address === LO) await viewer.isAt('/feed/init');
    else await viewer.sees(next);
  });
}

for (const path of ['tavo/users/me/phone/confirm', 'login/login']) {
  test(`a confirmed number counts when the answer of ${path} is lost`, async ({ viewer }) => {
    await viewer.signsIn(TUVA);
    await viewer.fills('MOBILNUMMER', PHONE);
    await viewer.press('Fortsätt');
    await viewer.sees('Fyll i koden som skickats till dig via SMS');
    const isLost = await viewer.losesAnswer(path);
    await viewer.givesCode(await viewer.person.codeTo(PHONE));
    await isLost();
    // When the number's own confirmation is lost, the app gets to the feed without another press.
    // A lost login shows the message instead and waits for "Fortsätt".
    if (path === 'login/login') {
      await viewer.sees(NO_ANSWER);
      await viewer.press('Fortsätt');
    }
    await viewer.isAt('/feed/init');
  });
}

/** Signs in until the new terms show, and loses an answer after "Jag godkänner". */
async function losesAgreement(viewer: SignInSteps, way: string, path: string) {
  const { person, page } = viewer;
  await person.control.post('file', raisedTerms);
  await person.restarts();
  if (way === 'Google') {
    // Google's dialog must know which account to give before its button is pressed. The address is
    // passed as an argument because the function runs in the page, where LO doesn't exist.
    await page.evaluate((email) => window.app.device.google.dialog.set({ email }), LO);
    await viewer.press('Logga in');
    await viewer.press('Fortsätt med Google');
  } else await viewer.signsIn(LO);
  await viewer.sees('Läs och godkänn användarvillkoren');
  const isLost = await viewer.losesAnswer(path);
  await viewer.press('Jag godkänner');
  await isLost();
  // The button is busy while its call runs. Callers press it again right away, so wait until it is
  // free.
  await expect(viewer.button('Jag godkänner')).toHaveAttribute('aria-busy', 'false');
}

for (const way of ['e-postadress', 'Google']) {
  for (const path of ['tavo/users/me', 'login/login']) {
    test(`accepted terms with ${way} are no dead end when ${path} is lost`, async ({
      viewer,
      control,
    }) => {
      await losesAgreement(viewer, way, path);
      await viewer.press('Jag godkänner');
      await viewer.isAt('/feed/init');
      // Counts the requests for a code. By e-mail there is the one of the first sign-in, and the
      // second press must not send another; Google needs none. The `$` keeps out the confirmation,
      // whose path goes on with /confirm.
      expect(await control.count(/POST .*tavo\/login\/email$/)).toBe(way === 'Google' ? 0 : 1);
    });
  }

  test(`accepted terms with ${way} lead to a new sign-in when the new tokens are lost`, async ({
    viewer,
  }) => {
    // Without the new tokens the begun sign-in can't go on. The second press therefore leads back
    // to proving who it is, with Google's button or a fresh code.
    await losesAgreement(viewer, way, 'tavo/token/refresh');
    await viewer.press('Jag godkänner');
    if (way === 'Google') await viewer.press('Fortsätt med Google');
    else {
      await viewer.sees('Fyll i koden som vi skickat till din e-postadress');
      await viewer.givesCode(await viewer.person.codeTo(LO));
    }
    await viewer.isAt('/feed/init');
  });
}

for (const path of ['tavo/registration/google', 'tavo/users/me', 'login/login']) {
  test(`a new account of Google is finished when ${path} is lost`, async ({ viewer }) => {
    await viewer.press('Logga in');
    await viewer.press('Fortsätt med Google');
    await viewer.sees('Läs och godkänn användarvillkoren');
    const isLost = await viewer.losesAnswer(path);
    await viewer.press('Jag godkänner');
    await isLost();
    // The second press signs in to the account that was made, and the answer to that is lost too.
    const isLostAgain = await viewer.losesAnswer('tavo/login/google');
    await viewer.press('Jag godkänner');
    await isLostAgain();
    // The third press is the first whose answers all arrive: the first lost the answer of `path`,
    // the second that of the Google login.
    await viewer.press('Jag godkänner');
    await viewer.confirmsYear(1990);
    await viewer.isAt('/intro');
    // The viewer was never asked for a name, so the app has made one up, and just its ending of
    // three digits can be checked.
    expect(await viewer.person.me()).toMatchObject({
      birthYear: 1990,
      username: expect.stringMatching(/\d{3}$/),
    });
  });
}
