/*
 * Measures trophies, themes and the avatar's editor: store changes, idle commits, redraws after a
 * tap on a hat, and what is mounted, requested or loaded. The figures for the editor share one way
 * of opening it, which ends only when its images have arrived and the page is at rest. Without
 * that wait, late images would be counted as effects of the tap.
 */
import type { Figure } from '../figure';
import { idleOn } from '../usualFigures';
import { seconds, type WatchedPage } from '../watchedPage';

/** Opens the avatar's editor, and waits until the device has every drawing. */
async function openEditor(watched: WatchedPage) {
  await watched.signedIn('/account');
  await watched.press('Ändra din avatar');
  await watched.page.getByRole('button', { name: 'Hattar' }).waitFor();
  // Each round watches for two seconds, and the loop ends with the first round that sees no
  // request for an image.
  while (await watched.requests(/images/, seconds(2)));
  await watched.page.waitForLoadState('networkidle');
  await watched.atRest();
}

async function tapOnHat(watched: WatchedPage, among: string) {
  await openEditor(watched);
  await watched.press('Hattar');
  const tap = () => watched.page.getByTestId('avatar-item-502').click().then(seconds(0.5));
  // The tap is the same for each caller, and among chooses the elements whose redraws are judged.
  return watched.redraws(tap, watched.page.locator(among));
}

export const figures: Figure[] = [
  {
    name: 'Store changes for a hundred checks that win nothing',
    most: 0,
    async measure(watched) {
      await watched.signedIn('/account');
      return watched.page.evaluate(() => {
        const { store, actions } = window.app;
        let changes = 0;
        const stop = store.subscribe(() => void changes++);
        // The loop never waits, so the count holds just the changes made during the hundred
        // dispatches themselves.
        for (let check = 0; check < 100; check++)
          store.dispatch(actions.checkForAchievements({}, 'start'));
        stop();
        return changes;
      });
    },
  },
  ...['Trophies', 'theme', 'avatar'].map((screen) => idleOn(`/account/${screen}`)),
  // After a reset the backend needs some seconds to draw the hat of the next rank.
  idleOn('/account/rewards', 'svg[viewBox="0 0 900 900"] >> nth=1'),
  {
    name: 'Redrawn by a tap on a hat, of the saved picture, its frame and the background',
    most: 0,
    measure: async (watched) =>
      (await tapOnHat(watched, 'img[src^="blob:"], img[src*="/viewers/"]')).redrawn,
  },
  {
    name: 'Commits that draw in the disc for a tap on a hat',
    most: 1,
    measure: async (watched) =>
      (await tapOnHat(watched, '[data-testid=avatar-disc]')).commitsWithin,
  },
  {
    name: 'Items of the avatar that are mounted before a category is opened',
    most: 0,
    async measure(watched) {
      await openEditor(watched);
      // count() doesn't wait for elements, so this is the number right after the editor has
      // opened.
      return watched.page.getByTestId(/^avatar-item/).count();
    },
  },
  {
    name: 'Requests for the second opening of the avatar’s editor',
    most: 2,
    async measure(watched) {
      await openEditor(watched);
      // The first opening is complete and closed again before the counting, so only what the
      // second one asks for is included.
      await watched.press('Stäng');
      return watched.requests(/ \/(palvo|images\/avatar)\//, () =>
        watched.press('Ändra din avatar'),
      );
    },
  },
  {
    name: 'Of the unzipper and the reader of SVG styles, in the first screen’s JavaScript',
    most: 0,
    async measure(watched) {
      const code = (await watched.scripts(await watched.welcome())).join();
      // This counts texts and not files, so the result is 0, 1 or 2 however many scripts contain
      // them.
      return ['invalid zip data', 'Syntax error when trying to select'].filter((text) =>
        code.includes(text),
      ).length;
    },
  },
];
