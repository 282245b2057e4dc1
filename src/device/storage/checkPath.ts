/** Returns the path. Throws if it leads out of the documents folder. */
export function checkPath(path: string): string {
  const leaves = path.split('/').some((name) => name === '' || name === '.' || name === '..');
  if (leaves) throw new Error(`"${path}" is no path in the documents folder.`);
  return path;
}
