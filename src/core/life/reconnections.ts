import { useSyncExternalStore } from 'react';

import { createListeners, type Unsubscribe } from '@/device/createListeners';
import { network } from '@/device/network/network';
import { foreground } from '@/device/system/foreground';

const listeners = createListeners<void>();
/** The open screens, which load again what they may lack. */
const screens = createListeners<void>();
let count = 0;

/** Lets the open screens load again. It ends nobody else's pause. */
export function refreshScreens(): void {
  count += 1;
  screens.tell();
}

/** Call it when the connection is back, even after a gap too short for the offline card. */
export function noteReconnection(): void {
  listeners.tell();
  refreshScreens();
}

export const onReconnection = screens.add;

/**
 * Rises when the connection is back, and when a service that has failed may work again. An effect
 * that fetches has it among its dependencies.
 */
export const useReconnections = (): number => useSyncExternalStore(screens.add, () => count);

/** Calls `tell` when the connection or the app itself is back: then it is worth trying again. */
export function onReturn(tell: () => void): Unsubscribe {
  const ends = [
    listeners.add(tell),
    network.subscribe((isConnected) => isConnected && tell()),
    foreground.subscribe((state) => state === 'active' && tell()),
  ];
  return () => ends.forEach((end) => end());
}
