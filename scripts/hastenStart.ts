import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';

async function rewrite(file: string, change: (text: string) => string): Promise<void> {
  await writeFile(file, change(await readFile(file, 'utf8')));
}

/** The browser asks for the fonts at once, not only when the script wants them. */
function preloadFonts(html: string, files: string[]): string {
  const links = files
    .filter((file) => file.endsWith('.ttf'))
    .map((file) => `/${file.split(path.sep).join('/')}`)
    .map((href) => `<link rel="preload" href="${href}" as="font" type="font/ttf" crossorigin />`);
  return html.replace('</head>', `${links.join('\n    ')}\n  </head>`);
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

/** What an exported page needs for a quick first screen, and the bundler has no setting for. */
export async function hastenStart(folder: string): Promise<void> {
  const files = await readdir(folder, { recursive: true });
  const page = path.join(folder, 'index.html');
  await rewrite(page, (html) => putOffSharedScript(preloadFonts(html, files)));
  // The page knows which it is: a library that comes late may be called "index" too.
  const entry = /<script src="([^"]*\/index-\w+\.js)"/.exec(await readFile(page, 'utf8'))?.[1];
  if (entry) await rewrite(path.join(folder, entry), compileAhead);
}
