import { height, insets, ios, isPhone } from '@/core/deviceMetrics';

/** All cards have the same proportions. */
export const heightOf = (width: number) => (width * 2050) / 1500;

export const boxOf = (width: number) => ({ width, height: heightOf(width) });

/**
 * The scale of the cards. On an Android phone, the system's bars take a part of the screen, and the
 * cards shrink by the same part.
 */
export const pro = isPhone && !ios ? 1 - (insets.top + insets.bottom) / height : 1;

/** By how much the texts and badges of a card are scaled. */
export const sizeFactor = (width: number) => (isPhone ? (width / 325) * pro : width / 400);
