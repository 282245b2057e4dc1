const { readdirSync, readFileSync } = require('node:fs');

/** Knip accepts an export with `@public`, but not a file that has no other exports. */
const marked = readdirSync('src', { recursive: true })
  .map((name) => `src/${name.replaceAll('\\', '/')}`)
  .filter((file) => /\.tsx?$/.test(file) && readFileSync(file, 'utf8').includes('@public'));

/**
 * Finds files, exports and packages that nothing uses. What must stay all the same has `@public`
 * and the reason in its comment.
 */
const whole = {
  entry: ['scripts/checks/english.ts', ...marked],
  ignoreIssues: {
    // Offers all kinds of shapes, even if nobody uses one at the moment.
    'src/core/shapes.ts': ['exports'],
    // Packages ask for these by their names.
    'src/app/testing/phone/**': ['exports'],
  },
  includeEntryExports: true,
  // A type may be exported because it is part of an exported function's type.
  ignoreExportsUsedInFile: { interface: true, type: true },
  // The lint runs it by the name of its command.
  'dependency-cruiser': { config: ['floors*.config.js'] },
  // Expo's packages bring the second.
  ignoreDependencies: ['dependency-cruiser', 'expo-modules-core'],
  // Needed only to draw the clips again.
  ignoreBinaries: ['ffmpeg'],
};

/** `window.app`, with which the browser tests play the outside world. */
const appHandle = 'src/app/{publishApp,appHandle}.web.ts';

const tests = [
  appHandle,
  'src/device/index.ts',
  'src/app/{testing,walk}/**',
  'src/core/values/unchecked.ts',
  '**/test[A-Z]*.ts',
  '**/*.test.{ts,tsx}',
].map((file) => `!${file}!`);

/** The same without the tests: names what of the app and its backend only they call. */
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
    // The types hold a browser's twin to what the phone's file exports.
    'src/**/*.web.{ts,tsx}': ['exports'],
  },
  // A part of what is used may be exported for its test.
  ignoreExportsUsedInFile: true,
  // It would make every twin an entry, `window.app` too.
  metro: false,
};

module.exports = (run) => (run.production ? production : whole);
