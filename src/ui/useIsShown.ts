import { useCallback, useEffect, useRef } from 'react';

/** For a handler that waits: tells afterwards whether its view is still there. */
export function useIsShown(): () => boolean {
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => void (isShown.current = false);
  }, []);
  return useCallback(() => isShown.current, []);
}
