const { readdirSync, readFileSync } = require('node:fs');

/**
 * Files with an export that has `@public`. Knip accepts such an export, but would report a file
 * that has no others, so these files count as entries.
 */
const marked = readdirSync('src', { recursive: true })
  .map((name) => `src/${name.replaceAll('\\', '/')}`)
  .filter((file) => /\.tsx?$/.test(file) && readFileSync(file, 'utf8').includes('@public'));

/**
 * Finds files, exports and packages that nothing uses. An export that must stay although nothing
 * uses it has `@public` and the reason in its comment.
 */
const whole = {
  entry: ['scripts/checks/english.ts', ...marked],
  ignoreIssues: {
    // Offers all kinds of shapes, even if nobody uses one at the moment.
    'src/core/shapes.ts': ['exports'],
    // The simulated native modules. Packages ask for their exports by name, which Knip can't see.
    'src/app/testing/phone/**': ['exports'],
  },
  includeEntryExports: true,
  // A type may be exported because it is part of an exported function's type.
  ignoreExportsUsedInFile: { interface: true, type: true },
  // The lint starts this package from a script, where Knip doesn't find the names of its settings.
  'dependency-cruiser': { config: ['floors*.config.js'] },
  // The lint starts the first by the name of its command, `depcruise`. Expo's packages bring the
  // second.
  ignoreDependencies: ['dependency-cruiser', 'expo-modules-core'],
  // Needed only to draw the clips again.
  ignoreBinaries: ['ffmpeg'],
};

/** `window.app`, through which the browser tests reach the store and the simulated phone. */
const appHandle = 'src/app/{publishApp,appHandle}.web.ts';

const tests = [
  appHandle,
  'src/device/index.ts',
  'src/app/{testing,walk}/**',
  'src/core/values/unchecked.ts',
  '**/test[A-Z]*.ts',
  '**/*.test.{ts,tsx}',
].map((file) => `!${file}!`);

/** The same check without the tests, to find code that only tests use. */
const production = {
  // Only what ends in "!" counts in this run.
  entry: [
    'index.ts!',
    '{art,scripts}/**/*.ts!',
    'src/**/*.web.{ts,tsx}!',
    ...marked.map((file) => `${file}!`),
    ...tests,
  ],
  project: ['{src,server}/**!', ...tests],
  include: ['files', 'exports', 'types'],
  includeEntryExports: true,
  ignoreIssues: {
    ...whole.ignoreIssues,
    '{art,scripts}/**': ['exports', 'types'],
    // The types make a `.web` file export all that the phone's file does, even if no browser uses
    // it.
    'src/**/*.web.{ts,tsx}': ['exports'],
  },
  // What its own file uses may be exported for a test.
  ignoreExportsUsedInFile: true,
  // Knip's plugin for the bundler would make every `.web` file an entry, also that of `window.app`.
  metro: false,
};

module.exports = (run) => (run.production ? production : whole);
