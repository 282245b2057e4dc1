import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import path from 'node:path';

import type { JSONReport, JSONReportSuite } from '@playwright/test/reporter';

import { findChromium } from '../findChromium';
import { bin, run, type Outcome } from '../run';
import type { Result, Step } from './steps';

interface Options {
  /** Folders and files with tests. If there are none, all tests run. */
  places: string[];
  flags: string[];
  /** Shows the runner's output only if it has failed. */
  quiet: boolean;
}

/** Runs tests, and reads from the runner's report how many have passed and failed. */
async function counted<Report>(
  work: (file: string) => Promise<Outcome>,
  read: (report: Report) => Result,
): Promise<Result> {
  const folder = await mkdtemp(path.join(tmpdir(), 'report-'));
  try {
    const file = path.join(folder, 'report.json');
    const { code, output } = await work(file);
    const result = await readFile(file, 'utf8').then(
      (text) => read(JSON.parse(text)),
      (): Result => ({ passed: 0, failed: 1 }),
    );
    // A runner can fail although every test has passed.
    return { ...result, failed: result.failed || (code === 0 ? 0 : 1), output };
  } finally {
    await rm(folder, { recursive: true });
  }
}

/** Jest takes patterns, and "art" alone would also find "start". */
const pattern = (place: string) => path.resolve(place).replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');

type UnitReport = Record<'numPassedTests' | 'numFailedTests' | 'numFailedTestSuites', number>;

export const unitTests = ({ places, flags, quiet }: Options): Step => ({
  name: 'Unit tests',
  work: () =>
    counted<UnitReport>(
      (file) =>
        run(bin('jest'), [...places.map(pattern), '--json', `--outputFile=${file}`, ...flags], {
          quiet,
        }),
      (report) => ({
        passed: report.numPassedTests,
        failed: report.numFailedTests || report.numFailedTestSuites,
      }),
    ),
});

const flakyIn = ({ specs, suites = [] }: JSONReportSuite): string[] => [
  ...specs
    .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
    .map(({ file, line, title }) => `e2e/${file}:${line} ${title}`),
  ...suites.flatMap(flakyIn),
];

export const browserTests = (page: string, { places, flags, quiet }: Options): Step => ({
  name: 'Browser tests',
  work: () =>
    counted<JSONReport>(
      async (file) =>
        run(bin('playwright'), ['test', ...places, '--reporter=list,json', ...flags], {
          quiet,
          env: { CHROMIUM: await findChromium(), PAGE: page, PLAYWRIGHT_JSON_OUTPUT_NAME: file },
        }),
      ({ stats, suites }) => ({
        passed: stats.expected + stats.flaky,
        failed: stats.unexpected,
        flaky: suites.flatMap(flakyIn),
      }),
    ),
});
