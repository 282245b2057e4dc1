/** Returns the path, or throws if it could lead out of the documents folder. */
export function checkPath(path: string): string {
  const leaves = path.split('/').some((name) => name === '' || name === '.' || name === '..');
  if (leaves) throw new Error(`"${path}" is no path in the documents folder.`);
  return path;
}
