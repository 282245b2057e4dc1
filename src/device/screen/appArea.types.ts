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
  /** The size and insets of the upright app, also while a phone is held sideways. */
  upright(): Size & { insets: Insets };
  /** The insets as the app is held now. It is the same object until they change. */
  insets(): Insets;
  subscribe(listener: () => void): Unsubscribe;
}
