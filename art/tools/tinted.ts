import { mix } from '../../scripts/assets/colour';
import { NAVY } from '../../scripts/assets/palette';

/** Lighter with a positive amount up to 1, darker with a negative one. */
export const tinted = (colour: string, amount: number) =>
  mix(colour, amount > 0 ? '#ffffff' : NAVY, Math.min(1, Math.abs(amount)));
