import { Asset } from 'expo-asset';

const PATIENCE = 3000;

async function load(name: string, file: number, isLate: () => boolean): Promise<void> {
  const face = new FontFace(name, `url(${JSON.stringify(Asset.fromModule(file).uri)})`);
  await face.load();
  // The font came too late: text on the screen must not change any more.
  if (!isLate()) document.fonts.add(face);
}

/** Makes each font usable under its name. After a while the page goes on without them. */
export async function loadFonts(faces: Record<string, number>): Promise<void> {
  let late = false;
  const all = Object.entries(faces).map(([name, file]) => load(name, file, () => late));
  const patience = new Promise((resolve) => setTimeout(resolve, PATIENCE));
  await Promise.race([Promise.allSettled(all), patience]);
  late = true;
}

/** Browsers slant the upright face themselves, which saves a file at the start. */
// eslint-disable-next-line no-restricted-syntax -- no phone reads this
export const italics = { fontStyle: 'italic' } as const;
