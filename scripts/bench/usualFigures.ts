import type { Figure } from './figure';
import { seconds, type WatchedPage } from './watchedPage';

/**
 * Nothing may redraw when a tick of the main loop or a poll brings nothing new. `last` selects the
 * element that arrives last on the screen, if that takes a while.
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

/** Late frames of a blank page with one animation, to compare a screen with. */
export const lateFramesOfBlank = (duration: number) => async (watched: WatchedPage) => {
  await watched.blank();
  await watched.page.evaluate(() => {
    const beat = { transform: ['scale(1)', 'scale(1.1)', 'scale(1)'] };
    document.body.animate(beat, { duration: 2000, iterations: Infinity });
  });
  return (await watched.frames(seconds(duration))).late;
};
