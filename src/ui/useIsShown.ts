import { useCallback, useEffect, useRef } from 'react';

/**
 * Returns a function that tells whether the view is still mounted. Call it in a handler, after an
 * `await`.
 */
export function useIsShown(): () => boolean {
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => void (isShown.current = false);
  }, []);
  return useCallback(() => isShown.current, []);
}
