/*
 * Measures the predictions' screens: commits while nothing concerns them, slots redrawn by a move,
 * and requests and files that an opening needs. One builder makes the three figures for idle
 * screens, which differ in path and, for friends, in a tab that is clicked before the counting
 * starts.
 */
import type { Figure } from '../figure';
import { seconds, type WatchedPage } from '../watchedPage';

const PICTURE = '[data-testid=sharePicture]';

/**
 * The app asks for the contest's state every ten seconds, so eleven seconds always contain one
 * call.
 */
const stillOn = (name: string, path: string, tab?: string): Figure => ({
  name: `Commits on the predictions' ${name}: idle ticks, a poll and a new song`,
  most: 0,
  async measure(watched) {
    await watched.signedIn(path);
    if (tab) await watched.page.getByRole('tab', { name: tab }).click();
    await watched.atRest();
    const work = async () => {
      // The new state is posted first, so that the poll within the next eleven seconds brings it
      // to the app.
      await watched.control.post('state', { c: { o: 305 } });
      await seconds(11)();
    };
    return watched.commits(work, watched.page.getByTestId('predictions'));
  },
});

const slots = ({ page }: WatchedPage) => page.getByRole('button', { name: /^Plats/ });

export const figures: Figure[] = [
  stillOn('start page', '/prediction/start'),
  stillOn('tipping tab', '/prediction/4'),
  stillOn("friends' tab", '/prediction/2', 'Vänners tippningar'),
  {
    name: 'Slots redrawn when a song moves from one to another',
    most: 2,
    async measure(watched) {
      await watched.signedIn('/prediction/3');
      // Slots 1 and 2 are filled first, so that the song chosen for slot 3 already has a place.
      // The slot it leaves and the one it enters make the 2 that are allowed.
      for (const [place, artist] of [
        [1, /Liv/],
        [2, /Amir/],
      ] as const) {
        await watched.press(`Plats ${place}`);
        await watched.press(artist);
      }
      // Slot 3 is chosen before the counting, so only the press on the song is measured.
      await watched.press('Plats 3');
      return (await watched.redraws(() => watched.press(/Tusen trianglar/), slots(watched)))
        .redrawn;
    },
  },
  {
    name: 'Requests when the start page opens with a scored prediction',
    most: 1,
    async measure(watched) {
      await watched.signedIn('/gamestate');
      return watched.requests(/prediction|scoreboard/, () => watched.navigate('/prediction/start'));
    },
  },
  {
    name: 'Share pictures and capture files before the first share',
    most: 0,
    async measure(watched) {
      await watched.signedIn('/prediction/start');
      const captures = (await watched.scripts()).filter((code) =>
        code.includes('[modern-screenshot]'),
      );
      // Both parts have to be 0: scripts with the capture library's text, and share pictures
      // mounted on the page.
      return captures.length + (await watched.page.locator(PICTURE).count());
    },
  },
];
