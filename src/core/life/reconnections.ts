import { useSyncExternalStore } from 'react';

import { createListeners, type Unsubscribe } from '@/device/createListeners';
import { network } from '@/device/network/network';
import { foreground } from '@/device/system/foreground';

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

/** Calls `tell` when the connection or the app itself is back: then it is worth trying again. */
export function onReturn(tell: () => void): Unsubscribe {
  const ends = [
    listeners.add(tell),
    network.subscribe((isConnected) => isConnected && tell()),
    foreground.subscribe((state) => state === 'active' && tell()),
  ];
  return () => ends.forEach((end) => end());
}
