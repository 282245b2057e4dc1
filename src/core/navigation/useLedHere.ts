import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { NavigationType, useLocation, useNavigationType } from 'react-router';

/**
 * Tells a screen that is open already that a link has led to it once more, with parameters that may
 * name another of its pages. A screen that only rewrites its own address isn't told.
 */
export function useLedHere(follow: () => void): void {
  const { key } = useLocation();
  const isRewritten = useNavigationType() === NavigationType.Replace;
  const seen = useRef(key);
  const tell = useEffectEvent(() => isRewritten || follow());
  useLayoutEffect(() => {
    if (seen.current !== key) tell();
    seen.current = key;
  }, [key]);
}
