/*
 * Plays quiz games through the page and checks that answers, scores and dialogs survive what
 * happens around them: restarts, failed or slow calls, a lost connection, a survey and events from
 * the service. plays and chooses make the moves of a round, answersOf finds the right answer in
 * the service's log, and marks reads the outcome as letters. A fail order waits for the next
 * matching call, so it has to be placed before the step that makes the call.
 */
import { expect, test } from '../support/app';
import { arrives } from '../support/arrives';
import { dialog, restingTop, said, text } from '../support/eyes';
import { button, goBack, swipeToNext, tabTo, tap } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { show } from '../support/phone';
import { goTo, isAt } from '../support/way';
import { answersOf, card, chooses, inQuiz, list, listens, marks, plays } from './steps';

const GREEN = 'rgb(130, 190, 0)';
const RED = 'rgb(241, 75, 23)';

test('a newcomer plays a whole game by touch, and wins', async ({ person, page, control }) => {
  // Four rounds and a restart need more than the normal time limit, which slow triples.
  test.slow();
  await arrives(person);
  await button(page, 'MER').click();
  await button(page, 'Kvinto quiz').click();
  await expect(page.getByText('eller främling')).toBeInViewport();
  await swipeToNext(page.getByTestId('quiz-intro'));
  await expect(text(page, 'Välj en kategori')).toBeInViewport({ ratio: 1 });
  await isAccessible(page);
  await tap(button(page, 'Fortsätt'));
  const flash = dialog(page, 'Avslutade matcher');
  // Lo's other finished games ended days ago, so the dialog leaves them out.
  await expect(flash.getByTestId('match')).toHaveText([/7 - 7/]);
  await isAccessible(page);
  // Back must leave the dialog open, while Escape closes it. After the restart below it must not
  // return, as Lo has seen it.
  await page.goBack();
  await expect(flash).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(flash).toHaveCount(0);
  await expect.poll(() => said(page)).toContain('Pågående - Din tur');

  await person.restarts();
  await goTo(page, '/quiz');
  await expect(list(page, 'Din tur').getByRole('button', { name: 'Ottofon' })).toHaveText(
    /^0 h(Hallå|Skynda|Umm)!$/,
  );
  await expect(list(page, 'Motståndarens tur').getByRole('button', { name: 'tuvatjo' })).toHaveText(
    '23 h',
  );
  await expect(list(page, 'Utmaningar')).toContainText('10 hNy!VeraVisslar');
  await expect(page.getByTestId('quiz-overview')).toContainText('3MATCHER2VINSTER');
  await expect(flash).toHaveCount(0);
  await isAccessible(page);
  const logo = page.locator('img[src*=logo_big]');
  const place = await restingTop(logo);
  await page.getByTestId('match').last().scrollIntoViewIfNeeded();
  expect(await restingTop(logo)).toBe(place);

  await tap(button(page, 'Ja, nu kör vi!'));
  await expect(text(page, 'Omgång 1')).toBeVisible();
  expect(await marks(page)).toBe('');
  await tap(button(page, 'Starta omgång'));
  await expect(card(page)).toBeVisible();
  await expect(button(page, 'MER')).toHaveCount(0);
  await plays(page, control, '111');
  await expect(text(page, '3 - 2')).toBeVisible();
  // Cuts an announced question down to its question mark, so the list reads as question, verdict,
  // question, verdict, whatever was asked.
  const heard = (await said(page)).map((words) => words.replace(/.*\?$/, '?'));
  expect(heard.join()).toContain('?,Rätt,?,Rätt,?,Rätt');
  // Three letters stand for Lo's answers and three for the opponent's. Five are R, which fits the
  // score of 3 - 2.
  await expect.poll(() => marks(page)).toBe('RRRRRF');
  await isAccessible(page);

  await tap(button(page, 'Starta omgång'));
  // Lo chooses the category in rounds 2 and 4, so chooses is called before those and not before 1
  // and 3.
  await chooses(page);
  await plays(page, control, '111');
  await expect(page.getByText('Nu är det motståndarens tur!')).toBeVisible();
  await expect(page.getByTestId('other-side')).toContainText('24 h');
  await expect(text(page, 'Omgång 3')).toBeVisible();
  await expect(text(page, '6 - 4')).toBeVisible();
  await expect(page.getByTestId('round')).toHaveCount(2);
  await tap(button(page, 'Starta omgång'));
  await plays(page, control, '111');
  await expect(text(page, 'Omgång 4')).toBeVisible();
  await tap(button(page, 'Starta omgång'));
  await chooses(page);
  await plays(page, control, '111');

  await expect(dialog(page, 'Vinnare')).toContainText('VinnareLoSandvik12 - 8');
  await isAccessible(page);
  await tap(button(page, 'Stäng'));
  // Makes the app load its games again, after which the winner's dialog must not come a second
  // time.
  await listens(person);
  await expect(page.getByTestId('own-side').getByRole('img', { name: 'Vinnare' })).toBeVisible();
  await tap(button(page, 'Gå tillbaka'));
  await expect(page.getByTestId('match').first()).toContainText('12 - 8');
  await expect(dialog(page)).toHaveCount(0);
  await goTo(page, '/account');
  // The overview counted 3 matches and 2 wins at the start; this win adds one to both.
  await expect(page.getByRole('link', { name: /MATCHER/ })).toHaveText(/4\s*MATCHER\s*3\s*VINSTER/);
});

