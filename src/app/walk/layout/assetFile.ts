/** The file of a picture or a font, by the number that `app/testing/assetNumbers.js` gives it. */
export const assetFile = (number: number): string =>
  Reflect.get(globalThis, 'assetFiles').get(number);
