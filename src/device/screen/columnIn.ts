import type { Facts } from '../system/facts.types';
import type { Size } from './column.types';

const PHONE = { width: 430, height: 932 };
const NARROWEST = 360;
/** The least height of a phone's upright screen, and its least ratio of height to width. */
const [LEAST_HEIGHT, LEAST_RATIO] = [568, 16 / 9];
const TABLET_WIDTH = 834;
/** The shorter side of a phone's screen is shorter than this, and that of a monitor longer. */
const WIDEST_PHONE = 500;
/**
 * The bars of a browser cover up to 197 points of an upright phone's screen. With about half of that,
 * the app's height is never 100 points off when the phone is turned. That would restart the app.
 */
const BROWSER_BARS = 98;

/** The size for which the views are laid out. It stays the same as long as the app is open. */
export interface Made extends Size {
  /**
   * Whether the app fills the window while the window is upright. false if the app was opened in a
   * computer's wide window: then it stays a column in the middle, even in an upright window.
   */
  fills: boolean;
}

const inOrder = ({ width, height }: Size) => [width, height].sort((one, other) => one - other);

/**
 * Chooses the size for which the views are laid out. On a phone that is held sideways, that is
 * about the size of the upright window. In the wide window of a computer or of a tablet that is held
 * sideways, it is a column in the shape of a phone.
 */
export function madeFor(
  window: Size,
  screen: Size,
  { isTablet, isTouched }: Pick<Facts, 'isTablet' | 'isTouched'>,
): Made {
  const isUpright = window.width <= Math.min(window.height, TABLET_WIDTH);
  if (isTablet || isUpright) return { ...window, fills: true };
  const [short, long] = inOrder(screen);
  if (short < WIDEST_PHONE) return { width: short, height: long - BROWSER_BARS, fills: true };
  const height = Math.min(Math.max(window.height, LEAST_HEIGHT), PHONE.height);
  const width = Math.max(NARROWEST, Math.round((height * PHONE.width) / PHONE.height));
  return { width, height, fills: isTouched };
}

/**
 * How much of a window the app takes, unless `setSideways` has given the whole window to the app.
 * If the window is too low for the app, the page scrolls.
 */
export function columnIn(window: Size, made: Made, isTablet: boolean): Size {
  // An open keyboard can make an upright window lower than it is wide. So a window counts as turned
  // only if it is also wider than the upright app.
  const isUpright = window.width <= Math.max(window.height, made.width);
  if (isTablet || (made.fills && isUpright)) return window;
  const least = Math.round(made.width * LEAST_RATIO);
  return {
    width: Math.min(made.width, window.width),
    height: Math.min(made.height, Math.max(window.height, least)),
  };
}
