/*
 * Bounds, for a viewer signed in on the feed, the commits that one press on MER causes and the
 * number of sockets in use.
 */
import type { Figure } from '../figure';

export const figures: Figure[] = [
  {
    name: 'Commits from a press on MER to the end of its slide',
    most: 2,
    async measure(watched) {
      await watched.signedIn('/feed/init');
      return watched.commits(() => watched.press('MER'));
    },
  },
  {
    name: 'Sockets of a signed-in viewer',
    most: 1,
    async measure(watched) {
      await watched.signedIn('/feed/init');
      return watched.sockets;
    },
  },
];
