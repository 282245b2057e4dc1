import { loadAsync } from 'expo-font';

const slanted = require('@expo-google-fonts/figtree/400Regular_Italic/Figtree_400Regular_Italic.ttf');

/** Makes each font face usable under its name. */
export const loadFonts = (faces: Record<string, number>): Promise<void> =>
  loadAsync({ ...faces, 'Kanto-Italic': slanted });

/** The style of slanted text. For `fontStyle`, Android takes the system's font. */
export const italics = { fontFamily: 'Kanto-Italic' } as const;
