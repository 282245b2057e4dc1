import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';

import { missingForRelease } from '../src/core/settings/buildSettings';
import { bin, run } from './run';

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

/** Bundles the app for one platform; throws with the bundler's own words when that fails. */
export async function exportApp(platform: Platform, folder: string): Promise<void> {
  const missing = missingForRelease();
  if (missing.length) throw new Error(`A released build needs ${missing.join(', ')}.`);
  const args = ['export', '--platform', platform, '--output-dir', folder];
  const env = bundlerSettings(platform);
  const { code, output } = await run(bin('expo'), args, { env, quiet: true });
  if (code !== 0) throw new Error(output.trim());
  if (platform === 'web') await preloadFonts(folder);
}
