import { answersOf, chooses, newGame, plays } from '../quiz/steps';
import { expect } from '../support/app';
import { dialog, text } from '../support/eyes';
import { button, tap } from '../support/hands';
import { goTo } from '../support/way';
import { both, opens, type Evening, type Guest } from './Evening';

/**
 * Opens the overview of the games. On the way, closes the introduction and the dialog with games
 * that Lo had finished before, which may come late.
 */
async function comesToOverview(one: Guest) {
  const results = dialog(one.page, 'Avslutade matcher');
  // The storm may close the app during this click. Then the dialog comes again.
  const close = () =>
    button(results, 'Stäng')
      .click()
      .catch(() => undefined);
  await one.page.addLocatorHandler(results, close);
  await one.insists(async (expect) => {
    await opens(one, '/quiz');
    if (!(await one.me()).seenQuizIntro) await button(one.page, 'Fortsätt').click();
    await expect(newGame(one.page, 'vän')).toBeVisible();
  });
}

async function sheChallengesHim(evening: Evening) {
  const { lo, nils } = evening;
  const theirGame = async () =>
    ((await lo.state('quiz.games.lo')) as any[] | undefined)?.find(({ p2 }) => p2 === nils.userId)
      ?.id;
  await lo.insists(async (expect, isAgain) => {
    if (isAgain) await opens(lo, '/quiz');
    // The first challenge may have worked though it seemed to fail. Then the overview has its game.
    if (isAgain && (await theirGame())) return opens(lo, `/quiz/game/${await theirGame()}`);
    await newGame(lo.page, 'vän').click();
    await lo.page.getByRole('button', { name: nils.username }).click();
    await expect(text(lo.page, 'Nu kör vi!')).toBeVisible();
    await button(lo.page, 'Fortsätt').click();
    await expect.poll(theirGame).toBeTruthy();
  });
  evening.gameId = await theirGame();
}

/** Answers the first question and closes the app. Returns the marks that are left to play for. */
async function answersAndCloses(
  { control, gameId }: Evening,
  one: Guest,
  [first, ...rest]: string,
) {
  const { page } = one;
  const { right, wrong } = await answersOf(page, control);
  await tap(first === '1' ? right : wrong);
  await expect(button(page, 'Fortsätt')).toBeVisible();
  await one.restarts();
  const goesOn = async (expects: typeof expect) => {
    await goTo(page, `/quiz/game/${gameId}`);
    await expects(page.getByTestId('time-bar')).toBeVisible();
  };
  await one.insists(goesOn, { onlyPresses: true });
  return rest.join('');
}

async function playsRound(evening: Evening, one: Guest, round: number, marks: string) {
  const { page } = one;
  const isOpener = (one === evening.lo) === (round % 2 === 1);
  if (isOpener) {
    await chooses(page);
    const starts = async (expects: typeof expect, isAgain: boolean) => {
      const start = button(page, 'Starta Quiz');
      if (isAgain && (await start.isVisible())) await start.click();
      await expects(page.getByTestId('time-bar')).toBeVisible();
    };
    await one.insists(starts, { onlyPresses: true });
  }
  await plays(
    page,
    evening.control,
    one.storm ? await answersAndCloses(evening, one, marks) : marks,
  );

  // The other player can go on only when the service has all answers of this round.
  const taken = async () => {
    const calls = await evening.control.log(0, new RegExp(`/ans/${evening.gameId}/${round}`));
    const own = calls.filter(({ user, status }) => user === one.userId && status === 200);
    return new Set(own.map(({ body }) => body.i)).size;
  };
  await expect.poll(taken, { timeout: 60_000, intervals: [250] }).toBe(marks.length);
}

const looksAtGame = async ({ gameId }: Evening, one: Guest) => {
  await opens(one, '/quiz');
  await expect(newGame(one.page, 'vän')).toBeVisible();
  await opens(one, `/quiz/result/${gameId}`);
};

export async function theyPlayAQuiz(evening: Evening) {
  const { lo, nils } = evening;
  await both(evening, comesToOverview);
  await sheChallengesHim(evening);
  await playsRound(evening, lo, 1, '111');

  await nils.insists(async (_, isAgain) => {
    if (isAgain) await opens(nils, '/quiz');
    await button(nils.page, 'Ja, nu kör vi!').click();
  });
  for (const [one, round, marks] of [
    [nils, 1, '110'],
    [nils, 2, '100'],
    [lo, 2, '101'],
    [lo, 3, '111'],
    [nils, 3, '111'],
    [nils, 4, '010'],
    [lo, 4, '011'],
  ] as const) {
    await one.insists(async (expect, isAgain) => {
      if (isAgain) await looksAtGame(evening, one);
      await expect(text(one.page, `Omgång ${round}`)).toBeVisible();
      await button(one.page, 'Starta omgång').click();
    });
    await playsRound(evening, one, round, marks);
  }
  await lo.insists(async (expect, isAgain) => {
    if (isAgain) await opens(lo, `/quiz/result/${evening.gameId}`);
    await expect(dialog(lo.page, 'Vinnare')).toContainText(`${lo.username}10 - 7`);
  });
  // A banner may have a button with this name too, so take the dialog's.
  await button(dialog(lo.page, 'Vinnare'), 'Stäng').click();
}
