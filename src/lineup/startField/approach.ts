import { createContext } from 'react';

/** Measures how far something is below the upper edge of the screen. */
type Measure = (tell: (top: number) => void) => void;

/**
 * Lets a picture load only when the viewer has scrolled near it. Positions are measured each time,
 * because a browser doesn't report a row that has moved without changing its size.
 */
export function createApproach(ahead: number) {
  const waiting = new Map<() => void, Measure>();

  const ask = (measure: Measure, show: () => void) =>
    measure((top) => {
      if (top < ahead && waiting.delete(show)) show();
    });

  return {
    /** Call it when the page has scrolled or its rows have moved. */
    moved: () => waiting.forEach(ask),
    /** Calls `show` once, when the viewer comes near. */
    wait(show: () => void, measure: Measure) {
      waiting.set(show, measure);
      ask(measure, show);
    },
    leave: (show: () => void) => waiting.delete(show),
  };
}

export type Approach = ReturnType<typeof createApproach>;

/** Whether the pictures in this part of the page may load: the viewer has scrolled near them. */
export const IsNear = createContext(true);
