import { Asset } from 'expo-asset';

const PATIENCE = 3000;

async function load(name: string, file: number, isLate: () => boolean): Promise<void> {
  const face = new FontFace(name, `url(${JSON.stringify(Asset.fromModule(file).uri)})`);
  await face.load();
  // Don't use a font that comes too late: text that is on the screen already would change.
  if (!isLate()) document.fonts.add(face);
}

/** Loads the fonts. After three seconds, the page goes on without those that are still missing. */
export async function loadFonts(faces: Record<string, number>): Promise<void> {
  let late = false;
  const all = Object.entries(faces).map(([name, file]) => load(name, file, () => late));
  const patience = new Promise((resolve) => setTimeout(resolve, PATIENCE));
  await Promise.race([Promise.allSettled(all), patience]);
  late = true;
}

/** Browsers slant upright letters themselves, so the page needn't load a font with italic ones. */
// eslint-disable-next-line no-restricted-syntax -- the rule is for Android, this file for browsers
export const italics = { fontStyle: 'italic' } as const;
