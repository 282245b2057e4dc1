import { chromium } from '@playwright/test';

import { startBackend } from '../server/start';
import { serveBlankApp } from './bench/blankApp';
import { features } from './bench/features';
import { judge, read, type Figure, type Measure } from './bench/figure';
import { WatchedPage, type Place } from './bench/watchedPage';
import { exportApp, quickPage, WEB_FOLDER } from './exportApp';
import { findChromium } from './findChromium';

/** Chooses figures. A word is the name of a feature, or a part of a figure's name. */
async function choose(words: string[]): Promise<[feature: string, figures: Figure[]][]> {
  const named = words.filter((word) => Object.hasOwn(features, word));
  const parts = words.filter((word) => !named.includes(word)).map((word) => word.toLowerCase());
  const isWanted = ({ name }: Figure) => parts.every((part) => name.toLowerCase().includes(part));

  const chosen: [string, Figure[]][] = [];
  for (const feature of named.length ? named : Object.keys(features)) {
    const figures = (await features[feature]()).filter(isWanted);
    if (figures.length) chosen.push([feature, figures]);
  }
  if (chosen.length) return chosen;
  throw new Error(`No such figure. The features are: ${Object.keys(features).join(', ')}`);
}

/** A figure that can't be measured counts as a miss, and the others go on. */
async function verdictOn(figure: Figure, place: Place) {
  async function take(measure: Measure): Promise<number> {
    const watched = await WatchedPage.open(place, figure.atQuarter);
    try {
      await watched.control.post('reset');
      return await measure(watched);
    } finally {
      await watched.close();
    }
  }
  return read(figure, take).then(
    (reading) => judge(figure, reading),
    (error: Error) => ({ isMiss: true, line: `${figure.name}   FAILED: ${error.message}` }),
  );
}

/**
 * Prints what a change may have made slower, and returns how many figures have missed their limit.
 * `npm run bench -- voting` measures one feature, `npm run bench -- voting tap` only its figures
 * with that word. `--quick` takes the build with its unused code, which is ready sooner. Don't use
 * it for bytes and times.
 */
async function bench(): Promise<number> {
  const words = process.argv.slice(2);
  const chosen = await choose(words.filter((word) => word !== '--quick'));
  let page = WEB_FOLDER;
  if (words.includes('--quick')) page = await quickPage();
  else await exportApp('web', page);
  const { address } = await startBackend({ port: 0, page });
  const browser = await chromium.launch({
    executablePath: await findChromium(),
    // Some seconds after a start, the engine tidies its memory by itself, and the screen misses a
    // frame. That would spoil a figure. Garbage of the screen itself still counts.
    args: ['--js-flags=--no-memory-reducer'],
  });
  let blank: Promise<string> | undefined;
  const place = { browser, address, blankAddress: () => (blank ??= serveBlankApp()) };

  let misses = 0;
  for (const [feature, figures] of chosen) {
    console.log(feature);
    for (const figure of figures) {
      const { isMiss, line } = await verdictOn(figure, place);
      console.log(`${isMiss ? '✗' : ' '} ${line}`.trimEnd());
      if (isMiss) misses += 1;
    }
  }
  await browser.close();
  console.log(`\n${misses} ${misses === 1 ? 'miss' : 'misses'}`);
  return misses;
}

bench().then(
  (misses) => process.exit(misses ? 1 : 0),
  (error: Error) => {
    console.error(error.message);
    process.exit(1);
  },
);
