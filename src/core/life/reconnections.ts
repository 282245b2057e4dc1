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

let isFollowing = false;
let isAway = false;

/**
 * Whether the app runs only for a push message, or because the network has changed. Whatever else is
 * due waits until it is back.
 */
export const isAsleep = (): boolean => isAway && foreground.sleeps;

/**
 * Tells the listeners when the phone is connected again, or the app is back from the background. The
 * systems report far more: iPhones the connection whenever somebody begins to listen, and "active"
 * after a look at the notifications; Android the connection each time the signal changes.
 */
function follow(): void {
  if (isFollowing) return;
  isFollowing = true;
  let wasConnected: boolean | undefined;
  isAway = foreground.state() === 'background';
  network.subscribe((isConnected) => {
    const isBack = isConnected && wasConnected === false;
    wasConnected = isConnected;
    // In a pocket, connections come and go.
    if (isBack && !isAsleep()) listeners.tell();
  });
  // Android doesn't report that there was no connection to begin with.
  void network.connected().then(
    (isConnected) => (wasConnected ??= isConnected),
    () => {},
  );
  foreground.subscribe((state) => {
    if (state === 'background') isAway = true;
    if (state !== 'active' || !isAway) return;
    isAway = false;
    listeners.tell();
  });
}

/** Calls `tell` when the connection or the app itself is back: then it is worth trying again. */
export function onReturn(tell: () => void): Unsubscribe {
  follow();
  return listeners.add(tell);
}
