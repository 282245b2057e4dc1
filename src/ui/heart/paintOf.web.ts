import { processColor } from 'react-native';

/** In a browser, `react-native-svg` ignores an animated colour that is a string. */
export const paintOf = (color: string) =>
  // eslint-disable-next-line no-restricted-syntax -- the types don't know this form of a colour
  ({ type: 0, payload: processColor(color) }) as unknown as string;
