import { useSyncExternalStore } from 'react';

import { column } from '@/device/screen/column';
import { appArea } from '@/device/screen/appArea';
import { facts } from '@/device/system/facts';
import { android, ios } from './platform';

export { android, ios };

/** The designs are drawn for a screen of this width. */
const DESIGN_WIDTH = 430;

/** The app's size as it is now. Redraws when it changes, for example when a phone is turned. */
export const useDimensions = () => useSyncExternalStore(column.subscribe, column.size);

/**
 * Converts a point of the window (`pageX`, `absoluteX`, `measureInWindow`) into one of the app. In
 * a wide browser window, the app is only a column.
 */
export function inColumn({ x, y }: { x: number; y: number }) {
  const corner = column.corner();
  return { x: x - corner.x, y: y - corner.y };
}

export const isPhone = !facts.isTablet;

/** Whether a system may be too old to animate the vote heart. */
export function isOldSystem(os: string, name: string, version: string): boolean {
  const [major = 0, minor = 0] = version.split('.').map(Number);
  if (os === 'web') return false;
  const [lastMajor, lastMinor] = os === 'ios' ? [9, 3] : [5, 1];
  const isKnown = os !== 'ios' || name === 'iOS' || name === 'iPadOS';
  return !isKnown || major < lastMajor || (major === lastMajor && minor <= lastMinor);
}
export const isOld = isOldSystem(facts.os, facts.systemName, facts.systemVersion);

/**
 * The app's size, measured once when its code loads. On a phone it is the size in portrait, even if
 * the phone is held sideways. `insets` is how much of each side the system covers with its bars or
 * a notch. Backgrounds may lie there, but no text and no control.
 */
export const { width, height, insets } = appArea.upright();

/** The insets as the phone is held now. Redraws when it is turned. */
export const useInsets = () => useSyncExternalStore(appArea.subscribe, appArea.insets);

/** Designs leave at least this much free at the top of a screen. */
const FREE = 12;

/** How far the top of a screen must move down to be clear of the upper bar or a notch. */
export const headRoom = Math.max(0, insets.top - FREE);

/**
 * The bars of a phone's browser appear and disappear. That changes the window's height by less than
 * this.
 */
const BROWSER_BARS = 100;

/** A browser may round the width of the screen up, and that of its window down. */
const ROUNDING = 1;

/**
 * Whether the window still has the `width` and `height` that were measured. Turning a phone doesn't
 * count.
 */
export function fitsRoom(): boolean {
  const now = appArea.upright();
  if (isPhone && now.width > now.height !== width > height) return true;
  return Math.abs(now.width - width) <= ROUNDING && Math.abs(now.height - height) < BROWSER_BARS;
}

/**
 * Whether the screen is high enough for the usual designs.
 * @public No screen uses it today.
 */
export const normalHeight = height >= (isPhone ? 490 : 610);

/** A size from the design, made smaller for a narrower screen, but never less than half. */
export const fitted = (size: number, screenWidth: number): number =>
  Math.floor(Math.max(0.5, Math.min(1, screenWidth / DESIGN_WIDTH)) * size);

/** A size from the design, made smaller if this phone is narrower than the design. */
export const rel = (size: number): number => fitted(size, width);

/**
 * Many pages leave at least this much free below their content, because the navigation bar covers
 * their lower end. On a phone, this is about the height of the bar.
 */
export const navigationHeight = isPhone ? 86 : 126;
/**
 * A page ends this far above the system's lower bar. The navigation bar is taller than this space,
 * so it covers the page's lower end.
 */
export const navigationMargin = rel(61);

/** A page with the navigation bar ends this far above the lower edge of the screen. */
export const belowPage = navigationMargin + insets.bottom;

/**
 * The size of a picture whose width and height are in the ratio a to b. Pass its width `w` to get
 * the height, or `false` and its height `h` to get the width.
 * @public No screen uses it today, because `Picture` keeps the ratio by itself.
 */
export const imageRatio = (a: number, b: number, w?: number | false, h: number = 0): number =>
  w ? (w / a) * b : (h / b) * a;
