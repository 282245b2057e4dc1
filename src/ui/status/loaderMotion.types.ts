import type { ReactNode } from 'react';

export const FILL_TIME = 500;
export const BLINK = { fadeIn: 200, stay: 1000, fadeOut: 300 };

/** The coloured part of a bar. A new width is animated. */
export interface FillProps {
  width: number;
  colour: string;
  radius: number;
}

export interface BlinkProps {
  /**
   * Whenever this is a new object, the children fade in, and out again. Without it they stay
   * visible.
   */
  turn?: object;
  children: ReactNode;
}
