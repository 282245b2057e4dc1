/*
 * Exports an Expo web app that shows a single text, and serves the result from a local port. An
 * export takes a while, so a stamp beside it records what it was made of, and an equal stamp lets
 * the next call go straight to serving.
 */
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import type { AddressInfo } from 'node:net';
import path from 'node:path';

import express from 'express';

import { bundlerSettings } from '../exportApp';
import { run } from '../run';

export const BLANK_TEXT = 'Blank';

/**
 * The `../../node_modules` in the bundler's settings counts from the working folder, `dist/blank`,
 * and so leads to this project's own libraries.
 */
const FILES = {
  'package.json': JSON.stringify({ name: 'blank', main: 'index.js', private: true }),
  'app.json': JSON.stringify({ expo: { name: 'Blank', slug: 'blank', platforms: ['web'] } }),
  'metro.config.js': `
    const config = require('expo/metro-config').getDefaultConfig(__dirname);
    config.watchFolders = [require('node:path').resolve('../../node_modules')];
    module.exports = config;`,
  'index.js': `
    import { registerRootComponent } from 'expo';
    import { Text, View } from 'react-native';
    registerRootComponent(() => <View><Text>${BLANK_TEXT}</Text></View>);`,
};

const STACK = ['expo', 'react', 'react-dom', 'react-native-web'];

async function build(folder: string): Promise<void> {
  const env = bundlerSettings('web');
  // Read from the working folder, so the command has to start in the project's root.
  const { dependencies } = JSON.parse(await readFile('package.json', 'utf8'));
  // Holds what shapes the export: a change in a file's text, in the settings or in a version of
  // the four libraries leads to a new one.
  const madeOf = JSON.stringify([FILES, env, STACK.map((name) => dependencies[name])]);
  const stamp = createHash('sha1').update(madeOf).digest('hex');
  const stampFile = path.join(folder, 'stamp.txt');
  // A stamp that can't be read counts as a different one, so a first call builds.
  if ((await readFile(stampFile, 'utf8').catch(() => '')) === stamp) return;

  // Also removes the old stamp, so a build that breaks off isn't taken for a finished one.
  await rm(folder, { recursive: true, force: true });
  await mkdir(folder, { recursive: true });
  for (const [name, text] of Object.entries(FILES)) await writeFile(path.join(folder, name), text);
  const { code, output } = await run(
    path.resolve('node_modules/.bin/expo'),
    ['export', '--platform', 'web', '--output-dir', 'web'],
    { cwd: folder, quiet: true, env },
  );
  if (code !== 0) throw new Error(output);
  // Written last, only after a success. After a failure the next call builds again.
  await writeFile(stampFile, stamp);
}

/** Serves the smallest app with the same libraries, to compare ours with. Returns its address. */
export async function serveBlankApp(): Promise<string> {
  const folder = path.resolve('dist/blank');
  await build(folder);
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  const server = express()
    .use(express.static(path.join(folder, 'web')))
    .listen(0);
  await once(server, 'listening');
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}
