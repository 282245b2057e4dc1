import type { ReactNode } from 'react';

export const FILL_TIME = 500;
export const BLINK = { in: 200, stay: 1000, out: 300 };

/** The coloured part of a bar, which glides to each new width. */
export interface FillProps {
  width: number;
  colour: string;
  radius: number;
}

export interface BlinkProps {
  /** Each new one fades the children in and out again; without one they stay. */
  turn?: object;
  children: ReactNode;
}
