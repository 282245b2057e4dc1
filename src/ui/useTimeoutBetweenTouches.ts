import { useState, useSyncExternalStore } from 'react';

import { fingers } from '@/device/touch/fingers';
import { useTimeout } from './useTimeout';

/** As `useTimeout`, but a finger that is down still meets what it was put on. */
export function useTimeoutBetweenTouches(callback: () => void, delay: number): void {
  const isTouched = useSyncExternalStore(fingers.subscribe, fingers.areDown);
  const [isDue, setDue] = useState(false);
  useTimeout(() => setDue(true), delay);
  useTimeout(callback, isDue && !isTouched ? 0 : null);
}
