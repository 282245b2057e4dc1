import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { NavigationType, useLocation, useNavigationType } from 'react-router';

/**
 * Calls `follow` when a link leads to a screen that is already open. Its parameters may then name
 * another of its pages. Nothing is called when the screen itself replaces its address.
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
