/*
 * Measures the sign-in: commits for typed letters and for a turn of the wheel of birth years, and
 * how long a silent login takes. The login's time is expressed in delays of one second that the
 * backend adds to each answer, so the result tells roughly how many answers are awaited one after
 * another.
 */
import type { Figure } from '../figure';
import { seconds, WELCOME } from '../watchedPage';

export const figures: Figure[] = [
  {
    name: 'Commits for five letters of an e-mail address',
    most: 5,
    async measure(watched) {
      await watched.welcome();
      await watched.press(WELCOME);
      await watched.press('Fortsätt med e-postadress');
      // These are five keys, so the limit allows one commit for each.
      return watched.commits(() => watched.page.keyboard.type('anna.', { delay: 100 }));
    },
  },
  {
    name: 'Commits for one turn of the wheel of birth years',
    most: 1,
    async measure(watched) {
      const { page } = watched;
      await watched.welcome();
      await watched.atRest();
      // Store a sign-in that was left at the step for the birth year. After a reload it continues
      // there.
      await watched.dispatch({ type: 'setStep', data: 9 });
      // The app needs a moment to store the step before the page is loaded again.
      await seconds(1)();
      await watched.welcome();
      await watched.press(WELCOME);
      const { y, height } = (await page.getByRole('slider').boundingBox())!;
      // Click elsewhere first, because the pressed button redraws when it loses the focus.
      await page.mouse.click(200, y + height / 2);
      await watched.atRest();
      return watched.commits(async () => {
        await page.mouse.down();
        // The drag goes 100 pixels up in 20 moves. The whole turn, with two seconds for the wheel
        // to come to rest, may cost one commit.
        await page.mouse.move(200, y + height / 2 - 100, { steps: 20 });
        await page.mouse.up();
        await seconds(2)();
      });
    },
  },
  {
    name: 'A silent login, by the time of each answer it waits for',
    most: 3.5,
    varies: true,
    async measure(watched) {
      await watched.signedIn('/feed/init');
      // The delays are set after the first sign-in, which therefore runs at full speed.
      for (const path of ['/palvo/users/me/profile', '/login/login', '/graphql']) {
        await watched.control.post('fail', { path, delayMs: 1000, times: 99 });
      }
      await watched.goto('/?waits=0');
      // The object stays in the page between the checks, and ||= keeps the first moment at which
      // the app had loaded.
      const moments = await watched.page.evaluateHandle(() => ({ loaded: 0 }));
      const took = await watched.page.waitForFunction((seen) => {
        const life = window.app?.store.getState().life;
        if (life && !life.appLoading) seen.loaded ||= performance.now();
        return life?.appReady && { ms: performance.now() - seen.loaded };
      }, moments);
      // With answers delayed by 1000 ms, 3200 ms give 3.2, which is three waits in a row and some
      // work.
      return (await took.jsonValue()).ms / 1000;
    },
  },
];
