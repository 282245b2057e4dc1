import { DEFAULTS } from '@/core/settings/defaults';
import { themes } from '../colorStyles';

/**
 * The name of a viewer group and its ages: "Turkos (10 - 15 år)".
 *
 * @public No screen shows name and ages in one text today.
 */
export const juryName = (jury: number): string =>
  `${themes[jury].name} (${DEFAULTS.juries[jury].span} år)`;
