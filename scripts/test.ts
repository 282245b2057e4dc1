import { mkdir, readFile, rm } from 'node:fs/promises';
import path from 'node:path';

import { exportApp, WEB_FOLDER } from './exportApp';
import { findChromium } from './findChromium';
import { bin, run, type Outcome } from './run';

const REPORTS = path.resolve('test-results/reports');

interface Count {
  passed: number;
  failed: number;
}

const total: Count = { passed: 0, failed: 0 };

function tell(name: string, { passed, failed }: Count, output = ''): void {
  total.passed += passed;
  total.failed += failed;
  console.log(`${failed ? '✗' : '✓'} ${name}`);
  if (failed) console.log(output.trim());
}

/** A step that passes or fails as a whole. */
async function check(name: string, work: () => Promise<Outcome | void>): Promise<void> {
  const { code, output } = (await work().catch((error: Error) => ({
    code: 1,
    output: error.message,
  }))) ?? { code: 0, output: '' };
  tell(name, code === 0 ? { passed: 1, failed: 0 } : { passed: 0, failed: 1 }, output);
}

const command =
  (name: string, ...args: string[]) =>
  () =>
    run(bin(name), args, { quiet: true });

/** A step of many tests, which counts them in a report. */
async function tests(
  name: string,
  work: (report: string) => Promise<Outcome>,
  read: (report: any) => Count,
): Promise<void> {
  const file = path.join(REPORTS, `${name.replace(/\W/g, '-')}.json`);
  const { code, output } = await work(file);
  const count = await readFile(file, 'utf8').then(
    (text) => read(JSON.parse(text)),
    () => ({ passed: 0, failed: 1 }),
  );
  // A runner can fail with every test passed, and that is no success.
  if (code !== 0 && !count.failed) count.failed = 1;
  tell(`${name} (${count.passed} of ${count.passed + count.failed})`, count, output);
}

const unitTests = () =>
  tests(
    'Unit tests',
    (report) => run(bin('jest'), ['--json', `--outputFile=${report}`], { quiet: true }),
    ({ numPassedTests, numFailedTests, numFailedTestSuites }) => ({
      passed: numPassedTests,
      failed: numFailedTests || numFailedTestSuites,
    }),
  );

const browserTests = (browser: string) =>
  tests(
    'Browser tests',
    (report) =>
      run(bin('playwright'), ['test', '--reporter=line,json', ...process.argv.slice(2)], {
        quiet: true,
        env: { CHROMIUM: browser, PLAYWRIGHT_JSON_OUTPUT_NAME: report },
      }),
    ({ stats }) => ({ passed: stats.expected + stats.flaky, failed: stats.unexpected }),
  );

async function testAll(): Promise<void> {
  await rm(REPORTS, { recursive: true, force: true });
  await mkdir(REPORTS, { recursive: true });
  const browser = await findChromium();
  await Promise.all([
    check('Types for phones', command('tsc', '--noEmit')),
    check('Types for the browser', command('tsc', '--noEmit', '-p', 'tsconfig.web.json')),
    check('Lint', command('eslint', '.', '--max-warnings=0')),
    check('Format', command('prettier', '--check', '.')),
  ]);
  await unitTests();
  await check('Browser build', () => exportApp('web', WEB_FOLDER));
  await check('Android bundle', () => exportApp('android', 'dist/android'));
  await check('iOS bundle', () => exportApp('ios', 'dist/ios'));
  await browserTests(browser);
}

testAll()
  .catch((error: Error) => {
    total.failed += 1;
    console.error(error.message);
  })
  .finally(() => {
    console.log(`\n${total.passed} passed, ${total.failed} failed`);
    process.exit(total.failed || !total.passed ? 1 : 0);
  });
