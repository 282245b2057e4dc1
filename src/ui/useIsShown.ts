import { useCallback, useEffect, useRef } from 'react';

/** For a handler with an `await`: returns whether its view is still mounted. */
export function useIsShown(): () => boolean {
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => void (isShown.current = false);
  }, []);
  return useCallback(() => isShown.current, []);
}
