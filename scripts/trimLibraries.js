const { mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } = require('node:fs');
const path = require('node:path');

const { buildSync } = require('esbuild');

/** Each of them is one large file, from which the bundler can't remove unused code. */
const LIBRARIES = ['valibot', 'react-router'];

function namesIn(source, library) {
  const lists = [
    ...source.matchAll(new RegExp(`(?:import|export)( type)? {([^}]*)} from '${library}'`, 'g')),
  ];
  if (lists.length < source.split(`'${library}'`).length - 1) {
    throw new Error(`Take what you need of ${library} by name: import { … } from '${library}'.`);
  }
  return lists
    .filter(([, isType]) => !isType)
    .flatMap(([, , list]) => list.split(','))
    .map((name) => name.trim().split(' ')[0])
    .filter((name) => name && name !== 'type');
}

function trim(root, library, sources) {
  const names = [...new Set(sources.flatMap((source) => namesIn(source, library)))].sort();
  const { outputFiles } = buildSync({
    stdin: { contents: `export { ${names} } from '${library}';`, resolveDir: root },
    absWorkingDir: root,
    bundle: true,
    format: 'esm',
    external: ['react'],
    define: { 'process.env.NODE_ENV': '"production"' },
    write: false,
  });
  const file = path.join(root, 'node_modules/.cache/trimmed', `${library}.js`);
  mkdirSync(path.dirname(file), { recursive: true });
  // Another bundler may be reading the file, so replace it only when the new one is complete.
  writeFileSync(`${file}.${process.pid}`, outputFiles[0].text);
  renameSync(`${file}.${process.pid}`, file);
  return file;
}

/**
 * Makes a copy of each library with only the names that the app imports. Returns the files by
 * library.
 */
function trimLibraries(root) {
  const folder = path.join(root, 'src');
  const sources = readdirSync(folder, { recursive: true })
    .filter((name) => /(?<!\.test)\.tsx?$/.test(name))
    .map((name) => readFileSync(path.join(folder, name), 'utf8'));
  return new Map(LIBRARIES.map((library) => [library, trim(root, library, sources)]));
}

module.exports = { trimLibraries };
