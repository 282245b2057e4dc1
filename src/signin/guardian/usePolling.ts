import { useEffect, useEffectEvent, useRef } from 'react';

const EVERY = 10_000;
const MOST = 10;

/**
 * When `isWaiting` becomes true, polls every ten seconds, and stops after ten polls. Until then,
 * the polling goes on even if `isWaiting` becomes false. After that, each new wait gets only one
 * poll.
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