test('nothing in the background touches a question, and no answer is lost', async ({
  person,
  page,
  control,
}) => {
  await control.holdShow();
  await inQuiz(person);
  await control.post('fail', { path: '/quiz/cat/q1/1', drop: true });
  await goTo(page, '/quiz/game/q1');
  await expect(page.getByRole('progressbar')).toBeVisible();
  const { right, wrong } = await answersOf(page, control);
  // Keeps the element itself, not a locator. If the card were drawn anew, a locator would find the
  // new bar, while this handle would no longer be connected.
  const [shown, bar] = [
    await card(page).innerText(),
    await page.getByTestId('time-bar').elementHandle(),
  ];
  await person.calls();
  await control.post('event', { field: 'onGameUpdated', payload: { userId: 'lo' } });
  await control.post('expire');
  const token = (await person.me()).accessToken;
  // Asking for the user after the expiry brings a new token, which the next line proves. The
  // question must stay as it was through this and the event.
  await person.asks('requestUser', await person.me());
  expect((await person.me()).accessToken).not.toBe(token);
  expect(await card(page).innerText()).toBe(shown);
  expect(await bar!.evaluate((element) => element.isConnected)).toBe(true);

  await wrong.click();
  // The second click is forced, because a normal one could wait on a button that no longer takes
  // clicks. It must not count: the log has one answer, with c 0.
  await right.click({ force: true });
  await expect(wrong).toHaveCSS('background-color', RED);
  await expect(right).toHaveCSS('background-color', GREEN);
  await isAccessible(page);
  await expect
    .poll(() => control.log(0, /quiz\/ans/))
    .toMatchObject([{ status: 200, body: { c: 0 } }]);
  expect(await person.calls(/quiz\/games/)).toEqual([]);

  await person.restarts();
  await goTo(page, '/quiz/game/q1');
  await expect.poll(() => marks(page)).toBe('FOO');
  // Three orders queue up for the answers of this round: an error, a dropped call and a slow one.
  // The answers must get through all the same, without a prompt.
  await control.post('fail', { path: '/quiz/ans/q1/1', status: 500 });
  await control.post('fail', { path: '/quiz/ans/q1/1', drop: true });
  await control.post('fail', { path: '/quiz/ans/q1/1', delayMs: 6000 });
  // Leaving the app costs the running question, which counts as wrong. With the first answer wrong
  // and the third right, Lo's part is FFR; the rest, RRF, is the opponent's.
  await show(page, 'background');
  await expect(card(page).getByRole('button').first()).toHaveCSS('opacity', '0.5');
  await show(page, 'active');
  await tabTo(button(page, 'Fortsätt'));
  await page.keyboard.press('Enter');
  await plays(page, control, '1');
  await isAt(page, '/quiz/result/q1');
  await expect.poll(() => marks(page)).toBe('FFRRRF');
  expect(await person.state('life.prompt')).toBeFalsy();
});

test('a running question outlives a gap, and no answer is lost', async ({
  person,
  page,
  control,
  context,
}) => {
  await control.holdShow();
  await inQuiz(person);
  await goTo(page, '/quiz/game/q1');
  // The right answer is looked up before the connection goes. The later questions came with the
  // same round, so they can be played offline.
  const { right } = await answersOf(page, control);
  const offline = page.getByRole('alertdialog', { name: /din anslutning/ });
  await context.setOffline(true);
  await expect.poll(() => person.state('life.isConnected'), { timeout: 9000 }).toBe(false);
  // The warning must not cover a running question, so it waits until the round is over.
  await expect(offline).toHaveCount(0);
  await tap(right);
  await tap(button(page, 'Fortsätt'));
  await plays(page, control, '11');
  await expect(offline).toBeVisible();
  expect(await control.log(0, /quiz\/ans/)).toEqual([]);

  await context.setOffline(false);
  await expect(offline).toHaveCount(0);
  await expect.poll(() => marks(page)).toBe('RRRRRF');
  expect(await control.log(0, /quiz\/ans/)).toHaveLength(3);
});

