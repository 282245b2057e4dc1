import { existsSync, rmSync } from 'node:fs';
import { readFile, rename, rm, writeFile } from 'node:fs/promises';
import path from 'node:path';

import { makeDerivedAssets } from '../art/icons/derived';
import { UNCHECKED } from './checkRelease';
import { hastenStart } from './hastenStart';
import { bin, run } from './run';
import { stampOfSources } from './sources';

/** The folder of the page that the local backend serves. */
export const WEB_FOLDER = path.resolve(process.env.PAGE ?? 'dist/web');
const RELEASE_FOLDER = path.resolve('dist/release');

const ENV = {
  CI: '1',
  // Everything needed is here, and it must work without the internet.
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  // Ignore `.env`, which has the settings of a release: everything here runs against the local
  // backend.
  EXPO_NO_DOTENV: '1',
};

/**
 * Removes unused code, which is two thirds of the JavaScript. Only for the browser, where every
 * test runs against the build that people get.
 */
const SHAKEN = { EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1', EXPO_UNSTABLE_TREE_SHAKING: '1' };

type Platform = 'web' | 'android' | 'ios';

export const bundlerSettings = (platform: Platform): Record<string, string> =>
  platform === 'web' ? { ...ENV, ...SHAKEN } : ENV;

const STAMP = '.built-from';

const stampIn = (folder: string) => readFile(path.join(folder, STAMP), 'utf8').catch(() => '');

async function stampFor(env: Record<string, string>): Promise<string> {
  // The font with the icons is made from sources, and a pull may have brought new icons.
  await makeDerivedAssets();
  return stampOfSources({ ...process.env, ...env });
}

function tellTime(): NodeJS.Timeout {
  console.log('Building the app for the browser. The first time, this takes minutes …');
  const start = Date.now();
  const tell = () => console.log(`Building for ${Math.round((Date.now() - start) / 1000)} s …`);
  return setInterval(tell, 30_000);
}

async function bundle(platform: Platform, folder: string, env: Record<string, string>) {
  // Computed before the bundler runs, so that what is edited meanwhile is built the next time.
  const stamp = await stampFor(env);
  if ((await stampIn(folder)) === stamp) return;

  const clock = platform === 'web' ? tellTime() : undefined;
  // A running server needs the old build until the new one is complete.
  const draft = `${folder}.${process.pid}`;
  const removeDraft = () => rmSync(draft, { recursive: true, force: true });
  // Ctrl-C skips what stands in `finally`.
  process.once('exit', removeDraft);
  try {
    const args = ['export', '--platform', platform, '--output-dir', draft];
    // As in a release: what crash reports need goes into the source map, not into the bundle.
    if (platform !== 'web') args.push('--source-maps');
    const { code, output } = await run(bin('expo'), args, { env, quiet: true });
    if (code !== 0) throw new Error(output.trim());
    if (platform === 'web') await hastenStart(draft, stamp);
    await writeFile(path.join(draft, STAMP), stamp);
    await rm(folder, { recursive: true, force: true });
    await rename(draft, folder);
  } finally {
    clearInterval(clock);
    process.off('exit', removeDraft);
    removeDraft();
  }
}

/**
 * Bundles the app for one platform, unless the folder is up to date. Throws the bundler's own
 * message if it fails.
 */
export const exportApp = (platform: Platform, folder: string): Promise<void> =>
  bundle(platform, folder, bundlerSettings(platform));

/**
 * Builds the page with the settings in `.env`, and returns its folder. Without that file, it is for
 * the local backend.
 */
export async function exportRelease(): Promise<string> {
  const hasFile = existsSync('.env');
  const isRelease = hasFile || !!process.env.EXPO_PUBLIC_ENVIRONMENT;
  if (!isRelease) console.log('There is no ".env", so this page is for the local backend.');
  const env = { ...bundlerSettings('web'), ...(hasFile && { EXPO_NO_DOTENV: '0' }) };
  // Check the settings first: the bundler finds wrong ones late, and says so in many more words.
  const { code, output } = await run(bin('expo'), ['config', '--json'], { env, quiet: true });
  if (code !== 0) throw new Error(output.trim());
  const notice = output.split('\n').find((line) => line.startsWith(UNCHECKED));
  if (notice) console.log(notice);
  const folder = isRelease ? RELEASE_FOLDER : WEB_FOLDER;
  await bundle('web', folder, env);
  return folder;
}

/**
 * Returns the folder of an up-to-date page as soon as possible. Removing unused code takes long
 * after each change, so this build keeps it, unless the real build is up to date.
 */
export async function quickPage(): Promise<string> {
  if ((await stampIn(WEB_FOLDER)) === (await stampFor(bundlerSettings('web')))) return WEB_FOLDER;
  const folder = path.resolve('dist/quick');
  await bundle('web', folder, ENV);
  return folder;
}
