/*
 * Follows quiz games from challenge to refusal or rematch, and counts what the overview asks of
 * the service. The tests act as Lo through the page and use control to order failures or delays,
 * put games in place and read the log of calls. Held or delayed answers open the gaps in which a
 * repeated dialog, a missing name or a change of user could go wrong.
 */
import { expect, test } from '../support/app';
import { dialog, heading, text } from '../support/eyes';
import { button } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { show } from '../support/phone';
import { goTo, isAt } from '../support/way';
import { chooses, inQuiz, list, listens, newGame, plays } from './steps';

/**
 * Makes games in which p1 has played a round. With 'signe' and 5 the ids run from signe0 to signe4
 * and the opponents from fan5 to fan9.
 */
const ongoing = (p1: string, count: number) =>
  Array.from({ length: count }, (_, at) => ({
    id: `${p1}${at}`,
    p1,
    p2: `fan${at + 5}`,
    marks: { [p1]: '111' },
  }));

test('a friend is challenged once, and says no once', async ({ person, page, control }) => {
  await inQuiz(person);
  await newGame(page, 'vän').click();
  const friends = page.getByRole('button', { name: /^(Ottofon|signalsigne|VeraVisslar)/ });
  await expect(friends).toHaveText([/Ottofon/, /signalsigne/, /VeraVisslar/]);
  await expect(friends.first()).toBeDisabled();
  await isAccessible(page);
  // A double click on a friend must start one game; the log is counted after the round.
  await friends.nth(1).dblclick();
  await expect(heading(page, 'Nu kör vi!')).toBeVisible();
  await button(page, 'signalsigne').click();
  await isAt(page, '/friend/signe');
  await button(page, 'Gå tillbaka').click();
  await button(page, 'Fortsätt').click();
  await chooses(page);
  await plays(page, control, '101');
  expect(await control.log(0, /initfriend/)).toHaveLength(1);
  await expect(page.getByText('Motståndaren har inte spelat än.')).toBeVisible();

  await expect(dialog(page, 'Nej tack')).toContainText('Din vän tackade nej.');
  await isAt(page, '/quiz');
  const { games } = await person.state('quiz');
  const { id } = games.lo.find(({ p2 }: any) => p2 === 'signe');
  // The refusal is still unanswered when listens makes the app load its games again, so the dialog
  // must not come back for the same game.
  await control.post('fail', { path: `/quiz/deny/${id}`, delayMs: 4000 });
  await button(page, 'Ok').click();
  await listens(person);
  await expect(dialog(page)).toHaveCount(0);
  await expect.poll(() => control.log(0, /quiz\/deny/)).toMatchObject([{ status: 200 }]);
  await button(page, 'Nepp').click();
  await expect(page.getByText('Utmaningar')).toHaveCount(0);
  // Back doesn't lead into the refused game.
  await page.goBack();
  await isAt(page, '/feed/init');
});

