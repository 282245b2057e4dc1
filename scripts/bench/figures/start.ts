/*
 * Measures the start of the app: the time to the first usable screen, the size of its code, its
 * memory and its commits. Time, JavaScript and memory are set beside a blank page, which shows how
 * much is there without the app. The bytecode needs no page and comes from an export made on the
 * spot.
 */
import { statSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

import { exportApp } from '../../exportApp';
import { filesUnder } from '../../sources';
import type { Figure } from '../figure';
import { seconds } from '../watchedPage';

/**
 * Each script is compressed by itself and the sizes are added, so 250,000 bytes give 250.
 */
const compressed = (scripts: string[]) =>
  scripts.reduce((bytes, script) => bytes + gzipSync(script).length, 0) / 1000;

export const figures: Figure[] = [
  {
    name: 'First usable screen at a quarter of the processor’s speed',
    unit: 'ms',
    atQuarter: true,
    measure: (watched) => watched.welcome(),
    beside: { mostTimes: 2.5, measure: (watched) => watched.blank() },
  },
  {
    name: 'JavaScript until the first usable screen, compressed',
    unit: 'kB',
    most: 350,
    measure: async (watched) => compressed(await watched.scripts(await watched.welcome())),
    beside: {
      measure: async (watched) => compressed(await watched.scripts(await watched.blank())),
    },
  },
  {
    name: 'Android’s bytecode',
    unit: 'MB',
    most: 8,
    async measure() {
      await exportApp('android', 'dist/android');
      const bytecode = filesUnder('dist/android').find((file) => file.endsWith('.hbc'));
      // A missing file gives NaN, because a size of 0 would seem to meet the limit.
      return bytecode ? statSync(bytecode).size / 1e6 : NaN;
    },
  },
  {
    name: 'Memory after the start',
    unit: 'MB',
    measure: (watched) => watched.welcome().then(() => watched.memory()),
    beside: { measure: (watched) => watched.blank().then(() => watched.memory()) },
  },
  {
    name: 'Commits in five seconds of the start-up screen',
    most: 25,
    async measure(watched) {
      await watched.goto('/');
      // This waits for the page's load event and not for the app, so the five seconds cover the
      // start-up screen.
      await watched.page.waitForLoadState();
      return watched.commits(seconds(5));
    },
  },
];
