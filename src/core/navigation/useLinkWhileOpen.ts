import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { NavigationType, useLocation, useNavigationType } from 'react-router';

/**
 * Calls `follow` when a link or Back leads to a screen that is already open: the new address may
 * name another tab or page of the screen. Doesn't call it when the screen itself replaces its
 * address.
 */
export function useLinkWhileOpen(follow: () => void): void {
  const { key } = useLocation();
  const isRewritten = useNavigationType() === NavigationType.Replace;
  const seen = useRef(key);
  const tell = useEffectEvent(() => isRewritten || follow());
  useLayoutEffect(() => {
    if (seen.current !== key) tell();
    seen.current = key;
  }, [key]);
}
