import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

/** In the same order on every machine. */
export const filesUnder = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => path.join(entry.parentPath, entry.name))
    .sort();

export const isTest = (file: string): boolean => /\.test\.tsx?$/.test(file);

const FOLDERS = ['src', 'public', 'art/tables', 'scripts'];

/**
 * Files at the top that can't change a bundle. All others may, so that no new setting is missed.
 */
const NO_SOURCE = /\.(md|log)$|^\.(git|prettier)|^(eslint|floors|jest|knip|playwright)\./;

/**
 * A text that changes with everything that a bundle depends on: files, packages, settings and
 * scripts.
 */
export function stampOfSources(settings: Record<string, string | undefined>, root = '.'): string {
  const atTop = readdirSync(root, { withFileTypes: true })
    .filter((entry) => entry.isFile() && !NO_SOURCE.test(entry.name))
    .map((entry) => path.join(root, entry.name));
  const below = FOLDERS.map((name) => path.join(root, name))
    .filter(existsSync)
    .flatMap(filesUnder);
  const given = Object.entries(settings).filter(([name]) => name.startsWith('EXPO_'));

  const hash = createHash('sha1').update(JSON.stringify(given.sort()));
  for (const file of [...atTop, ...below]) {
    const name = path.relative(root, file);
    if (isTest(name) || /^scripts.(bench|checks)/.test(name)) continue;
    hash.update(`\0${name}\0`).update(readFileSync(file));
  }
  return hash.digest('hex');
}
