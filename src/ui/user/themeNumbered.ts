import { integer } from '@/core/values/numbers';

/** A profile style names a theme by its number, which is not its place in any list. */
export const themeNumbered = <Theme extends { theme?: string }>(
  themes: readonly Theme[] | null | undefined,
  number: unknown,
): Theme | undefined => themes?.find(({ theme }) => integer(theme) === integer(number));
