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
  /** Each new object fades the children in and out again. Without one they stay visible. */
  turn?: object;
  children: ReactNode;
}
