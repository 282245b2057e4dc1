import { useEffect, useEffectEvent, useRef } from 'react';

const EVERY = 10_000;
const MOST = 10;

/**
 * Begins to poll when `isWaiting` becomes true: every ten seconds, ten times in all. The end of the
 * wait doesn't stop it. Each wait that begins after these ten polls gets one more.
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
