/*
 * Drives the app's sign-in through a real page and checks both what the viewer sees and what
 * reaches the backend. The steps come from `viewer`, whose `person` gives the codes and the app's
 * state, while `control` changes the backend's files, makes calls fail and reads its log. The
 * backend is reset before each test, so counts of calls start at zero and an account made in one
 * test is gone in the next. A failure or a route has to be in place before the press that sets off
 * its call.
 */
import { expect } from '../support/app';
import { typeInto } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { LO } from '../support/person';
import { keyboard, openedLinks } from '../support/phone';
import { rests } from '../support/time';
import { test } from './signInSteps';

/**
 * This address has an account that still lacks a phone number: after the code from the mail, the
 * app asks for one, and once that is confirmed it goes to the feed without asking for a year.
 */
const TUVA = 'tuva@kvintora.example';
/**
 * Years of birth for children are counted back from the current year, so that the ages in the
 * tests stay the same as time passes.
 */
const YEAR = new Date().getFullYear();
/**
 * Builds the body of a `file` post that merges a notice into `features`. The callers pass the
 * notice as a JSON string, not as an object.
 */
const feature = (loginnotice: unknown) => ({ path: 'features', merge: { loginnotice } });

test('the splash shows a notice only when it says something', async ({ viewer, control }) => {
  const { page, person } = viewer;
  const link = 'https://exempel.test/mer';
  await viewer.sees('Välkommen till Kvintora!');
  await expect(viewer.button('Läs mer')).toHaveCount(0);
  // True if the document is no taller than the window, so that the splash has nothing to scroll.
  const isStill = () => page.evaluate(() => document.documentElement.scrollHeight <= innerHeight);
  expect(await isStill()).toBe(true);

  await viewer.press('Språk');
  await viewer.sees('Svenska');
  // A click outside the list of languages has to close it; the heading merely serves as a place to
  // click.
  await page.getByRole('heading', { name: 'Välkommen till Kvintora!' }).click();
  await viewer.seesNot('Svenska');

  // A link alone is no notice: with title and text empty, the button must stay away. The file is
  // changed before the restart, so that the new start meets it.
  await control.post('file', feature(JSON.stringify({ h: '', m: '', l: link })));
  await person.restarts();
  await viewer.sees('Välkommen till Kvintora!');
  // A count of zero also holds while the page is still empty, so the welcome text is awaited
  // first.
  await expect(viewer.button('Läs mer')).toHaveCount(0);

  await control.post(
    'file',
    feature(JSON.stringify({ h: '', m: 'Vi öppnar klockan 18', l: link })),
  );
  await person.restarts();
  await viewer.sees('Vi öppnar klockan 18');
  await viewer.press('Läs mer');
  expect(await openedLinks(page)).toEqual([link]);
});

test('a known viewer needs an address and six digits', async ({ viewer }) => {
  const { person, page } = viewer;
  await viewer.press('Logga in');
  await viewer.sees('Logga in eller skapa konto');
  // Apple is not offered here. The test that opens the app with `os=ios` does find the button.
  await expect(viewer.button('Fortsätt med Apple')).toHaveCount(0);
  const top = () => viewer.button('Stäng').evaluate((cross) => cross.getBoundingClientRect().top);
  // Polled, because the sheet may still be moving, and rounded, because the browser can report
  // fractions of a pixel.
  await expect.poll(async () => Math.round(await top())).toBe(93);

  await viewer.press('Stäng');
  // `signsIn` starts at the splash with another press on the login button, so the sheet has to be
  // gone first.
  await expect(viewer.button('Stäng')).toBeHidden();
  await viewer.signsIn(LO);
  await viewer.isAt('/feed/init');
  await person.settles();
  expect(await person.signingIn()).toEqual({});
  // Counted only after `settles`, so that a second login sent shortly after the first would show
  // up too.
  const { length } = await person.control.log(0, /login\/login/);
  expect(length).toBe(1);
  await expect(page.getByText('Piffa till din profilsida')).toHaveCount(0);
});

