import { useEffect, useEffectEvent, useRef } from 'react';

const EVERY = 10_000;
const MOST = 10;

/**
 * Polls while something is awaited. All waits together get ten polls; after those, each new wait
 * gets one. When a wait is over, the polls still go on until all ten are used up.
 */
export function usePolling(isWaiting: boolean, poll: () => void): void {
  const count = useRef(0);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);

  const fire = useEffectEvent(() => {
    count.current += 1;
    if (count.current >= MOST) clearInterval(timer.current);
    poll();
  });
  useEffect(() => {
    if (!isWaiting) return;
    clearInterval(timer.current);
    timer.current = setInterval(() => fire(), EVERY);
  }, [isWaiting]);
  useEffect(() => () => clearInterval(timer.current), []);
}
