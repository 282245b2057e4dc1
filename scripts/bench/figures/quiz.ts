/*
 * Measures the quiz: commits and late frames on its overview and in a question, requests at its
 * opening, portraits of strangers, and what goes on after it is left. The figures start on a
 * screen outside the quiz, where the games are posted and the intro is marked as seen, and only
 * then enter it. This keeps the sign-in apart from what the quiz itself causes, except where
 * portraits are counted from the very start.
 */
import { goTo } from '../../../e2e/support/way';
import type { Figure } from '../figure';
import { lateFramesOfBlank } from '../usualFigures';
import { seconds, type WatchedPage } from '../watchedPage';

const PORTRAITS = /avatar_rnd/;

/**
 * The opponent's id is also the game's id, so different opponents give different games. Only lo
 * has marks in them.
 */
const challenge = (p2: string) => ({ id: p2, p1: 'lo', p2, marks: { lo: '111' } });
const SHINING = { id: 'q1', p1: 'vera', p2: 'lo', marks: { vera: '110' } };

/**
 * Opens a screen outside the quiz, for a viewer who has seen the quiz's intro. No game is finished,
 * or the quiz would open with a dialog of results.
 */
async function outside(watched: WatchedPage, games: object[] = [SHINING]) {
  await watched.signedIn('/faq');
  await watched.control.post('quiz', { games });
  await watched.dispatch({ type: 'setSeenQuizIntro' });
}

async function question(watched: WatchedPage) {
  await outside(watched);
  await goTo(watched.page, '/quiz/game/q1');
  // The time bar shows that the question is running, so the seconds measured afterwards fall
  // within it.
  await watched.page.getByTestId('time-bar').waitFor();
}

const opening = (what: string, like: RegExp): Figure => ({
  name: `Requests for ${what} when the quiz opens with three strangers`,
  most: 1,
  async measure(watched) {
    await outside(watched, ['fan3', 'fan4', 'fan5'].map(challenge));
    // One request for each of the three strangers would give 3 and break the limit of 1.
    return watched.requests(like, () => watched.navigate('/quiz'));
  },
});

export const figures: Figure[] = [
  {
    name: "Commits in ten seconds of the quiz's overview",
    most: 0,
    async measure(watched) {
      await outside(watched);
      await watched.navigate('/quiz');
      // Being attached is enough here, because the default would also wait until the element is
      // visible.
      await watched.page.getByTestId('shine').waitFor({ state: 'attached' });
      return watched.commits(seconds(10));
    },
  },
  {
    name: 'Commits in nine seconds of a question',
    most: 0,
    measure: async (watched) => (await question(watched), watched.commits(seconds(9))),
  },
  {
    name: 'Late frames in nine seconds of a question, at a quarter',
    atQuarter: true,
    measure: async (watched) => (await question(watched), (await watched.frames(seconds(9))).late),
    beside: { measure: lateFramesOfBlank(9), mostTimes: 1.5 },
  },
  opening('games', /GET \/quiz\/games/),
  opening('categories', /GET \/quiz\/categories/),
  opening('profiles', /profile\/search/),
  {
    name: 'Animations, commits and requests after leaving the quiz',
    most: 0,
    async measure(watched) {
      const animations = () => watched.page.evaluate(() => document.getAnimations().length);
      await outside(watched);
      // Animations that run outside the quiz are counted first, so that only those it leaves
      // behind remain in the difference.
      const before = await animations();
      await watched.navigate('/quiz');
      await watched.navigate('/quiz/initrandom');
      await watched.navigate('/faq');
      let commits = 0;
      // The commits are counted inside the span for the requests, so both cover the same seven
      // seconds after the event for a game.
      const requests = await watched.requests(/\/quiz\//, async () => {
        await watched.control.post('event', { field: 'onGameUpdated', payload: { userId: 'lo' } });
        commits = await watched.commits(seconds(7));
      });
      return (await animations()) - before + commits + requests;
    },
  },
  {
    name: "Strangers' portraits fetched before the search",
    most: 0,
    measure: (watched) =>
      watched.requests(PORTRAITS, async () => {
        await outside(watched);
        await watched.navigate('/quiz');
      }),
  },
  {
    name: "Strangers' portraits fetched by a long search",
    most: 10,
    async measure(watched) {
      await outside(watched);
      // The delay keeps the search waiting for ten seconds, long enough to show many portraits.
      await watched.control.post('fail', { path: '/quiz/initrandom', delayMs: 10_000 });
      await watched.navigate('/quiz/initrandom');
      await watched.page.getByText('Nu kör vi!').waitFor();
      const fetched = await watched.page.evaluate(() =>
        performance.getEntriesByType('resource').map(({ name }) => name),
      );
      // The set counts a portrait once however often it was loaded. A 0 becomes NaN, so that a
      // search without portraits doesn't look like a good result.
      return new Set(fetched.filter((name) => PORTRAITS.test(name))).size || NaN;
    },
  },
];