test('a new viewer makes an account, and chooses a name', async ({ viewer }) => {
  const { person, page } = viewer;
  await person.calls();
  await viewer.choosesEmail();
  // Typed with a capital N and K, but from here on the address must be shown and sent in small
  // letters. The code is therefore asked for under the small-letter form.
  await viewer.givesAddress('Ny@Kvintora.example');
  await viewer.sees('Läs och godkänn användarvillkoren för att fortsätta skapa kontot');

  await viewer.press('Läs användarvillkoren');
  await viewer.sees('Villkor för Kvintora');
  await viewer.sees('Villkor för Brakko Konto');
  await expect(viewer.button('Stäng')).toHaveCount(0);
  await expect(page.getByRole('link', { name: 'hjalp@kvintora.example' })).toBeVisible();
  await viewer.press('Tillbaka');
  await expect(viewer.button('Stäng')).toBeVisible();
  await viewer.press('Läs användarvillkoren');
  await viewer.sees('Villkor för Kvintora');
  // Escape closes only the terms, just as the back button did. If it closed the whole sheet, the
  // button that accepts them would be missing in the next step.
  await page.keyboard.press('Escape');

  await viewer.press('Jag godkänner');
  await viewer.sees('ny@kvintora.example');
  await viewer.givesCode(await person.codeTo('ny@kvintora.example'));

  // Eight digits are one too few: the number accepted below has nine after its leading zero.
  await viewer.fills('MOBILNUMMER', '70174060');
  await viewer.press('Fortsätt');
  await viewer.sees('Ogiltigt mobilnummer');
  // The country code, the hyphen and the spacing are all tidied: `+46 70-174 06 05` becomes `701
  // 74 06 05` in the field and goes to the service as `0701740605`. The error must leave on
  // typing, before the button is pressed.
  await viewer.fills('MOBILNUMMER', '+46 70-174 06 05');
  await viewer.seesNot('Ogiltigt mobilnummer');
  await expect(page.getByLabel('MOBILNUMMER')).toHaveValue('701 74 06 05');
  await viewer.press('Fortsätt');
  await viewer.sees('0701 74 06 05');
  await viewer.givesCode(await person.codeTo('0701740605'));

  await viewer.turnsTo(1990);
  await viewer.press('Fortsätt');
  await viewer.sees('Du fyllde i 1990 som ditt födelseår. Blev det rätt?');
  await viewer.press('Ändra');
  // Turning back at the question must not have registered anybody. The wheel still stands at 1990,
  // so the next two presses go on without turning it again.
  expect(await person.control.log(0, /login\/register/)).toEqual([]);
  await viewer.press('Fortsätt');
  await viewer.press('Ja, fortsätt');
  await viewer.isAt('/intro');

  // The dots in the pattern stand for any character, here the slashes and the space in a call's
  // name.
  const calls = await person.calls(/tavo.(login.email|registration|users.me.phone)|login.register/);
  // The order matters. The 404 says that nobody has the address, which leads to registration; the
  // contest's own registration comes last, after the phone is confirmed and the year agreed to.
  // The checks below pick calls by their place in this list.
  expect(calls.map(({ method, path, status }) => `${method} ${path} ${status}`)).toEqual([
    'POST /tavo/login/email 404',
    'POST /tavo/registration/email 200',
    'POST /tavo/login/email/confirm 200',
    'PUT /tavo/users/me/phone 200',
    'POST /tavo/users/me/phone/confirm 200',
    'POST /login/register 200',
  ]);
  expect(calls[0].body.email).toBe('ny@kvintora.example');
  expect(calls[3].body).toEqual({ phone: '0701740605' });
  // Despite its name, the field carries the bare year as a number.
  expect(calls[5].body.birthDate).toBe(1990);

  const name = page.getByLabel('ANVÄNDARNAMN');
  // The account has a name already, and the field starts with it.
  await expect(name).toHaveValue((await person.me()).username);
  await isAccessible(page);
  for (const wrong of ['é1', 'a'.repeat(21)]) {
    await typeInto(name, wrong);
    await viewer.sees('Ogiltigt användarnamn');
  }
  await viewer.press('Fortsätt');
  await typeInto(name, 'LoSandvik');
  await viewer.press('Fortsätt');
  // That a name is taken shows only after the press, unlike the errors above, which appear while
  // typing. The viewer must stay on this page to choose another.
  await viewer.sees('Användarnamnet är upptaget');
  await viewer.isAt('/intro');

  // If the call that saves the name is lost, the app shows the name all the same, and saves it
  // later.
  await page.route('**/palvo/users/me/profile', (route) => route.abort(), { times: 2 });
  await typeInto(name, 'Nova');
  await viewer.press('Fortsätt');
  await viewer.isAt('/account');
  await viewer.sees('Nova');
  // Polled, because the page shows the name before the service has it: two calls are aborted, and
  // only a later one can store it.
  await expect.poll(async () => (await person.me()).username).toBe('Nova');
});

