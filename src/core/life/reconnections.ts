import { useEffect, useRef, useState, useSyncExternalStore } from 'react';

import { createListeners, type Unsubscribe } from '@/device/createListeners';

const listeners = createListeners<void>();
let count = 0;

/** The connection is back, also after a gap too short for the offline card. */
export function noteReconnection(): void {
  count += 1;
  listeners.tell();
}

export const onReconnection = listeners.add;

/** Rises when the connection returns: an effect that fetches names it among its dependencies. */
export const useReconnections = (): number => useSyncExternalStore(listeners.add, () => count);

/** For what is fetched anew only if it has failed: once that is told, a reconnection raises `tries`. */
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
