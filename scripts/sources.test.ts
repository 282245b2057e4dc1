/*
 * Checks which changes give the sources a new stamp, and so ask for a new build. Each test gets a
 * small project of its own in a temporary folder, takes the stamp, changes one thing and compares.
 */
import { mkdirSync, mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { stampOfSources } from './sources';

let root: string;

function write(name: string, text = 'changed'): void {
  mkdirSync(path.dirname(path.join(root, name)), { recursive: true });
  writeFileSync(path.join(root, name), text);
}

beforeEach(() => {
  root = mkdtempSync(path.join(tmpdir(), 'sources-'));
  // The text differs from the default of `write`, so writing one of these files again really
  // changes it. The other names in the table below are new files.
  for (const name of ['src/a.ts', 'public/index.html', 'scripts/exportApp.ts']) write(name, 'old');
});
afterEach(() => rmSync(root, { recursive: true }));

test.each([
  ['src/a.ts', true],
  ['src/assets/new.png', true],
  ['public/index.html', true],
  ['scripts/exportApp.ts', true],
  ['package-lock.json', true],
  ['metro.config.js', true],
  ['.env', true],
  ['src/a.test.ts', false],
  ['server/seed.ts', false],
  ['e2e/a.e2e.ts', false],
  ['README.md', false],
  ['floors.config.js', false],
])('a change of %s asks for a new build: %s', (name, isNew) => {
  const before = stampOfSources({}, root);
  write(name);
  expect(stampOfSources({}, root) !== before).toBe(isNew);
});

test('so do a setting of the app and a new name, but not the port', () => {
  const before = stampOfSources({}, root);
  expect(stampOfSources({ PORT: '5000' }, root)).toBe(before);
  expect(stampOfSources({ EXPO_PUBLIC_ENVIRONMENT: 'live' }, root)).not.toBe(before);
  // The content stays the same here, so only the name can change the stamp.
  renameSync(path.join(root, 'src/a.ts'), path.join(root, 'src/a.web.ts'));
  expect(stampOfSources({}, root)).not.toBe(before);
});