test('the year counts though the answer to it is lost', async ({ viewer, newDevice }) => {
  const { person } = viewer;
  await viewer.registers('ny@kvintora.example', '0701740605');
  // The route has to be set before the year is confirmed. It lets the first registration reach the
  // service but drops the answer, so the service knows the year while the app sees a failure.
  const isLost = await viewer.losesAnswer('login/register');
  await viewer.confirmsYear(1990);
  // Wait until the first answer is really lost. Confirming again too early could mix the two
  // attempts; after this, the second call passes through.
  await isLost();
  await viewer.confirmsYear(1990);
  await viewer.isAt('/intro');
  expect(await person.me()).toMatchObject({ birthYear: 1990, birthDate: 1990 });
  // At the next start, the app gives the year to the profile service too.
  await person.restarts();
  await person.settles();
  // Another browser shares no storage with the first, so the year it shows after signing in must
  // come from the services.
  const other = await newDevice();
  await other.signsIn('ny@kvintora.example');
  expect(await other.me()).toMatchObject({ birthYear: 1990, birthDate: 1990 });
});

test('a child keeps the name that it is given, and gets no carousel', async ({ viewer }) => {
  const { person, page } = viewer;
  await viewer.registers('ny@kvintora.example', '0701740605');
  // Born in this year less twelve, the viewer is twelve at most, and gets a name without a field
  // to change it.
  await viewer.confirmsYear(YEAR - 12);
  await viewer.sees('Här är ditt nya användarnamn!');
  await expect(page.getByRole('textbox')).toHaveCount(0);
  await viewer.press('Fortsätt');
  await viewer.isAt('/account/profile_select');
  await viewer.press('Gå tillbaka');
  await viewer.isAt('/feed/init');
  await person.settles();
  await person.restarts();
  await person.settles();
  // Checked after a restart as well, since the app could also save profile data or bring up the
  // carousel at a later start.
  expect(await person.control.log(0, /set-profiledata/)).toEqual([]);
  await expect(page.getByText('Piffa till din profilsida')).toHaveCount(0);
});

