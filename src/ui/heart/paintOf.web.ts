import { processColor } from 'react-native';

/** A browser's svg ignores an animated colour that is given as text. */
export const paintOf = (color: string) =>
  // eslint-disable-next-line no-restricted-syntax -- the svg's types don't know the form that it reads
  ({ type: 0, payload: processColor(color) }) as unknown as string;
