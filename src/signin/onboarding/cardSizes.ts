import { android, ios, isPhone, rel, width } from '@/core/deviceMetrics';

export const CARD_HEIGHT = rel(438);

export interface CardSize {
  width: number;
  height: number;
  /** The angle of a card beside the middle one, in degrees. */
  tilt: number;
}

const TILT = 5;
const phone: CardSize = { width: 0.8 * width, height: CARD_HEIGHT, tilt: TILT };

export const profileCard: CardSize = isPhone
  ? phone
  : { width: width / 2 - rel(80), height: width / 2 - rel(70), tilt: TILT };

/** For the cards that introduce the predictions and the rank. */
export const featureCard: CardSize = isPhone
  ? phone
  : { width: 0.7 * width, height: CARD_HEIGHT, tilt: ios || !android ? TILT : 0 };