test('an address is cleaned, checked and not sent twice', async ({ viewer, control }) => {
  const { person, page } = viewer;
  const field = page.getByLabel('E-POSTADRESS');
  // Lists the addresses that reached the backend. The `$` keeps out calls to
  // `login/email/confirm`, which carry codes.
  const sent = async () =>
    (await control.log(0, /tavo\/login\/email$/)).map(({ body }) => body.email);
  await viewer.choosesEmail();
  // Three characters bring no error yet, six do, but neither text may be sent.
  await viewer.givesAddress('abc');
  await viewer.seesNot('Ogiltig e-postadress');
  await viewer.givesAddress('abcdef');
  await viewer.sees('Ogiltig e-postadress');
  expect(await sent()).toEqual([]);

  // Aborted in the browser, this call never reaches the backend's log. The address is tidied all
  // the same: the space goes and the capitals become small.
  await page.route('**/tavo/login/email', (route) => route.abort(), { times: 1 });
  await viewer.givesAddress('Anna Berg@Exempel.se');
  await expect(field).toHaveValue('annaberg@exempel.se');
  await viewer.sees('Vi fick inget svar. Försök igen.');
  // The error belongs in the sheet, so no message may be set in the store.
  expect(await person.state('life.prompt')).toBe(null);

  // Here the service refuses an address that the app's own check let through, and the viewer must
  // see the same error as for a malformed one.
  const refusal = { status: 400, body: { type: 'INVALID_EMAIL_FORMAT' } };
  await control.post('fail', { path: '/tavo/login/email', ...refusal });
  await viewer.press('Fortsätt');
  await viewer.sees('Ogiltig e-postadress');
  expect(await person.state('life.prompt')).toBe(null);
  // Remembers how many addresses have been sent. Pressing on with the refused one must add none,
  // so what follows this point is the corrected address alone.
  const before = (await sent()).length;
  await viewer.press('Fortsätt');
  await viewer.givesAddress('annabergh@exempel.se');
  await viewer.sees('Läs och godkänn användarvillkoren');
  expect((await sent()).slice(before)).toEqual(['annabergh@exempel.se']);
});

test('after a wrong code the next one waits for the button', async ({ viewer, control }) => {
  const { person, page } = viewer;
  const checks = () => control.count(/email\/confirm/);
  await viewer.choosesEmail();
  await viewer.givesAddress(LO);
  await viewer.sees(LO);
  const code = await person.codeTo(LO);
  // The wrong code has to differ from the real one, which could happen to be `000000`; then
  // `111111` is used.
  await viewer.givesCode(code === '000000' ? '111111' : '000000');
  await viewer.sees('Engångskoden är felaktig.');
  await viewer.sees('Ogiltig kod');
  await viewer.closesPrompt();
  // Six digits are sent without a press, so one check has been made by now.
  expect(await checks()).toBe(1);

  // Five digits are refused by the app itself: the error returns, but the count below is still 1.
  await viewer.givesCode(code.slice(0, 5));
  await viewer.press('Fortsätt');
  await viewer.sees('Ogiltig kod');
  await viewer.givesCode(code);
  await viewer.seesNot('Ogiltig kod');
  // Although complete and correct, the code has not gone out by itself, because a wrong one came
  // before it.
  expect(await checks()).toBe(1);

  await viewer.press('Ändra');
  await expect(page.getByLabel('E-POSTADRESS')).toHaveValue('');
  await viewer.givesAddress(LO);
  await viewer.sees(LO);
  // With a fresh start from the address, a full code is sent by itself again; no button is pressed
  // before the feed.
  await viewer.givesCode(await person.codeTo(LO));
  await viewer.isAt('/feed/init');
});

