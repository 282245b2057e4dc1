/*
 * Measures the form of the profile: commits and storage writes for one typed letter, commits while
 * idle, and the search for past songs with its rows and files. The letter is typed by a function
 * that is prepared first and run later, so that signing in and focusing the field stay out of the
 * figures.
 */
import type { Figure } from '../figure';
import { seconds, type WatchedPage } from '../watchedPage';

const FORM = '/account/profile';

/** Returns a function that types one more letter into "Förnamn". */
async function inFirstName(watched: WatchedPage) {
  await watched.signedIn(FORM);
  await watched.page.getByRole('textbox', { name: 'Förnamn' }).click();
  // The click moves the focus, and the commits of that have to be over before a key is measured.
  await watched.atRest();
  return () => watched.page.keyboard.press('a').then(seconds(0.5));
}

export const figures: Figure[] = [
  {
    name: 'Commits for a key in the form',
    most: 1,
    measure: async (watched) => watched.commits(await inFirstName(watched)),
  },
  {
    name: 'Commits outside its row, and writes to the storage, for that key',
    most: 0,
    async measure(watched) {
      const { page } = watched;
      const press = await inFirstName(watched);
      // This comes after the field is ready, so writes from the sign-in aren't counted. The handle
      // keeps the object in the page, where its count goes on growing until it is read.
      const writes = await page.evaluateHandle(() => {
        const { storage } = window.app.device;
        const { write } = storage;
        const seen = { count: 0 };
        // The rows still go on to the real write, so the app stores as usual. It is called without
        // its object, so it must not depend on this.
        storage.write = (rows: object) => ((seen.count += 1), write(rows));
        return seen;
      });
      const { commitsOutside } = await watched.redraws(press, page.getByTestId('field-firstName'));
      return commitsOutside + (await writes.evaluate(({ count }) => count));
    },
  },
  {
    name: 'Commits in five idle seconds of the form',
    most: 0,
    async measure(watched) {
      await watched.signedIn(FORM);
      return watched.commits(seconds(5));
    },
  },
  {
    name: 'Mounted rows of the search for "19"',
    most: 40,
    async measure(watched) {
      const { page } = watched;
      await watched.signedIn(FORM);
      await watched.press('Kvinto-favoritlåt');
      await page.getByRole('dialog').getByRole('textbox').click();
      return watched.mostMounted('[data-testid=song-row]', async () => {
        await page.keyboard.type('19');
        // Without a first row there would be nothing to scroll yet, and the highest number of rows
        // would be missed.
        await page.getByTestId('song-row').first().waitFor();
        await watched.scroll(page.getByTestId('songs'), 4000);
      });
    },
  },
  {
    name: 'Files with the past songs before their search is opened',
    most: 0,
    async measure(watched) {
      await watched.signedIn(FORM);
      // The title of one past song marks the files that hold them, so it has to remain in that
      // data.
      return (await watched.scripts()).filter((code) => code.includes('Fyrtornsvalsen')).length;
    },
  },
];
