import type { Figure } from './figure';
import { seconds, type WatchedPage } from './watchedPage';

/**
 * Ticks of the main loop and polls that bring nothing new draw nothing. `last` selects what arrives
 * last on that screen, if it takes its time.
 */
export const idleOn = (path: string, last?: string): Figure => ({
  name: `Commits in ten idle seconds on ${path}`,
  most: 0,
  async measure(watched) {
    await watched.signedIn(path);
    if (last) await watched.page.locator(last).waitFor();
    return watched.commits(seconds(10));
  },
});

/** Late frames of a blank page with one animation, to stand `beside` those of a screen. */
export const lateFramesOfBlank = (duration: number) => async (watched: WatchedPage) => {
  await watched.blank();
  await watched.page.evaluate(() => {
    const beat = { transform: ['scale(1)', 'scale(1.1)', 'scale(1)'] };
    document.body.animate(beat, { duration: 2000, iterations: Infinity });
  });
  return (await watched.frames(seconds(duration))).late;
};
