import { useEffect, useEffectEvent, useRef } from 'react';

const EVERY = 10_000;
const MOST = 10;

/**
 * When `isWaiting` becomes true, polls every ten seconds. The polling stops after ten polls, not
 * when `isWaiting` becomes false. If `isWaiting` becomes true again after the ten polls, there is
 * only one more poll.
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
