import { useRef } from 'react';

/** For what must not be done twice: while it is under way, another press does nothing. */
export function useOneAtATime() {
  // A ref, because a second press may come before the first is drawn.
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
