/*
 * Takes a survey from its opening to the answers that are sent, and checks when it may open at
 * all. The tests start from reads(), name the active survey in the features file or go to its
 * path, and then read the server's log to see what was asked for and sent. Unlike a look at the
 * page, the log also shows what must not happen, such as a second sending. The later tests cover
 * late texts, failed answers, a person who is still writing, and a child.
 */
import type { Page } from '@playwright/test';

import { expect, startPageStands, test } from '../feed/reader';
import { asksGuardian, field, saidLast, text } from '../support/eyes';
import { button, fingerOn, goBack, tap, typeInto } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { rests } from '../support/time';
import { goTo, isAt } from '../support/way';

const FAILED = 'Svaren kunde inte skickas. Försök igen.';
/**
 * \s stands for the break between the two lines, whether it is read as a space or as a new line.
 */
const CARD = /VAD TYCKTE DU OM\sPROGRAMMET\?/;

const slider = (page: Page, name: RegExp) => page.getByRole('slider', { name });
const next = (page: Page) => button(page, 'Nästa fråga');

/**
 * Needs the survey's opening page, and stops at the last question without sending. The choices
 * become q1: 4, q2: 1 and q3: "a": one step right from the untouched slider, the yes, and a click
 * at the far left.
 */
async function answersAll(page: Page) {
  await button(page, 'Väck mig!!').click();
  await slider(page, /program/).press('ArrowRight');
  await next(page).click();
  await button(page, 'Ja, vi var flera').click();
  await next(page).click();
  await slider(page, /rösta/).click({ position: { x: 5, y: 20 } });
}

test('a survey opens by itself, is answered by finger and keys, and is sent once', async ({
  reads,
  control,
}) => {
  await control.post('user', { userId: 'lo', gender: 'kvinna', postal_code: '41122' });
  const { page, person } = await reads();
  // The survey is named while the app is already open, so the app needs time to notice. Hence the
  // long wait.
  await control.post('file', { path: 'features', merge: { activeSurvey: '12' } });
  await expect(text(page, 'Väck mig!!')).toBeVisible({ timeout: 25_000 });
  await expect(slider(page, /program/)).toHaveCount(0);
  await expect.poll(() => saidLast(page)).toBe('Fråga 1 av 3. Vad tyckte du om kvällens program?');
  await tap(button(page, 'Väck mig!!'));
  const feeling = slider(page, /program/);
  await expect(feeling).toHaveAttribute('aria-valuetext', 'Dra för att välja');
  await expect(next(page)).toBeDisabled();
  await isAccessible(page);

  const face = () => page.getByTestId('mascot').first().innerHTML();
  const finger = await fingerOn(feeling);
  await finger.moveBy({ x: 14 });
  // The value moves in steps, the face with the finger: ten more pixels change the drawing, while
  // the value stays at 60.
  await expect(feeling).toHaveAttribute('aria-valuenow', '60');
  const before = await face();
  await finger.moveBy({ x: 10 });
  await expect.poll(face).not.toBe(before);
  await expect(feeling).toHaveAttribute('aria-valuenow', '60');
  // Far enough to the left to end at the lowest step, where the loop below begins.
  await finger.moveBy({ x: -180 });
  await finger.lift();
  // Each label is checked before the key is pressed. The sixth press comes at the highest step and
  // must change nothing, so q1 ends as 6.
  for (const label of ['Uselt', 'Sådär', 'Helt okej', 'Bra', 'Jättebra', 'Magiskt!']) {
    await expect(text(page, label)).toBeVisible();
    await feeling.press('ArrowRight');
  }
  await next(page).click();

  await expect(next(page)).toBeDisabled();
  await button(page, 'Ja, vi var flera').click();
  await button(page, 'Nej, jag tittade själv').click();
  await expect(button(page, 'Ja, vi var flera')).toHaveAttribute('aria-pressed', 'false');
  await isAccessible(page);
  await control.post('expire', { userId: 'lo' });
  await button(page, 'Tillbaka').click();
  await expect(feeling).toHaveAttribute('aria-valuetext', 'Magiskt!');
  await next(page).click();
  // The second press works without a new choice, because the answer to the middle question was
  // kept as well.
  await next(page).click();
  await expect(feeling).toHaveCount(0);
  await expect(slider(page, /rösta/)).toHaveAttribute('aria-valuenow', '0');
  // The slider starts at 0, which is "a", so three steps up give the "d" that is sent.
  for (let presses = 0; presses < 3; presses++) await slider(page, /rösta/).press('ArrowUp');
  // Two quick clicks lead to the last question, and don't send the answers.
  await button(page, 'Tillbaka').click();
  await next(page).dblclick();
  // A double click here may send the answers once: the paths below list a single sending.
  await button(page, 'Skicka svar').dblclick();
  await expect(text(page, 'Tack!')).toBeVisible();

  const calls = (await control.log(0, /survey/)).filter(({ status }) => status === 200);
  // data is sent as a string, so the order of its keys counts too. Gender and postal code come
  // from the user set at the top of the test.
  const data = JSON.stringify({ b: new Date().getFullYear() - 34, g: 'k', p: '41122', v: 0 });
  expect(calls.map(({ path }) => path)).toEqual(['/survey/survey/12', '/survey/answer']);
  expect(calls[1].body).toEqual({ surveyId: '12', answers: { q1: 6, q2: 0, q3: 'd' }, data });
  await expect(text(page, 'Svarade på en enkät').first()).toBeVisible();
  await startPageStands(page);
  expect(await person.state('life.prompt')).toBeFalsy();
});

