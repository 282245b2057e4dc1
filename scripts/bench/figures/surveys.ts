/*
 * Measures the surveys and their mascot: commits while it sleeps, during a drag and in the card on
 * the feed, and what the FAQ and the start page load. The backend's state is posted before the
 * sign-in where a figure depends on it. Each figure waits for a visible sign that its screen is
 * there before it counts, or waits for one inside the counted work.
 */
import { goTo } from '../../../e2e/support/way';
import type { Figure } from '../figure';
import { seconds, type WatchedPage } from '../watchedPage';

/** Texts that only the code of the survey and the mascot contains. */
const OWN_CODE = /drag_slider|mouthWidth/;

async function asleep(watched: WatchedPage) {
  await watched.signedIn('/survey/12');
  await watched.page.getByTestId('mascot').first().waitFor();
  await watched.atRest();
}

export const figures: Figure[] = [
  {
    name: 'Commits in five seconds of the sleeping mascot',
    most: 0,
    measure: async (watched) => (await asleep(watched), watched.commits(seconds(5))),
  },
  {
    name: 'Commits in a drag across all six steps',
    most: 6,
    async measure(watched) {
      await asleep(watched);
      await watched.press('Väck mig!!');
      const { mouse } = watched.page;
      const { x, y, width, height } = (await watched.page.getByRole('slider').boundingBox())!;
      await watched.atRest();
      // The pointer is placed just inside the slider's left end before the counting, so that
      // arriving there costs nothing in the figure.
      await mouse.move(x + 2, y + height / 2);
      return watched.commits(async () => {
        await mouse.down();
        // The 60 moves cross all six steps, so the limit of 6 allows a commit for each step but
        // not for each move.
        await mouse.move(x + width, y + height / 2, { steps: 60 });
        await mouse.up();
        await watched.page.getByText('Magiskt!').waitFor();
      });
    },
  },
  {
    name: "Commits in the survey's card while it lights up",
    most: 0,
    async measure(watched) {
      await watched.control.post('state', { c: { l: 0 } });
      await watched.control.post('file', { path: 'features', merge: { activeSurvey: '12' } });
      await watched.signedIn('/faq');
      // The sign-in happens on another screen, so the card first appears on this move and the
      // counting can begin while it lights up.
      await goTo(watched.page, '/feed/init');
      const mascots = watched.page
        .getByRole('button', { name: /PROGRAMMET/ })
        .getByTestId('mascot');
      await mascots.first().waitFor();
      // Only commits within the card's mascots count, so the rest of the feed may still change.
      return watched.commits(seconds(2), mascots);
    },
  },
  {
    name: 'Badges and hearts fetched for the closed FAQ',
    most: 0,
    async measure(watched) {
      await watched.signedIn('/account/profile_select');
      return watched.requests(/badges|allmini/, async () => {
        await watched.navigate('/faq');
        // The text shows that the FAQ is there, and without this wait the count could end before
        // its requests begin.
        await watched.page.getByText('Hur röstar jag?').waitFor();
      });
    },
  },
  {
    name: 'Files with survey or mascot that the start page loads',
    most: 0,
    async measure(watched) {
      await watched.signedIn('/feed/init');
      // Files that the start page loads late would be missed without these five seconds.
      await seconds(5)();
      return (await watched.scripts()).filter((code) => OWN_CODE.test(code)).length;
    },
  },
];
