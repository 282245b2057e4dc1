import { loadAsync } from 'expo-font';

const slanted = require('@expo-google-fonts/figtree/400Regular_Italic/Figtree_400Regular_Italic.ttf');

/** If one font can't be loaded, the others can still be used. */
export async function loadFonts(faces: Record<string, number>): Promise<void> {
  const all = Object.entries({ ...faces, 'Kanto-Italic': slanted });
  await Promise.allSettled(all.map(([name, file]) => loadAsync(name, file)));
}

/** The style of slanted text. With `fontStyle`, Android would take the system's font instead. */
export const italics = { fontFamily: 'Kanto-Italic' } as const;
