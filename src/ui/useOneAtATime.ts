import { useRef } from 'react';

/**
 * Returns a function that runs an action, such as saving a form. Until the action has ended,
 * further calls do nothing.
 */
export function useOneAtATime() {
  // A ref changes at once. A state would change only at the next redraw, and a second press may
  // come before that.
  const isUnderWay = useRef(false);
  return async (act: () => Promise<unknown>): Promise<void> => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    try {
      await act();
    } finally {
      isUnderWay.current = false;
    }
  };
}
