import { useEffect, useEffectEvent } from 'react';

/**
 * Calls `callback` once after `delay` milliseconds, if the view is still mounted. If `delay` is
 * null, it isn't called.
 */
export function useTimeout(callback: () => void, delay: number | null): void {
  const end = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(end, delay);
    return () => clearTimeout(timer);
  }, [delay]);
}
