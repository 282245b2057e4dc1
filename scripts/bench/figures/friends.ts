/*
 * Measures the profile's screens under /account: how many rows of friends are mounted or redrawn,
 * which commits happen while the viewer types or does nothing, and how many frames come late while
 * the statistics animate. Each figure prepares the backend through the control, signs in, and then
 * hands a piece of work to a counting method of the watched page. The late frames are set beside
 * those of a blank page over the same number of seconds.
 */
import { show } from '../../../e2e/support/phone';
import type { Figure } from '../figure';
import { lateFramesOfBlank } from '../usualFigures';
import { seconds, type WatchedPage } from '../watchedPage';

const ROW = '[data-testid=friend-row], [data-testid=artist-row]';

async function openProfile(watched: WatchedPage, path: string) {
  // This is posted before the sign-in, so that the app's first requests already meet it.
  await watched.control.post('user', { userId: 'lo', trophies: 'all' });
  await watched.signedIn(path);
}

export const figures: Figure[] = [
  {
    name: 'Mounted rows of 500 friends, also after a visit to one',
    most: 40,
    async measure(watched) {
      const { page, control } = watched;
      const friends: string[] = [];
      // Each answer brings one id, so the loop makes its requests one after another until it has
      // 500.
      while (friends.length < 500) friends.push((await control.post('user')).userId);
      // openProfile posts for lo again, without naming friends, so this list has to outlast that
      // second post.
      await control.post('user', { userId: 'lo', friends });
      await openProfile(watched, '/account/Friends');
      return watched.mostMounted(ROW, async () => {
        await watched.scroll(page.getByTestId('friends'), 4000);
        // The click goes to a fixed point, since after the scroll it isn't known which friend's
        // row lies there.
        await page.mouse.click(200, 600);
        await watched.press('Gå tillbaka');
        await page.getByText('Dina vänner').waitFor();
      });
    },
  },
  {
    name: 'Rows redrawn by idle ticks and a refresh with the same list',
    most: 0,
    async measure(watched) {
      const { page } = watched;
      await openProfile(watched, '/account/Friends');
      async function refresh() {
        await show(page, 'background').then(seconds(1));
        // Both start together, because a response that came before the waiting began would be
        // missed.
        await Promise.all([page.waitForResponse('**/friends/get'), show(page, 'active')]);
        await seconds(3)();
      }
      return (await watched.redraws(refresh, page.locator(ROW))).redrawn;
    },
  },
  {
    name: 'Commits in the tab of friends for keys in the search',
    most: 0,
    async measure(watched) {
      const { page } = watched;
      await openProfile(watched, '/account/Friends');
      await watched.press('Lägg till vänner');
      await page.getByRole('textbox').click();
      // Four keys at 100 ms take about 0.4 s, and the two seconds after them include commits that
      // follow late.
      const type = () => page.keyboard.type('vera', { delay: 100 }).then(seconds(2));
      return watched.commits(type, page.getByTestId('profile'));
    },
  },
  {
    name: 'Commits in thirty seconds of statistics',
    most: 0,
    async measure(watched) {
      await openProfile(watched, '/account');
      return watched.commits(seconds(30));
    },
  },
  {
    name: 'Late frames in ten seconds of rising dots, at a quarter',
    atQuarter: true,
    varies: true,
    async measure(watched) {
      const { page } = watched;
      await openProfile(watched, '/gamestate');
      // Let the three blocks play once and then stop, so that only the dots move.
      await page.evaluate(() => {
        const repeat = window.setInterval.bind(window);
        // An interval above 10 s is never started and gets the id 0, while one of exactly 10,000
        // ms still runs.
        const unlessRare = (work: () => void, every: number) =>
          every > 10_000 ? 0 : repeat(work, every);
        Object.assign(window, { setInterval: unlessRare });
      });
      // The replaced setInterval lasts only as long as this document, so the way to the statistics
      // must not load the page anew.
      await watched.navigate('/account');
      await page.getByText('MATCHER').scrollIntoViewIfNeeded();
      await seconds(7)();
      return (await watched.frames(seconds(10))).late;
    },
    beside: { measure: lateFramesOfBlank(10), mostTimes: 1.5 },
  },
  {
    name: 'Late frames in twenty seconds with the blocks playing, at a quarter',
    atQuarter: true,
    async measure(watched) {
      await openProfile(watched, '/account');
      await watched.page.getByText('MATCHER').scrollIntoViewIfNeeded();
      return (await watched.frames(seconds(20))).late;
    },
    beside: { measure: lateFramesOfBlank(20) },
  },
];
