import { loadAsync } from 'expo-font';

/** Makes each font face usable under its name. */
export const loadFonts = (faces: Record<string, number>): Promise<void> => loadAsync(faces);
