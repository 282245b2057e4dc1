/*
 * Measures the vote screen: React commits while nothing happens and after one tap, and late frames
 * of its animation beside those of a blank page over the same ten seconds.
 */
import type { Figure } from '../figure';
import { idleOn, lateFramesOfBlank } from '../usualFigures';
import { seconds, type WatchedPage } from '../watchedPage';

const hearts = ({ page }: WatchedPage) => page.getByRole('button', { name: /^Hjärtrösta/ });
/**
 * Returns work that hasn't begun, because `commits` must read its count before the click. The 0.3
 * seconds afterwards let commits that follow the tap count too.
 */
const tap = (watched: WatchedPage) => () => hearts(watched).first().click().then(seconds(0.3));

export const figures: Figure[] = [
  idleOn('/vote'),
  {
    name: 'Commits for one tap on the heart',
    most: 1,
    async measure(watched) {
      await watched.signedIn('/vote');
      return watched.commits(tap(watched));
    },
  },
  {
    name: 'Late frames in ten seconds of a beating heart, at a quarter',
    atQuarter: true,
    async measure(watched) {
      await watched.signedIn('/vote');
      return (await watched.frames(seconds(10))).late;
    },
    beside: { measure: lateFramesOfBlank(10) },
  },
];