test('a survey whose questions and texts come late shows when they are there', async ({
  reads,
  control,
}) => {
  // null takes the text of the first question away, and a string puts it in place.
  const named = (s12_q1: string | null) =>
    control.post('file', {
      path: 'i18n/se-SV',
      merge: { translation: { survey: { s12_q1 } } },
    });
  const { page, person } = await reads();
  await named(null);
  // The wait is set up before the restart, so that the answer can't slip by unseen.
  const texts = page.waitForResponse(/se-SV_i18n/);
  await person.restarts();
  await texts;
  await control.post('sparse', { with: 'gaps' });
  await goTo(page, '/survey/12');
  const asked = async () => (await control.log(0, /GET .survey/)).length;
  // The first answer has gaps, so the questions are asked for a second time. The loader then
  // stays, because a text is still missing.
  await expect.poll(asked).toBe(2);
  await expect(page.getByTestId('survey-loader')).toBeVisible();
  await named('Hur var programmet?');
  await expect(text(page, 'Hur var programmet?')).toBeVisible();
  // The text that came late is enough: the questions aren't fetched a third time.
  expect(await asked()).toBe(2);
});

test('answers that did not arrive get no thanks, and can be sent again', async ({
  reads,
  control,
}) => {
  await control.post('user', { userId: 'lo', trophies: 'all' });
  const { page, person } = await reads();
  // The first request for the questions fails, and the loader stands until a second one succeeds.
  // Both are in the list of statuses at the end.
  await control.post('fail', { path: '/survey/survey/12', status: 500 });
  await goTo(page, '/survey/12');
  await expect(page.getByTestId('survey-loader')).toBeVisible();
  await answersAll(page);

  // An answer of 200 that says "error" counts as a failure too. The delay leaves time to see that
  // a new try takes the old message away before the next one appears.
  for (const failure of [{ status: 500 }, { status: 200, body: { status: 'error' } }]) {
    await control.post('fail', { path: '/survey/answer', delayMs: 2500, ...failure });
    await button(page, 'Skicka svar').click();
    await expect(text(page, FAILED)).toBeHidden();
    await expect(text(page, FAILED)).toBeVisible();
  }
  expect(await person.state('life.prompt')).toBeFalsy();
  await page.clock.install();
  // If no answer comes, the service may have counted the survey. The app thanks the viewer, because
  // sending it again could count it twice.
  await control.post('fail', { path: '/survey/answer', drop: true });
  await button(page, 'Skicka svar').click();
  await expect(text(page, 'Tack!')).toBeVisible();
  const sent = await control.log(0, /survey\/answer/);
  // Two failed tries and the one without an answer carry the same choices, so nothing was lost
  // between them.
  expect(sent.map(({ body }) => body.answers)).toEqual(Array(3).fill({ q1: 4, q2: 1, q3: 'a' }));

  await goBack(page);
  await isAt(page, '/feed/init');
  // "0" isn't asked for at all, and "99" gets a 404. That answer is final: six seconds later there
  // is still no further request, and the loader stays.
  for (const id of ['0', '99']) {
    await goTo(page, `/survey/${id}`);
    await expect(page.getByTestId('survey-loader')).toBeVisible();
  }
  const asked = async () => (await control.log(0, /GET .survey/)).map(({ status }) => status);
  await expect.poll(asked).toEqual([500, 200, 404]);
  await page.clock.fastForward(6000);
  await isAt(page, '/survey/99');
  expect(await asked()).toEqual([500, 200, 404]);
});

