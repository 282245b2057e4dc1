import { readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import path from 'node:path';

import { makeDerivedAssets } from '../art/icons/derived';
import { missingForRelease } from '../src/core/settings/buildSettings';
import { bin, run } from './run';
import { stampOfSources } from './sources';

export const WEB_FOLDER = path.resolve(process.env.PAGE ?? 'dist/web');

const ENV = {
  CI: '1',
  // Nothing but what lies here is needed, and a machine without the internet must do.
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
};

/**
 * Leaves out what no screen uses: two thirds of the JavaScript. For the browser alone, where every
 * test runs against the very build that people get.
 */
const SHAKEN = { EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1', EXPO_UNSTABLE_TREE_SHAKING: '1' };

type Platform = 'web' | 'android' | 'ios';

export const bundlerSettings = (platform: Platform): Record<string, string> =>
  platform === 'web' ? { ...ENV, ...SHAKEN } : ENV;

/** The browser asks for the fonts at once, not only when the script wants them. */
async function preloadFonts(folder: string): Promise<void> {
  const files = await readdir(path.join(folder, 'assets'), { recursive: true }).catch(() => []);
  const links = files
    .filter((file) => file.endsWith('.ttf'))
    .map((file) => `/assets/${file.split(path.sep).join('/')}`)
    .map((href) => `<link rel="preload" href="${href}" as="font" type="font/ttf" crossorigin />`);
  const page = path.join(folder, 'index.html');
  const html = await readFile(page, 'utf8');
  await writeFile(page, html.replace('</head>', `${links.join('\n    ')}\n  </head>`));
}

/**
 * The bundler would have the start wait for all that two late files share, which grows with every
 * feature. The page only notes its address; `device/late` fetches it before the first of them.
 */
async function putOffSharedScript(folder: string): Promise<void> {
  const page = path.join(folder, 'index.html');
  const script = /<script src="([^"]*\/__common-[^"]*)" defer><\/script>/;
  const html = await readFile(page, 'utf8');
  await writeFile(page, html.replace(script, '<meta name="shared-script" content="$1" />'));
}

const STAMP = '.built-from';

const stampIn = (folder: string) => readFile(path.join(folder, STAMP), 'utf8').catch(() => '');

async function stampFor(env: Record<string, string>): Promise<string> {
  // The icons' font is among the sources, and a pull may have brought new icons.
  await makeDerivedAssets();
  return stampOfSources({ ...process.env, ...env });
}

async function bundle(platform: Platform, folder: string, env: Record<string, string>) {
  const missing = missingForRelease();
  if (missing.length) throw new Error(`A released build needs ${missing.join(', ')}.`);
  // Taken first: what is edited while the bundler runs is built the next time.
  const stamp = await stampFor(env);
  if ((await stampIn(folder)) === stamp) return;

  if (platform === 'web') console.log('Building the app for the browser …');
  // Whoever serves the folder meanwhile keeps the old build until the new one is whole.
  const draft = `${folder}.${process.pid}`;
  try {
    const args = ['export', '--platform', platform, '--output-dir', draft];
    const { code, output } = await run(bin('expo'), args, { env, quiet: true });
    if (code !== 0) throw new Error(output.trim());
    if (platform === 'web') {
      await preloadFonts(draft);
      await putOffSharedScript(draft);
    }
    await writeFile(path.join(draft, STAMP), stamp);
    await rm(folder, { recursive: true, force: true });
    await rename(draft, folder);
  } finally {
    await rm(draft, { recursive: true, force: true });
  }
}

/**
 * Bundles the app for one platform, unless the folder holds just that already. Throws with the
 * bundler's own words when it fails.
 */
export const exportApp = (platform: Platform, folder: string): Promise<void> =>
  bundle(platform, folder, bundlerSettings(platform));

/**
 * The folder of a page that is up to date, as soon as can be. Shaking goes through every module
 * after each change, so unless the real build is at hand this one is left unshaken.
 */
export async function quickPage(): Promise<string> {
  if ((await stampIn(WEB_FOLDER)) === (await stampFor(bundlerSettings('web')))) return WEB_FOLDER;
  const folder = path.resolve('dist/quick');
  await bundle('web', folder, ENV);
  return folder;
}
