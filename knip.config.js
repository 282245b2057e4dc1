const { readdirSync, readFileSync } = require('node:fs');

/** Knip accepts an export with `@public`, but not a file that has no other exports. */
const marked = readdirSync('src', { recursive: true })
  .map((name) => `src/${name.replaceAll('\\', '/')}`)
  .filter((file) => /\.tsx?$/.test(file) && readFileSync(file, 'utf8').includes('@public'));

/**
 * Finds files, exports and packages that nothing uses. What must stay all the same has `@public`
 * and the reason in its comment.
 */
module.exports = {
  entry: ['scripts/checks/english.ts', ...marked],
  // Offers all kinds of shapes, even if nobody uses one at the moment.
  ignoreIssues: { 'src/core/shapes.ts': ['exports'] },
  includeEntryExports: true,
  // A type may be exported because it is part of an exported function's type.
  ignoreExportsUsedInFile: { interface: true, type: true },
  // The lint runs it by the name of its command.
  'dependency-cruiser': { config: ['floors*.config.js'] },
  ignoreDependencies: ['dependency-cruiser'],
  // Needed only to draw the clips again.
  ignoreBinaries: ['ffmpeg'],
};