test('after a wrong code, Enter sends the next one, by mail and by SMS', async ({ viewer }) => {
  const { person, page } = viewer;
  const { keyboard } = page;
  // Gives a wrong code, then the right one, with Enter alone. `check` is the path that confirms
  // the code, used both to hold back the answer and to count the calls.
  async function corrects(address: string, check: string) {
    const code = await person.codeTo(address);
    const wrong = code === '000000' ? '111111' : '000000';
    // The answer is held back so that Enter falls while the check is still under way. The hold
    // must be set up before the code is typed, since the last digit sends it.
    const letThrough = await holdsAnswer(page, `**/${check}`);
    await viewer.givesCode(wrong);
    // The code is on its way already, so Enter must not send it again.
    await keyboard.press('Enter');
    letThrough();
    await viewer.sees('Ogiltig kod');
    expect(await person.control.count(new RegExp(check))).toBe(1);
    // In this test only the mail step is expected to cover the field with a message; the SMS step
    // shows its error in place.
    if (address === TUVA) await viewer.closesPrompt();
    // The field must have the focus again and still hold the wrong digits. The typing below goes
    // straight to the keyboard, without clicking or selecting anything.
    await expect(page.locator('input:focus')).toHaveValue(wrong);
    // What is typed now is a new code.
    await keyboard.type(code);
    await keyboard.press('Enter');
  }
  await viewer.choosesEmail();
  await viewer.givesAddress(TUVA);
  await viewer.sees('Fyll i koden som vi skickat till din e-postadress');
  await corrects(TUVA, 'login/email/confirm');
  await viewer.fills('MOBILNUMMER', '0701740605');
  await viewer.press('Fortsätt');
  await viewer.sees('Fyll i koden som skickats till dig via SMS');
  await corrects('0701740605', 'users/me/phone/confirm');
  await viewer.isAt('/feed/init');
});

test('on a phone, Enter amid a code only closes the keyboard', async ({ viewer }) => {
  const { person, page } = viewer;
  await viewer.choosesEmail();
  await viewer.givesAddress(LO);
  await viewer.sees('Fyll i koden som vi skickat till din e-postadress');
  const code = await person.codeTo(LO);
  await viewer.givesCode(code.slice(0, 3));
  await keyboard(page, 300);
  await page.keyboard.press('Enter');
  // Enter takes the focus from the field but keeps its three digits and reports no error.
  // Completing the code afterwards signs in as usual.
  await expect(page.locator('input:focus')).toHaveCount(0);
  await expect(page.locator('input[inputmode=numeric]').first()).toHaveValue(code.slice(0, 3));
  await viewer.seesNot('Ogiltig kod');
  await viewer.givesCode(code);
  await viewer.isAt('/feed/init');
});

test('a mailed link does without typing; a refused login leaves its step usable', async ({
  viewer,
  control,
}) => {
  const { person, page } = viewer;
  // Asks for the latest code and opens it as a link inside the running app, in place of typing it.
  const follows = async () => {
    const link = `https://konto.exempel.test/kvintora/kod/${await person.codeTo(LO)}`;
    await page.evaluate((address) => window.app.openLink(address), link);
  };
  // The refusal holds for the first login only: the second link below gets through to the feed.
  await control.post('fail', {
    path: '/login/login',
    status: 400,
    body: { type: 'UDID_MISMATCH' },
  });
  await viewer.choosesEmail();
  await viewer.givesAddress(LO);
  await viewer.sees(LO);
  await follows();
  await viewer.sees(/^Du har redan röstat på en annan enhet\./);
  expect(await person.state('life.prompt.timed')).toBe(10);
  await person.dispatch('hidePrompt');
  // After the refusal the button must not be left busy, or the viewer could not go on from this
  // step.
  await expect(viewer.button('Fortsätt')).toHaveAttribute('aria-busy', 'false');

  await viewer.press('Ändra');
  await viewer.givesAddress(LO);
  await viewer.sees(LO);
  await follows();
  await viewer.isAt('/feed/init');
});

test('an Escape that is late for a message doesn’t end the sign-in', async ({ viewer }) => {
  const { person, page } = viewer;
  const { keyboard } = page;
  const sheet = page.getByRole('dialog');
  const message = page.getByRole('alertdialog');
  // Ways in which the message can go away. The `null` case has to be last, because it leaves the
  // sheet open for the checks after the loop.
  const closes = [
    () => keyboard.press('Escape'),
    () => viewer.closesPrompt(),
    () => page.goBack(),
    // Enter does nothing here, and the message closes by itself.
    null,
  ];
  for (const close of closes) {
    await viewer.choosesEmail();
    await viewer.givesAddress(LO);
    await viewer.sees(LO);
    const code = await person.codeTo(LO);
    await viewer.givesCode(code === '000000' ? '111111' : '000000');
    await expect(message).toHaveAccessibleName('Engångskoden är felaktig.');
    await (close ? close() : keyboard.press('Enter'));
    await expect(message).toBeHidden();
    await keyboard.press('Escape');
    // If the viewer closed the message, the next Escape closes the sheet, and the following round
    // starts from the splash. If the message left by itself, an Escape right after it was probably
    // meant for the message, so the sheet stays.
    await (close ? expect(sheet).toBeHidden() : viewer.sees('Ogiltig kod'));
  }
  // After a second of rest, Escape counts for the sheet again and closes it.
  await rests(page, 1000);
  await keyboard.press('Escape');
  await expect(sheet).toBeHidden();
});

