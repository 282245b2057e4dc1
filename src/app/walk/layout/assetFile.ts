/** The file behind the number that stands for it: `app/testing/assetNumbers.js` gives the numbers. */
export const assetFile = (number: number): string =>
  Reflect.get(globalThis, 'assetFiles').get(number);
