/*
 * Runs the project's checks: just the chosen tests if the command line names places, otherwise
 * everything. Each step goes through one shared tally, which ends the run. The browser tests need
 * a page to open, so both ways wait for a build and skip these tests if it fails.
 */
import { availableParallelism } from 'node:os';

import { readChoice, type Choice } from './checks/choice';
import { lintSteps } from './checks/lintSteps';
import { browserTests, unitTests } from './checks/runners';
import { command, Tally, whole, type Step } from './checks/steps';
import { exportApp, quickPage, WEB_FOLDER } from './exportApp';

const tally = new Tally();

const realBuild = whole('Browser build', () => exportApp('web', WEB_FOLDER));

const BROWSER_PARTS = 6;

/**
 * Counts from 1, as Playwright does: part 1 gets `--shard=1/6`. Two parts may run at once, and
 * Playwright empties its output folder at the start, so each has its own.
 */
function browserPart(part: number, flags: string[]): Step {
  const own = [`--shard=${part}/${BROWSER_PARTS}`, `--output=test-results/part${part}`];
  const options = { places: [], flags: [...own, ...flags], quiet: true };
  return { ...browserTests(WEB_FOLDER, options), name: `Browser tests, part ${part}` };
}

/**
 * The browser tests take longest, so they start as soon as they can. The rest runs at the same
 * time, and then helps with them.
 */
async function testAll({ unitFlags, browserFlags }: Choice): Promise<void> {
  // Both calls of `inBrowser` take from this list. `shift` removes a part before anything is
  // awaited, so no part runs twice.
  const parts = Array.from({ length: BROWSER_PARTS }, (_, at) => browserPart(at + 1, browserFlags));
  const isBuilt = tally.take(realBuild);
  const inBrowser = async () => {
    if (!(await isBuilt)) return;
    for (let part; (part = parts.shift());) await tally.take(part);
  };
  // A number of workers from the command line wins over this share, which leaves room for the
  // steps alongside.
  const flags = unitFlags.some((flag) => flag.startsWith('--maxWorkers'))
    ? unitFlags
    : [...unitFlags, '--maxWorkers=40%'];
  const others = [
    command('Types for phones', 'tsgo'),
    command('Types for the browser', 'tsgo', '-p', 'tsconfig.web.json'),
    unitTests({ places: [], flags, quiet: true }),
    ...lintSteps({ cached: false }),
    whole('Android bundle', () => exportApp('android', 'dist/android')),
    whole('iOS bundle', () => exportApp('ios', 'dist/ios')),
  ];
  // One lane for every four processors, rounded up: 2 give one lane, 10 give three.
  const lanes = Math.ceil(availableParallelism() / 4);
  await Promise.all([inBrowser(), tally.takeSideBySide(others, lanes).then(inBrowser)]);
}

async function testSome({ unit, browser, unitFlags, browserFlags, real }: Choice): Promise<void> {
  if (unit.length) await tally.take(unitTests({ places: unit, flags: unitFlags, quiet: false }));
  if (!browser.length) return;
  let page = WEB_FOLDER;
  // The quick build sets `page` only while it runs, so the browser tests must be put together
  // after it.
  const build = real ? realBuild : whole('Quick build', async () => (page = await quickPage()));
  if (!(await tally.take(build))) return;
  // Retry only once: somebody is waiting, and mostly the test really fails.
  const flags = ['--retries=1', ...browserFlags];
  await tally.take(browserTests(page, { places: browser, flags, quiet: false }));
}

async function test(): Promise<void> {
  const choice = readChoice(process.argv.slice(2));
  await (choice.unit.length || choice.browser.length ? testSome(choice) : testAll(choice));
}

test().then(
  () => tally.end(),
  (error: Error) => {
    console.error(error.message);
    process.exit(1);
  },
);
