import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { ASSETS, saveAsset } from '../tools/files';

const CODES = join(__dirname, '../tables/iconCodes.ts');
const STAMP = 'made/stamp.txt';
const MADE = ['made/icomoon.ttf', 'made/iconFontSelection.json', STAMP];

/**
 * A text that changes whenever the icons' sources do, so that the font is made again after a pull.
 */
function stampOfSources(): string {
  const sources = readdirSync(__dirname).sort();
  const hash = createHash('sha256').update(readFileSync(CODES));
  sources.forEach((name) => hash.update(readFileSync(join(__dirname, name))));
  return hash.digest('hex');
}

/**
 * Makes the files with outlines from an installed font. They aren't committed, so a start, a build
 * and a test run call this first.
 */
export async function makeDerivedAssets(): Promise<void> {
  const stamp = stampOfSources();
  const isMade = MADE.every((name) => existsSync(join(ASSETS, name)));
  if (isMade && readFileSync(join(ASSETS, STAMP), 'utf8') === stamp) return;

  const { drawIconFont } = await import('./iconFont');
  const { font, iconFontSelection } = await drawIconFont();
  saveAsset('made/icomoon.ttf', font);
  saveAsset('made/iconFontSelection.json', JSON.stringify(iconFontSelection));
  saveAsset(STAMP, stamp);
}