for (const [path, name] of [
  ['/groups/soffan/isChat', 'Skriv meddelande'],
  ['/account/profile', 'Kvintokort som jag samlar på'],
]) {
  test(`a survey waits until nothing is left in "${name}"`, async ({ reads, control }) => {
    const { page, person } = await reads();
    await goTo(page, path);
    const written = field(page, name);
    await typeInto(written, 'Jag kommer');
    await control.post('file', { path: 'features', merge: { activeSurvey: '12' } });
    await expect.poll(() => person.state('app.activeSurvey'), { timeout: 25_000 }).toBe('12');
    // Neither writing nor leaving the field with text in it may let the survey in. It opens once
    // the field is empty and no longer in use.
    await rests(page, 1500);
    await written.blur();
    await rests(page, 1500);
    await expect(written).toHaveValue('Jag kommer');
    await typeInto(written, '');
    await written.blur();
    await isAt(page, '/survey/12');
  });
}

test('between broadcasts a card invites grown-ups to a survey that is named by a text', async ({
  reads,
  control,
}) => {
  const { page, person } = await reads('lo', { l: 0 });
  const card = page.getByRole('button', { name: CARD });
  // Names a survey and waits until the app has taken it over. toBe() tells the number 12 from the
  // text "12", which is what this test is about.
  const names = async (activeSurvey: string | number) => {
    await control.post('file', { path: 'features', merge: { activeSurvey } });
    await expect
      .poll(() => person.state('app.activeSurvey'), { timeout: 25_000 })
      .toBe(activeSurvey);
  };
  await names(12);
  await isAt(page, '/feed/init');
  await expect(card).toHaveCount(0);

  await names('12');
  await isAt(page, '/survey/12');
  // Having left the survey once, the person isn't sent there again, but finds the card on the
  // start page as a way back.
  await goBack(page);
  await expect(button(page, 'BIDRAG').first()).toBeVisible();
  await card.click();
  await expect(text(page, 'Väck mig!!')).toBeVisible();
});

test('a child is not invited, and no link leads a child to a survey', async ({
  reads,
  control,
}) => {
  const { page, person } = await reads('milo', { l: 0 });
  const card = page.getByRole('button', { name: CARD });
  await control.post('file', { path: 'features', merge: { activeSurvey: '12' } });
  await expect.poll(() => person.state('app.activeSurvey'), { timeout: 25_000 }).toBe('12');
  // Even a direct path ends at the start page, with a question for a guardian.
  await goTo(page, '/survey/12');
  await isAt(page, '/feed/init');
  await expect(asksGuardian(page)).toBeVisible();
  await page.keyboard.press('Escape');
  // Waits until the start page is drawn, so that the missing card isn't just one that has yet to
  // appear.
  await expect(button(page, 'BIDRAG').first()).toBeVisible();
  await expect(card).toHaveCount(0);
  // The questions themselves must not be fetched for a child, let alone shown.
  expect(await control.log(0, /survey/)).toEqual([]);
});
