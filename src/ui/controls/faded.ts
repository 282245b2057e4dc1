import { processColor, type ColorValue } from 'react-native';

/** Any colour at a share of its own opacity. */
export function faded(color: ColorValue, share: number): string {
  const argb = Number(processColor(color));
  const alpha = Math.round((argb >>> 24) * share);
  const hex = (number: number, digits: number) => number.toString(16).padStart(digits, '0');
  return `#${hex(argb & 0xffffff, 6)}${hex(alpha, 2)}`;
}
