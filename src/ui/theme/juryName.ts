import { DEFAULTS } from '@/core/settings/defaults';
import { themes } from '../colorStyles';

/**
 * A viewer group with its ages: "Turkos (10 - 15 år)".
 * @public No screen shows both in one text today.
 */
export const juryName = (jury: number): string =>
  `${themes[jury].name} (${DEFAULTS.juries[jury].span} år)`;