test('new terms are accepted on the way in, though the app was open when they came', async ({
  viewer,
  control,
}) => {
  const { person } = viewer;
  // The merge adds no fields, yet posting the file is enough for the terms to be put to this
  // viewer again.
  await control.post('file', { path: 'tavo/terms/latest', merge: {} });
  await viewer.signsIn(LO);
  await viewer.sees('Läs och godkänn användarvillkoren');
  await person.calls();
  await viewer.press('Jag godkänner');
  await viewer.isAt('/feed/init');
  const wanted = /tavo.*(terms|refresh|me)$|login.login/;
  // Accepting comes first, then fresh tokens and the user's record, and only then the contest's
  // login. Later calls are cut off, as only this order is of interest.
  expect((await person.callNames(wanted)).slice(0, 4)).toEqual([
    'PATCH /tavo/users/me/terms',
    'POST /tavo/token/refresh',
    'GET /tavo/users/me',
    'POST /login/login',
  ]);
});

test.describe('Google', () => {
  const google = 'Fortsätt med Google';

  test('lets a known viewer in; two presses open one dialog', async ({ viewer }) => {
    const { page } = viewer;
    const dialog = (answer: unknown) =>
      page.evaluate((given) => window.app.device.google.dialog.set(given), answer);
    await viewer.press('Logga in');
    await dialog('closed');
    await viewer.press(google);
    await expect.poll(() => page.evaluate(() => window.app.device.google.dialog.opened)).toBe(1);
    await expect(viewer.button(google)).toBeVisible();

    await dialog({ email: LO });
    await viewer.person.control.post('fail', { path: '/tavo/login/google', status: 503 });
    await viewer.press(google);
    await viewer.sees('Vi fick inget svar. Försök igen.');
    await viewer.button(google).dblclick();
    await viewer.isAt('/feed/init');
    // One opening for the dialog that was closed, one for the attempt that met the 503, and one
    // for the double press: 1 + 1 + 1 = 3. A second dialog from the double press would make it 4.
    expect(await page.evaluate(() => window.app.device.google.dialog.opened)).toBe(3);
  });

  test('asks an account that the contest doesn’t know for the birth year', async ({
    viewer,
    control,
  }) => {
    const { page, person } = viewer;
    const asInes = () =>
      page.evaluate(
        (email) => window.app.device.google.dialog.set({ email }),
        'ines@kvintora.example',
      );
    await asInes();
    await viewer.press('Logga in');
    await viewer.press(google);
    await viewer.sees('Flera hjärtan som bankar som ett');

    // The app may also learn only when Ines registers that she has an account already.
    await person.dispatch('CLEAR');
    await person.restarts();
    await asInes();
    // Google's login now says that there is no such user, so the app first asks for the terms, as
    // for somebody new. It must still end at the birth year.
    await control.post('fail', {
      path: '/tavo/login/google',
      status: 404,
      body: { type: 'USER_NOT_FOUND' },
    });
    await viewer.press('Logga in');
    await viewer.press(google);
    await viewer.press('Jag godkänner');
    await viewer.sees('Flera hjärtan som bankar som ett');
  });
});

