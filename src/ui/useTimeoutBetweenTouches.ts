import { useState, useSyncExternalStore } from 'react';

import { fingers } from '@/device/touch/fingers';
import { useTimeout } from './useTimeout';

/**
 * As `useTimeout`. But if a finger is on the screen when the time is over, `callback` waits until
 * it has gone, so that nothing changes under it.
 */
export function useTimeoutBetweenTouches(callback: () => void, delay: number): void {
  const isTouched = useSyncExternalStore(fingers.subscribe, fingers.areDown);
  const [isDue, setDue] = useState(false);
  useTimeout(() => setDue(true), delay);
  useTimeout(callback, isDue && !isTouched ? 0 : null);
}
