import { mkdir, writeFile } from 'node:fs/promises';
import path from 'node:path';

import { bundlerSettings } from '../exportApp';
import { run } from '../run';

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
    registerRootComponent(() => <View><Text>Blank</Text></View>);`,
};

/** The smallest app of the same stack, to measure ours against. */
export async function buildBlankApp(): Promise<string> {
  const folder = path.resolve('dist/blank');
  await mkdir(folder, { recursive: true });
  for (const [name, text] of Object.entries(FILES)) await writeFile(path.join(folder, name), text);
  const { code, output } = await run(
    path.resolve('node_modules/.bin/expo'),
    ['export', '--platform', 'web', '--output-dir', 'web'],
    { cwd: folder, quiet: true, env: bundlerSettings('web') },
  );
  if (code !== 0) throw new Error(output);
  return path.join(folder, 'web');
}
