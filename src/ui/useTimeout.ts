import { useEffect, useEffectEvent } from 'react';

/** Calls back once after `delay` milliseconds, if the view is still mounted. null cancels it. */
export function useTimeout(callback: () => void, delay: number | null): void {
  const end = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(end, delay);
    return () => clearTimeout(timer);
  }, [delay]);
}
