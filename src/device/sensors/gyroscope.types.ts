import type { Unsubscribe } from '../createListeners';

/** How fast the phone turns about its short (x) and its long (y) axis, in radians a second. */
export interface Turning {
  x: number;
  y: number;
}

export interface Gyroscope {
  /** Calls `onReading` every `SAMPLING` milliseconds, or `onMissing` once if there is no sensor. */
  subscribe(onReading: (turning: Turning) => void, onMissing: () => void): Unsubscribe;
}

export const SAMPLING = 50;
