/*
 * Makes one font fail and expects the others, with the italic one that `loadFonts` adds itself, to
 * be loaded.
 */
import { ExpoFontLoader, playedFonts } from '@/app/testing/phone/fonts';
import { loadFonts } from './loadFonts';

test('the app waits for all fonts, also if one can’t be loaded', async () => {
  playedFonts.isEmpty = (name) => name === 'broken';
  await loadFonts({ broken: 1, plain: 2 });
  expect(ExpoFontLoader.getLoadedFonts()).toEqual(['plain', 'Kanto-Italic']);
});
