import { readdir, readFile, rm, writeFile } from 'node:fs/promises';
import path from 'node:path';

/** The browser asks for the fonts right after the scripts, not only when those want them. */
function preloadFonts(html: string, files: string[]): string {
  const links = files
    .filter((file) => file.endsWith('.ttf'))
    .map((file) => `/${file.split(path.sep).join('/')}`)
    .map((href) => `<link rel="preload" href="${href}" as="font" type="font/ttf" crossorigin />`);
  return html.replace('</body>', `${links.join('\n')}\n</body>`);
}

/**
 * The bundler would have the start wait for all that two late files share, which grows with every
 * feature. The page only notes its address; `device/late` fetches it before the first of them.
 */
const putOffSharedScript = (html: string) =>
  html.replace(
    /<script src="([^"]*\/__common-[^"]*)" defer><\/script>/,
    '<meta name="shared-script" content="$1" />',
  );

/** Chromium then compiles a script on another thread as it arrives, not bit by bit as it runs. */
const compileAhead = (script: string) => `//# allFunctionsCalledOnLoad\n\n${script}`;

/** So many threads share the compiling. */
const SHARES = 4;

/**
 * Cuts the entry script between its modules, into shares of about one size. The calls that run it
 * are kept apart: a browser that wants to know where it stands reads the caller's whole file again.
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

/** Gives the tags that take the place of the entry script's own. */
async function shareOut(folder: string, entry: string): Promise<string> {
  const { shares, run } = cutUp(await readFile(path.join(folder, entry), 'utf8'));
  const addresses = shares.map((_, index) => entry.replace(/\.js$/, `.${index + 1}.js`));
  for (const [index, address] of addresses.entries()) {
    await writeFile(path.join(folder, address), compileAhead(shares[index]));
  }
  await rm(path.join(folder, entry));
  const tags = addresses.map((address) => `<script src="${address}" defer></script>`);
  // A module waits for the scripts before it, also when it is written into the page.
  return `${tags.join('')}<script type="module">${run}</script>`;
}

/** What an exported page needs for a quick first screen, and the bundler has no setting for. */
export async function hastenStart(folder: string): Promise<void> {
  const files = await readdir(folder, { recursive: true });
  const page = path.join(folder, 'index.html');
  const html = putOffSharedScript(preloadFonts(await readFile(page, 'utf8'), files));
  // The page knows which it is: a library that comes late may be called "index" too.
  const entry = /<script src="([^"]*\/index-\w+\.js)" defer><\/script>/.exec(html);
  if (!entry) throw new Error('The page names no entry script.');
  await writeFile(page, html.replace(entry[0], await shareOut(folder, entry[1])));
}
