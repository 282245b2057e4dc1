import { integer } from '@/core/values/numbers';

/**
 * Finds the theme that a number in a profile style means. The number isn't the theme's position in
 * the list.
 */
export const themeNumbered = <Theme extends { theme?: string }>(
  themes: readonly Theme[] | null | undefined,
  number: unknown,
): Theme | undefined => themes?.find(({ theme }) => integer(theme) === integer(number));
