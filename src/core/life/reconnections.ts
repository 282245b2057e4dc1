import { useEffect, useRef, useState, useSyncExternalStore } from 'react';

import { createListeners, type Unsubscribe } from '@/device/createListeners';

const listeners = createListeners<void>();
let count = 0;

/** Call it when the connection is back, even after a gap too short for the offline card. */
export function noteReconnection(): void {
  count += 1;
  listeners.tell();
}

export const onReconnection = listeners.add;

/** Rises when the connection is back. An effect that fetches has it among its dependencies. */
export const useReconnections = (): number => useSyncExternalStore(listeners.add, () => count);

/**
 * For an effect that fetches again only after a failure: after `onFailure()`, `tries` rises when
 * the connection is back.
 */
export function useAnotherTry(): { tries: number; onFailure: () => void } {
  const [tries, setTries] = useState(0);
  const stop = useRef<Unsubscribe>(undefined);
  useEffect(() => () => stop.current?.(), []);
  const [onFailure] = useState(() => () => {
    stop.current?.();
    stop.current = onReconnection(() => {
      stop.current?.();
      setTries((before) => before + 1);
    });
  });
  return { tries, onFailure };
}
