/**
 * Finds files, exports and packages that nothing uses. What is kept for a feature that is yet to
 * come says so where it stands, with `@public` and the reason in its comment.
 */
module.exports = {
  // A type that names a part of an exported signature belongs to that signature.
  ignoreExportsUsedInFile: { interface: true, type: true },
  // Only drawing the clips anew needs it.
  ignoreBinaries: ['ffmpeg'],
  entry: ['scripts/checks/english.ts'],
};
