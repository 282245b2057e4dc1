import { useSyncExternalStore } from 'react';

import type { Service } from '../contest/appFiles';
import { createListeners, type Unsubscribe } from '@/device/createListeners';
import { network } from '@/device/network/network';
import { foreground } from '@/device/system/foreground';
import { atRandomTime } from './atRandomTime';

/** A service in the settings file, or the one that speaks GraphQL. */
export type ServiceName = Service | 'graphql';

const listeners = createListeners<void>();
let returnedAt = 0;

function tellReturn() {
  returnedAt = Date.now();
  listeners.tell();
}

/** The open screens listen here, to hear when they must load their data again. */
const screens = createListeners<void>();
/**
 * How often the open screens had to load everything again (`all`), or only the data of one service.
 */
const reloads: Partial<Record<ServiceName | 'all', number>> = {};

let refreshedAt = -Infinity;

/**
 * Lets the open screens load everything again, or only what comes from one service. Calls that wait
 * for their next try go on waiting.
 */
export function refreshScreens(from: ServiceName | 'all' = 'all'): void {
  if (from === 'all') refreshedAt = Date.now();
  reloads[from] = (reloads[from] ?? 0) + 1;
  screens.tell();
}

/**
 * Call it when the connection is back, even if it was gone too briefly for the viewer to be told.
 */
export function noteReconnection(): void {
  tellReturn();
  refreshScreens();
}

/** How often the open screens had to load again what comes from these services. */
export const reloadsOf = (services: ServiceName[] = []): number =>
  ['all' as const, ...services].reduce((sum, from) => sum + (reloads[from] ?? 0), 0);

/**
 * A number that rises when the connection or the app is back, and when one of these services has
 * failed and may work again. Put it among the dependencies of an effect that loads something, and
 * name all services that the effect asks. Then the effect loads again each time.
 */
export const useReconnections = (...services: [ServiceName, ...ServiceName[]]): number =>
  useSyncExternalStore(screens.add, () => reloadsOf(services));

/** Like `useReconnections`, but redraws nothing: calls `tell` each time the number rises. */
export function onReconnection(tell: () => void, ...services: ServiceName[]): Unsubscribe {
  let heard = reloadsOf(services);
  return screens.add(() => {
    if (heard === reloadsOf(services)) return;
    heard = reloadsOf(services);
    tell();
  });
}

/**
 * When the viewer returns, the open page loads again only if the last reload was at least this long
 * ago. Some people look at their phone every few seconds.
 */
const REST = 60_000;

/**
 * A push message brings many people back at once, so their phones load again at random moments
 * within this time.
 */
const PATIENCE = 4000;

let isFollowing = false;
let isAway = false;

/**
 * Whether the app is in the background of an Android phone. Calls that are due must then wait: a
 * push message wakes the app on many phones, and their calls would flood the services.
 */
export const isAsleep = (): boolean => isAway && foreground.sleeps;

/** Does nothing without a connection: the open page loads when the connection is back. */
function refreshOld(wasConnected?: boolean): void {
  if (Math.abs(Date.now() - refreshedAt) >= REST && wasConnected !== false) refreshScreens();
}

/**
 * Begins to tell the listeners when the phone is connected again, or the app is back from the
 * background. The systems report far more, but the listeners needn't hear it. iPhones report the
 * connection whenever somebody begins to listen, and "active" after a look at the notifications.
 * Android reports the connection each time the signal changes.
 */
function follow(): void {
  if (isFollowing) return;
  isFollowing = true;
  let wasConnected: boolean | undefined;
  isAway = foreground.state() === 'background';
  network.subscribe((isConnected) => {
    const isBack = isConnected && wasConnected === false;
    wasConnected = isConnected;
    // In the background, the connection comes and goes, and nobody is waiting for it.
    if (isBack && !isAsleep()) tellReturn();
  });
  // If there is no connection to begin with, Android doesn't report that, so ask.
  void network.connected().then(
    (isConnected) => (wasConnected ??= isConnected),
    () => {},
  );
  let callOff = () => {};
  foreground.subscribe((state) => {
    if (state === 'background') {
      isAway = true;
      callOff();
    }
    if (state !== 'active' || !isAway) return;
    isAway = false;
    tellReturn();
    callOff = atRandomTime(() => refreshOld(wasConnected), PATIENCE);
  });
}

/**
 * How many milliseconds the viewer has waited: since `begun` or, if that was later, since the app
 * or the connection was back. 0 while the app is in the background.
 */
export function waitedSince(begun: number): number {
  follow();
  return isAway ? 0 : Date.now() - Math.max(begun, returnedAt);
}

/** Calls `tell` when the connection or the app itself is back: then it is worth trying again. */
export function onReturn(tell: () => void): Unsubscribe {
  follow();
  return listeners.add(tell);
}
