import { createContext } from 'react';

/** Tells how far below the screen's upper edge something begins now. */
type Measure = (tell: (top: number) => void) => void;

/**
 * Lets what lies below the screen wait with its pictures until the viewer comes near. `ahead` is
 * how far below the upper edge that begins. Each is measured anew every time: a browser tells
 * nobody of a row that has moved without changing its size.
 */
export function createApproach(ahead: number) {
  const waiting = new Map<() => void, Measure>();

  const ask = (measure: Measure, show: () => void) =>
    measure((top) => {
      if (top < ahead && waiting.delete(show)) show();
    });

  return {
    /** The page has been scrolled, or its rows have moved. */
    moved: () => waiting.forEach(ask),
    /** Calls back once, when something comes near. */
    wait(show: () => void, measure: Measure) {
      waiting.set(show, measure);
      ask(measure, show);
    },
    leave: (show: () => void) => waiting.delete(show),
  };
}

export type Approach = ReturnType<typeof createApproach>;

/** Whether the pictures around here may load. */
export const IsNear = createContext(true);
