const { readdirSync, readFileSync } = require('node:fs');

/** Knip spares an export that is marked, but not the file that holds nothing else. */
const marked = readdirSync('src', { recursive: true })
  .map((name) => `src/${name.replaceAll('\\', '/')}`)
  .filter((file) => /\.tsx?$/.test(file) && readFileSync(file, 'utf8').includes('@public'));

/**
 * Finds files, exports and packages that nothing uses. What is offered without a caller
 * says so where it stands, with `@public` and the reason in its comment.
 */
module.exports = {
  entry: ['scripts/checks/english.ts', ...marked],
  // The vocabulary of shapes is whole, whichever of its words are in use.
  ignoreIssues: { 'src/core/shapes.ts': ['exports'] },
  includeEntryExports: true,
  // A type that names a part of an exported signature belongs to that signature.
  ignoreExportsUsedInFile: { interface: true, type: true },
  // The lint runs it by its command's name.
  'dependency-cruiser': { config: ['floors*.config.js'] },
  ignoreDependencies: ['dependency-cruiser'],
  // Only drawing the clips anew needs it.
  ignoreBinaries: ['ffmpeg'],
};
