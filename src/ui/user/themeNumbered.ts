import { integer } from '@/core/values/numbers';

/** A profile style has the numbers of themes, which aren't their positions in a list. */
export const themeNumbered = <Theme extends { theme?: string }>(
  themes: readonly Theme[] | null | undefined,
  number: unknown,
): Theme | undefined => themes?.find(({ theme }) => integer(theme) === integer(number));
