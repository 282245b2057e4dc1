import { android, ios, isPhone, rel, width } from '@/core/deviceMetrics';

export const CARD_HEIGHT = rel(438);

export interface CardSize {
  width: number;
  height: number;
  /** Degrees that a card turns by beside the middle one. */
  tilt: number;
}

const TILT = 5;
const phone: CardSize = { width: 0.8 * width, height: CARD_HEIGHT, tilt: TILT };

/** Cards that introduce the profile. */
export const profileCard: CardSize = isPhone
  ? phone
  : { width: width / 2 - rel(80), height: width / 2 - rel(70), tilt: TILT };

/** Cards that lead to a sheet. */
export const featureCard: CardSize = isPhone
  ? phone
  : { width: 0.7 * width, height: CARD_HEIGHT, tilt: ios || !android ? TILT : 0 };