for (const provider of ['Google', 'Apple']) {
  test(`${provider} brings somebody new to the terms, the birth year and a name`, async ({
    viewer,
    open,
  }) => {
    // Opened again as an iPhone, because the Apple button is not there by default.
    await open('/?waits=0&os=ios');
    await viewer.press('Logga in');
    await viewer.press(`Fortsätt med ${provider}`);
    await viewer.press('Jag godkänner');
    await viewer.confirmsYear(1990);
    await viewer.isAt('/intro');
    await viewer.press('Fortsätt');
    await viewer.isAt('/account');
    // An adult who is new does get the carousel, unlike the child above.
    await viewer.sees('Piffa till din profilsida');
  });
}

test('another SMS is offered until one has been sent', async ({ viewer, control }) => {
  const { page } = viewer;
  // Counts requests for an SMS, refused ones included. The `PUT` keeps out the `POST` that
  // confirms a code.
  const sent = () => control.count(/PUT .*me\/phone/);
  await viewer.signsIn(TUVA);
  await viewer.fills('MOBILNUMMER', '0701740605');
  await viewer.press('Fortsätt');
  const again = page.getByText('Skicka koden igen');
  await control.post('fail', {
    path: 'PUT /tavo/users/me/phone',
    status: 429,
    body: { type: 'TOO_MANY_REQUESTS' },
  });
  await again.click();
  const throttled = page.getByRole('alertdialog', { name: /^Du har bett om en ny kod/ });
  await throttled.getByRole('button', { name: 'Stäng' }).click();
  await again.click();
  await viewer.sees('Vi har skickat en ny kod.');
  // The first SMS, the refused request and the repeated one make three. The refusal must leave the
  // offer in place, or the third could not be asked for.
  expect(await sent()).toBe(3);
  // Once a new code has been sent, the text is no longer a button: pressing it sends nothing, and
  // the count stays at 3.
  await page.getByText('Vi har skickat en ny kod.').click();
  await expect(again).toHaveCount(0);
  expect(await sent()).toBe(3);
});

test('the wheel of years colours the sheet; an account that exists signs in', async ({
  viewer,
  control,
}) => {
  const { page } = viewer;
  await viewer.registers('ny@kvintora.example', '0701740605');
  // No year is chosen at first, so that nobody becomes a small child by just pressing on.
  await expect(viewer.wheel).toHaveAttribute('aria-valuetext', 'Välj ditt födelseår');
  await expect(viewer.button('Fortsätt')).toBeDisabled();
  const color = () =>
    viewer.button('Fortsätt').evaluate((element) => getComputedStyle(element).backgroundColor);
  // The colour changes between nine and ten years back, so these two neighbouring years must
  // differ.
  await viewer.turnsTo(YEAR - 9);
  expect(await color()).toBe('rgb(130, 190, 0)');
  await viewer.turnsTo(YEAR - 10);
  expect(await color()).toBe('rgb(9, 224, 186)');

  // Turn the wheel with the mouse too, once the keys' turn has ended. Rest before letting go: after a
  // flick, the wheel would turn on.
  await rests(page, 1000);
  const { x, y, width, height } = (await viewer.wheel.boundingBox())!;
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  // Dragging up by 80 pixels moves from ten to twelve years back, which is 40 pixels for each
  // year.
  await page.mouse.move(x + width / 2, y + height / 2 - 80, { steps: 8 });
  await rests(page, 200);
  await page.mouse.up();
  await expect(viewer.wheel).toHaveAttribute('aria-valuenow', String(YEAR - 12));

  const { user } = await viewer.person.state('tmpUser');
  // Gives the half-made account a place in the contest behind the app's back. Confirming the year
  // must then lead to the feed, not to the choice of a name.
  await control.post('user', { userId: user.userId, contest: { jury: 4, onboarding: 3 } });
  await viewer.confirmsYear(1990);
  await viewer.isAt('/feed/init');
  expect((await control.log(0, /login\/(login|register)/)).map(({ status }) => status)).toEqual([
    400, 200,
  ]);
});

