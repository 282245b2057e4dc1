import { createContext } from 'react';

/**
 * Lets what lies below the screen wait with its pictures until the viewer comes near. `ahead` is
 * how far below the upper edge that begins.
 */
export function createApproach(ahead: number) {
  const waiting = new Map<() => void, number>();
  let offset = 0;

  function callNear() {
    for (const [show, top] of waiting) {
      if (top >= offset + ahead) continue;
      waiting.delete(show);
      show();
    }
  }

  return {
    moveTo(scrolled: number) {
      offset = scrolled;
      callNear();
    },
    /** Calls back once, when something that begins at `top` comes near. */
    wait(show: () => void, top: number) {
      waiting.set(show, top);
      callNear();
    },
    leave: (show: () => void) => waiting.delete(show),
  };
}

export type Approach = ReturnType<typeof createApproach>;

/** Whether the pictures around here may load. */
export const IsNear = createContext(true);
