import { readdir, readFile, rm, writeFile } from 'node:fs/promises';
import path from 'node:path';

import { buildSync } from 'esbuild';

/** Loads the fonts right after the scripts, not only when those ask for them. */
function preloadFonts(html: string, files: string[]): string {
  const links = files
    .filter((file) => file.endsWith('.ttf'))
    .map((file) => `/${file.split(path.sep).join('/')}`)
    .map((href) => `<link rel="preload" href="${href}" as="font" type="font/ttf" crossorigin />`);
  return html.replace('</body>', `${links.join('\n')}\n</body>`);
}

/**
 * The bundler puts code that several later files share into one script, which the page would load
 * at its start. Take the script out, and leave only its address in the page: `device/late` loads it
 * before the first of these files.
 */
const putOffSharedScript = (html: string) =>
  html.replace(
    /<script src="([^"]*\/__common-[^"]*)" defer><\/script>/,
    '<meta name="shared-script" content="$1" />',
  );

/**
 * Tells Chromium to compile a script on another thread while it arrives, not bit by bit as it runs.
 */
const compileAhead = (script: string) => `//# allFunctionsCalledOnLoad\n\n${script}`;

/** How many threads share the compiling. */
const SHARES = 4;

/**
 * Cuts the entry script between its modules into parts of about the same size. The calls that run
 * it go into a short script of their own: to find out which line is running, the browser reads the
 * whole file again.
 */
function cutUp(script: string): { shares: string[]; run: string } {
  const runsAt = script.search(/^__r\(\d+\);$/m);
  if (runsAt < 0) throw new Error('The entry script runs no module.');
  const shares = [''];
  for (const module of script.slice(0, runsAt).split(/^(?=__d\(function)/m)) {
    if (shares[shares.length - 1].length >= runsAt / SHARES) shares.push('');
    shares[shares.length - 1] += module;
  }
  return { shares, run: script.match(/^__r\(\d+\);$/gm)!.join('') };
}

/** Writes the parts of the entry script, and returns the tags that load them in its place. */
async function shareOut(folder: string, entry: string): Promise<string> {
  const { shares, run } = cutUp(await readFile(path.join(folder, entry), 'utf8'));
  const addresses = shares.map((_, index) => entry.replace(/\.js$/, `.${index + 1}.js`));
  for (const [index, address] of addresses.entries()) {
    await writeFile(path.join(folder, address), compileAhead(shares[index]));
  }
  await rm(path.join(folder, entry));
  const tags = addresses.map((address) => `<script src="${address}" defer></script>`);
  // A module runs only after the scripts before it, even if it is written into the page.
  return `${tags.join('')}<script type="module">if(!window.lacksScript){${run}}</script>`;
}

/** Lets an open page find out that the server has a newer one (`device/late`). */
const nameRelease = (html: string, release: string) =>
  html.replace('</head>', `<meta name="release" content="${release}" />\n</head>`);

/** Lets the page try again if one of its scripts doesn't come. */
function watchScripts(html: string): string {
  const { outputFiles } = buildSync({
    entryPoints: ['src/device/late/firstScripts.web.ts'],
    bundle: true,
    minify: true,
    write: false,
  });
  const watcher = `<script>${outputFiles[0].text.trim()}</script>`;
  return html.replace('</title>', () => `</title>\n${watcher}`);
}

/**
 * Changes an exported page so that its first screen comes sooner. The bundler has no settings for
 * this.
 */
export async function hastenStart(folder: string, release: string): Promise<void> {
  const files = await readdir(folder, { recursive: true });
  const page = path.join(folder, 'index.html');
  const exported = await readFile(page, 'utf8');
  const html = watchScripts(
    nameRelease(putOffSharedScript(preloadFonts(exported, files)), release),
  );
  // Take the name from the page, because the file of a late library may be called "index" too.
  const entry = /<script src="([^"]*\/index-\w+\.js)" defer><\/script>/.exec(html);
  if (!entry) throw new Error('The page names no entry script.');
  await writeFile(page, html.replace(entry[0], await shareOut(folder, entry[1])));
}
