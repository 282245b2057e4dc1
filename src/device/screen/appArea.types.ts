import type { Unsubscribe } from '../createListeners';
import type { Size } from './column.types';

/** How much of each side the system covers, with its bars, a notch or the home indicator. */
export interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** The app's area on the screen, and how much of it the system covers. */
export interface AppArea {
  /**
   * The size and insets of the upright app, also while a phone is held sideways. For a tablet,
   * those of the app as it is held now.
   */
  upright(): Size & { insets: Insets };
  /**
   * The insets as the phone is held now. As long as they don't change, this returns the same
   * object.
   */
  insets(): Insets;
  subscribe(listener: () => void): Unsubscribe;
}