test('a sign-in that was broken off goes on where it stopped', async ({ viewer }) => {
  const { person, page } = viewer;
  await viewer.choosesEmail();
  await viewer.press('Stäng');
  await viewer.press('Logga in');
  await viewer.sees('Logga in eller skapa konto');
  await viewer.press('Fortsätt med e-postadress');
  await viewer.givesAddress(TUVA);
  await viewer.sees(TUVA);
  await person.restarts();
  // The restart fell between sending the code and typing it. Logging in must return to the code
  // boxes, without asking for the address again.
  await viewer.press('Logga in');
  await viewer.givesCode(await person.codeTo(TUVA));
  await viewer.sees('Fyll i ditt mobilnummer');

  // Closing now asks first, since the address is confirmed and an account has been begun. Closing
  // at the earlier choice of a method asked nothing.
  await viewer.press('Stäng');
  await viewer.sees('Vill du avbryta nu?');
  await viewer.sees(
    `Ditt konto med e-postadressen ${TUVA} är nästan klart. Om du avbryter nu behöver du göra kontot klart senare.`,
  );
  await viewer.press('Nej');
  await viewer.sees('Fyll i ditt mobilnummer');
  await viewer.press('Stäng');
  await viewer.press('Ja, avbryt');
  await viewer.sees('Vi hittade ett inloggat konto som är nästan klart');
  await page.getByRole('button', { name: /^Ange mobilnummer/ }).click();
  await viewer.sees('Fyll i ditt mobilnummer');

  await person.restarts();
  await viewer.press('Logga in');
  await expect(page.getByRole('button', { name: /^Ange mobilnummer/ })).toContainText(TUVA);
  await viewer.press('Logga in med ett annat konto');
  await viewer.sees('Logga in eller skapa konto');
  // Choosing another account drops the address and the rest of what was kept; only the progress
  // mark is left.
  expect(await person.signingIn()).toEqual({ signInProgress: 3 });
});

test('an address that nobody has any more is told, and what was begun stays', async ({
  viewer,
  control,
}) => {
  const { person, page } = viewer;
  const begun = {
    ...{ userId: 'tuva', type: 'email', email: TUVA, accessToken: 'a', refreshToken: 'r' },
    accounts: [{ type: 'email', value: TUVA, verified: false }],
  };
  // Puts a half-finished sign-in with an unverified address straight into the store, then
  // restarts, so that the app has to pick it up from what it kept.
  await person.dispatch('updateUser', begun);
  await person.restarts();
  await viewer.press('Logga in');
  const address = page.getByRole('button', { name: /^Verifiera din mail/ });
  await control.post('fail', {
    path: '/tavo/login/email',
    status: 404,
    body: { type: 'USER_NOT_FOUND' },
  });
  await address.click();
  await viewer.sees(/är inte kopplad till något användarkonto/);
  await viewer.closesPrompt();
  // The 404 must not wipe the record. The same button then works at the second press, when the
  // service answers normally.
  expect(await person.signingIn()).toMatchObject(begun);
  await address.click();
  await viewer.sees('Fyll i koden som vi skickat till din e-postadress');
});

test('a finished account of Google goes on into the app by itself', async ({ viewer, control }) => {
  const { person } = viewer;
  const { userId, accessToken, refreshToken } = await control.post('user', { userId: 'lo' });
  // The current versions of the terms go into the record, so that the app has no reason to stop
  // and ask for them.
  const { termsVersion, termsKvintoVersion } = await person.state('app');
  await person.dispatch('updateUser', {
    ...{ userId, accessToken, refreshToken, termsVersion, termsKvintoVersion },
    accounts: [{ type: 'google', value: LO, verified: true }],
    type: 'go',
    jury: 4,
  });
  // Nothing is pressed after the restart: the kept record alone must bring the viewer to the feed.
  await person.restarts();
  await viewer.isAt('/feed/init');
});
