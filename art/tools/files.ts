/*
 * Writes a file below the assets folder, creating missing folders and replacing an earlier file of
 * that name.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

export const ASSETS = join(__dirname, '../../src/assets');

export function saveAsset(name: string, content: Uint8Array | string): void {
  const path = join(ASSETS, name);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, content);
}
