import { processColor } from 'react-native';

/** In a browser, svg ignores an animated colour if it is a text. */
export const paintOf = (color: string) =>
  // eslint-disable-next-line no-restricted-syntax -- the types don't know this form of a colour
  ({ type: 0, payload: processColor(color) }) as unknown as string;
