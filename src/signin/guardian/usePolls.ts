import { useEffect, useEffectEvent, useRef } from 'react';

const EVERY = 10_000;
const MOST = 10;

/**
 * Polls while something is waited for. All waits together get ten polls; each further one gets a
 * single poll more. A wait that is over leaves its last round running.
 */
export function usePolls(isWaiting: boolean, poll: () => void): void {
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