test('a stranger is found, or not, and an old opponent is challenged again', async ({
  person,
  page,
  control,
}) => {
  await control.holdShow();
  await inQuiz(person);
  const letThrough = await holdsAnswer(page, '**/quiz/result/q6');
  await goTo(page, '/quiz/result/q6');
  await expect(page.getByRole('progressbar')).toBeVisible();
  await expect(button(page, 'Gå tillbaka')).toBeVisible();
  letThrough();
  await expect(dialog(page, 'Vinnare')).toContainText('9 - 4');
  await expect(button(page, 'Utmana igen')).toHaveCount(0);
  await goTo(page, '/quiz/result/q4');
  await button(page, 'Utmana igen').click();
  await expect(button(page, 'DiscoDoris')).toBeVisible();
  await expect(heading(page, 'Nu kör vi!')).toBeVisible();

  await goTo(page, '/quiz');
  // The order fails one call, so the second try finds somebody.
  await control.post('fail', { path: '/quiz/initrandom', status: 500 });
  await newGame(page, 'främling').click();
  await expect(dialog(page, 'Vi hittade ingen motståndare.')).toBeVisible();
  await isAccessible(page);
  await button(page, 'OK').click();
  await newGame(page, 'främling').click();
  await expect(heading(page, 'Söker efter en motståndare')).toBeVisible();
  await expect(heading(page, 'Nu kör vi!')).toBeVisible();
  await expect(
    page.getByTestId('other-side').locator('img[src$="/avatars/fan2.png"]'),
  ).toBeVisible();
  await goTo(page, '/quiz');
  await expect(list(page, 'Din tur').getByRole('button', { name: 'Glitterbosse' })).toBeVisible();

  // Reading the calls empties the record, so the earlier initrandom calls don't count against the
  // check that a game over the limit asks nothing of the service.
  await person.calls();
  await newGame(page, 'främling').click();
  await expect(text(page, 'Max 5 aktiva spel åt gången.')).toBeVisible();
  await expect(text(page, 'Max 5 aktiva spel åt gången.')).toHaveCount(0);
  expect(await person.calls(/quiz\/init/)).toEqual([]);

  // These games belong to signe, not to Lo, so Lo is below the limit and the challenge fails on
  // the friend's five.
  await control.post('quiz', { games: ongoing('signe', 5) });
  await expect(list(page, 'Din tur')).toHaveCount(0);
  await newGame(page, 'vän').click();
  await page.getByRole('button', { name: 'signalsigne' }).click();
  await expect(dialog(page, 'Din vän har för många pågående spel igång.')).toBeVisible();
  await button(page, 'Stäng').click();
  await expect(text(page, 'Matchhistorik')).toBeVisible();
});

test('the overview asks once for each reason, and only for its viewer', async ({
  person,
  page,
  control,
}) => {
  await control.holdShow();
  await control.post('fail', { path: '/palvo/users/profile/search', status: 500 });
  // While the lookup of names is held, the list must already show, with the general name
  // Motståndare.
  const fails = await holdsAnswer(page, '**/profile/search?*');
  await inQuiz(person);
  await expect(
    list(page, 'Motståndarens tur').getByRole('button', { name: 'Motståndare' }),
  ).toBeVisible();
  fails();
  await listens(person);
  // The lookup of the opponents' names has failed. The app repeats it once, when the service may
  // work again.
  await expect.poll(() => control.log(0, /profile\/search/)).toHaveLength(2);
  await person.settles();

  // Runs a reason and returns how often the games were loaded after it. It lets the app settle
  // before counting, so a second load would be noticed too.
  const asksAfter = async (reason: () => Promise<unknown>) => {
    const since = await control.mark();
    await reason();
    await person.settles();
    return (await control.log(since, /quiz\/games$/)).length;
  };
  const event = () => control.post('event', { field: 'onGameUpdated', payload: { userId: 'lo' } });
  expect(await asksAfter(event)).toBe(1);
  expect(await asksAfter(() => show(page, 'background').then(() => show(page, 'active')))).toBe(1);
  await goTo(page, '/faq');
  await expect(text(page, 'Matchhistorik')).toHaveCount(0);
  expect(await asksAfter(event)).toBe(0);

  // Lo's load is still pending when Tuva signs in. The wait for its response starts before the
  // navigation, so it can't be missed. Once the response has arrived, Tuva must see her own
  // challenge and no match of Lo's.
  await control.post('fail', { path: '/quiz/games', delayMs: 4000 });
  const slow = page.waitForResponse('**/quiz/games');
  await goTo(page, '/quiz');
  await expect(page.getByRole('button', { name: 'tuvatjo' })).toBeVisible();
  await person.signsOut();
  await person.signsInAs('tuva');
  await slow;
  await goTo(page, '/quiz');
  await button(page, 'Fortsätt').click();
  await expect(list(page, 'Utmaningar')).toContainText('LoSandvik');
  await expect(page.getByTestId('match')).toHaveCount(0);
});