test('a survey that opens during a round waits for its end', async ({ person, page, control }) => {
  await control.holdShow();
  await inQuiz(person);
  await goTo(page, '/quiz/game/q1');
  await tap((await answersOf(page, control)).right);
  await control.post('file', { path: 'features', merge: { activeSurvey: '12' } });
  // The app takes a while to learn of the survey, hence the long limit. Until the round ends, the
  // address must stay on the game.
  await expect.poll(() => person.state('app.activeSurvey'), { timeout: 25_000 }).toBe('12');
  await isAt(page, '/quiz/game/q1');
  await tap(button(page, 'Fortsätt'));
  await plays(page, control, '11');
  await isAt(page, '/survey/12');

  // No answer was lost, and the survey doesn't come again after the next round.
  await goBack(page);
  await isAt(page, '/feed/init');
  await goTo(page, '/quiz/result/q1');
  await expect.poll(() => marks(page)).toBe('RRRRRF');
  await tap(button(page, 'Starta omgång'));
  await isAt(page, '/quiz/game/q1');
  await goTo(page, '/quiz');
  await expect(page.getByTestId('quiz-overview')).toBeVisible();
  await isAt(page, '/quiz');
});

test('no link and no failure leaves anybody stuck', async ({ person, page, control }) => {
  await control.holdShow();
  await arrives(person);
  await page.evaluate(() =>
    window.app.device.push.deliver({ data: { path: '/quiz/result/q2' } }, 'tapped'),
  );
  await expect(text(page, '4 - 2')).toBeVisible();
  await button(page, 'Starta omgång').click();
  await control.post('fail', { path: 'POST /quiz/cat/q2/3', status: 500 });
  await chooses(page);
  await expect(button(page, 'Gå tillbaka')).toBeVisible();
  // The chosen category stays pressed after the failed call, so another click on Starta Quiz is
  // enough.
  await expect(page.getByRole('button', { pressed: true })).toHaveCount(1);
  await isAccessible(page);
  await button(page, 'Starta Quiz').click();
  await expect(card(page)).toBeVisible();

  await goTo(page, '/quiz/game/q3');
  await isAt(page, '/quiz/result/q3');
  // The second id decodes to ../deny/q1, which would point at another path if it were joined to an
  // address as it is. Both ids must end at the overview.
  for (const id of ['nope', '..%2Fdeny%2Fq1']) {
    await goTo(page, `/quiz/game/${id}`);
    await isAt(page, '/quiz');
  }
  await button(page, 'Fortsätt').click();
  await button(page, 'Stäng').click();
  await person.restarts();
  await control.post('fail', { path: '/quiz/games', status: 500, times: 5 });
  await goTo(page, '/quiz');
  await expect(list(page, 'Utmaningar')).toBeVisible();
  expect(await person.state('life.prompt')).toBeFalsy();
});

test('two viewers see each other move, and each their own games', async ({
  person,
  page,
  control,
  newDevice,
}) => {
  await control.holdShow();
  await inQuiz(person);
  await listens(person);
  const tuva = await newDevice({ viewport: { width: 320, height: 568 } });
  const second = tuva.page;
  await control.post('user', { userId: 'tuva', trophies: 'all' });
  await tuva.signsInAs('tuva');
  await goTo(second, '/quiz');
  await button(second, 'Fortsätt').click();
  await button(second, 'Ja, nu kör vi!').click();
  await button(second, 'Starta omgång').click();
  await plays(second, control, '100');
  await expect(text(second, 'Omgång 2')).toBeVisible();
  await button(second, 'Starta omgång').click();
  await chooses(second);
  await expect(card(second)).toBeInViewport({ ratio: 1 });
  await plays(second, control, '001');
  // Tuva has one right answer in '100' and one in '001', so she sees 2 against Lo's 3. Lo sees 3 -
  // 1 below, since the point from her second round isn't shown there yet.
  await expect(text(second, '2 - 3')).toBeVisible();
  await list(page, 'Din tur').getByRole('button', { name: 'tuvatjo' }).click();
  await expect(text(page, '3 - 1')).toBeVisible();
});
