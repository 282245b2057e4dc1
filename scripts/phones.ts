/*
 * Lets the walk through the app save its screens as HTML, in a folder for each phone, and
 * photographs them as sheets of a dozen. Arguments that start with a slash are places, the others
 * are phones; without a phone it takes `android` and `iphone`. The phones take turns, each with a
 * backend of its own. A failed walk still gets its sheets, and shows in the exit code.
 */
import { mkdir, readdir, rm, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

import { chromium } from '@playwright/test';

import { startBackend } from '../server/start';
import { phones, type PhoneName } from '../src/app/walk/layout/phones';
import { findChromium } from './findChromium';
import { bin, run } from './run';

const FOLDER = 'dist/phones';
const COLUMNS = 6;
const ON_A_SHEET = 2 * COLUMNS;
/** How wide each screen is on a sheet, in pixels. A sheet is a picture with a dozen screens. */
const WIDTH = 330;
const GAP = 8;
const LABEL = 20;

/** A page with up to a dozen screens side by side, as the walk through the app has saved them. */
function sheetOf(pages: string[], { width, height }: { width: number; height: number }): string {
  // A screen 440 wide is scaled by 0.75, so at a height of 900 its figure is 675 + 20 pixels high.
  const scale = WIDTH / width;
  const frames = pages.map((page) => {
    // Drops the first four characters and the ending: `001-%2Fcards.html` would be labelled
    // `/cards`.
    const name = decodeURIComponent(page.slice(4, -'.html'.length));
    // The name on the disk may contain `%`, so it is encoded once more. Otherwise the browser
    // would look for the decoded name.
    return `<figure><figcaption>${name}</figcaption><iframe src="${encodeURIComponent(page)}"></iframe></figure>`;
  });
  return `<!doctype html><meta charset="utf-8"><style>
    body { margin: ${GAP}px; display: grid; gap: ${GAP}px; background: #ccd;
      grid-template-columns: repeat(${COLUMNS}, ${WIDTH}px) }
    figure { margin: 0; height: ${LABEL + height * scale}px; overflow: hidden }
    figcaption { height: ${LABEL}px; font: 14px sans-serif; white-space: nowrap }
    iframe { border: 0; width: ${width}px; height: ${height}px; scale: ${scale}; transform-origin: 0 0 }
  </style>${frames.join('')}`;
}

async function photograph(folder: string, phone: { width: number; height: number }) {
  const pages = (await readdir(folder)).filter((name) => name.endsWith('.html')).sort();
  const browser = await chromium.launch({ executablePath: await findChromium() });
  // Six columns and the gaps around them: 6 × 338 + 8 = 2036 pixels.
  const tab = await browser.newPage({
    viewport: { width: COLUMNS * (WIDTH + GAP) + GAP, height: 800 },
  });
  // 30 pages make sheets of 12, 12 and 6.
  for (let from = 0, number = 1; from < pages.length; from += ON_A_SHEET, number++) {
    // The sheet must lie beside the pages, because its frames name them without a folder.
    const sheet = path.resolve(folder, `sheet-${number}`);
    await writeFile(`${sheet}.html`, sheetOf(pages.slice(from, from + ON_A_SHEET), phone));
    await tab.goto(pathToFileURL(`${sheet}.html`).href, { waitUntil: 'load' });
    await tab.screenshot({ path: `${sheet}.png`, fullPage: true });
    await rm(`${sheet}.html`);
  }
  await browser.close();
}

async function lookAt(name: PhoneName, places: string[]): Promise<boolean> {
  const folder = path.join(FOLDER, name);
  // Screens of an earlier run would get onto the new sheets.
  await rm(folder, { recursive: true, force: true });
  await mkdir(folder, { recursive: true });
  // The screens load their pictures from this backend, so it runs until all sheets are painted.
  const { address, close } = await startBackend({ port: 0 });
  const { code } = await run(
    bin('jest'),
    [
      ...['--selectProjects', phones[name].os === 'ios' ? 'ios' : 'app'],
      ...['--testNamePattern', 'opens every route', 'src/app/walk/walk.test.tsx'],
    ],
    { env: { PHONE: name, PAINT_TO: folder, BACKEND: address, PLACES: places.join(' ') || '/' } },
  );
  await photograph(folder, phones[name]);
  await close();
  console.log(`The sheets lie in ${folder}.`);
  return code === 0;
}

async function lookAtAll(): Promise<void> {
  const words = process.argv.slice(2);
  const places = words.filter((word) => word.startsWith('/'));
  const names = words.filter((word) => !word.startsWith('/'));
  const isPhone = (name: string): name is PhoneName => name in phones;
  const unknown = names.find((name) => !isPhone(name));
  if (unknown) throw new Error(`There is no ${unknown}, only ${Object.keys(phones).join(', ')}.`);
  for (const name of names.length ? names.filter(isPhone) : (['android', 'iphone'] as const)) {
    // Sets only the code and doesn't exit, so that the remaining phones get their turn.
    if (!(await lookAt(name, places))) process.exitCode = 1;
  }
}

lookAtAll().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
