import { useEffect, useEffectEvent } from 'react';

/** Calls back every `delay` milliseconds, first after one full period. null pauses. */
export function useInterval(callback: () => void, delay: number | null): void {
  const tick = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setInterval(tick, delay);
    return () => clearInterval(timer);
  }, [delay]);
}
