import { processColor } from 'react-native';

/** A browser's svg ignores an animated colour that is given as text. */
export const paintOf = (color: string) =>
  ({ type: 0, payload: processColor(color) }) as unknown as string;
