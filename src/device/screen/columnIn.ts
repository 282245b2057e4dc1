import type { Size } from './column.types';

const PHONE = { width: 430, height: 932 };
const NARROWEST = 360;
/** The lowest phones: none has a lower screen, or a lower shape. */
const [LOWEST, LOWEST_SHAPE] = [568, 16 / 9];
const TABLET_WIDTH = 834;
/** The shorter side of a phone's screen is shorter than this, and that of a monitor longer. */
const WIDEST_PHONE = 500;
/** How much of an upright phone's screen is covered by the browser, more or less. */
const BROWSER_BARS = 90;

/** What the sizes of the app are made for, as long as it is open. */
export interface Made extends Size {
  /** Whether the app fills an upright window. Otherwise it is a column in the middle. */
  fills: boolean;
}

const inOrder = ({ width, height }: Size) => [width, height].sort((one, other) => one - other);

/** The size to make the app for. A phone that lies will soon stand. */
export function madeFor(window: Size, screen: Size, isTablet: boolean): Made {
  const stands = window.width <= Math.min(window.height, TABLET_WIDTH);
  if (isTablet || stands) return { ...window, fills: true };
  const [short, long] = inOrder(screen);
  if (short < WIDEST_PHONE) return { width: short, height: long - BROWSER_BARS, fills: true };
  const height = Math.min(Math.max(window.height, LOWEST), PHONE.height);
  const width = Math.max(NARROWEST, Math.round((height * PHONE.width) / PHONE.height));
  return { width, height, fills: false };
}

/** The size of the upright app in a window. If the window is lower, it scrolls. */
export function columnIn(window: Size, made: Made, isTablet: boolean): Size {
  // A keyboard makes a window lower, but only a turn makes it wider.
  const stands = window.width <= Math.max(window.height, made.width);
  if (isTablet || (made.fills && stands)) return window;
  const lowest = Math.round(made.width * LOWEST_SHAPE);
  return {
    width: Math.min(made.width, window.width),
    height: Math.min(made.height, Math.max(window.height, lowest)),
  };
}
