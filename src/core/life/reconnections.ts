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

/** Called when the open screens must load again what they may lack. */
const screens = createListeners<void>();
/** How often the screens had to load again, for each service and for all. */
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

/** Call it when the connection is back, even after a gap too short for the offline card. */
export function noteReconnection(): void {
  tellReturn();
  refreshScreens();
}

/** How often the screens have loaded again what comes from these services, or everything. */
export const reloadsOf = (services: ServiceName[] = []): number =>
  ['all' as const, ...services].reduce((sum, from) => sum + (reloads[from] ?? 0), 0);

/**
 * A number that rises when the connection or the app is back, and when one of these services has
 * failed and may work again. An effect that loads something has this number among its dependencies,
 * and names all services that it asks.
 */
export const useReconnections = (...services: [ServiceName, ...ServiceName[]]): number =>
  useSyncExternalStore(screens.add, () => reloadsOf(services));

/** As `useReconnections`, but redraws nothing: calls `tell` when that number would rise. */
export function onReconnection(tell: () => void, ...services: ServiceName[]): Unsubscribe {
  let heard = reloadsOf(services);
  return screens.add(() => {
    if (heard === reloadsOf(services)) return;
    heard = reloadsOf(services);
    tell();
  });
}

/**
 * When the viewer returns, the open page loads again only if this long has passed since the last
 * time. Some people look at their phone every few seconds.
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
 * Whether an Android app runs in the background, for a push message or a change of the network.
 * Whatever else is due must wait until the viewer is back.
 */
export const isAsleep = (): boolean => isAway && foreground.sleeps;

/**
 * Loads the open page again, unless it has done so recently. Without a connection, it loads once
 * that is back.
 */
function refreshOld(wasConnected?: boolean): void {
  if (Math.abs(Date.now() - refreshedAt) >= REST && wasConnected !== false) refreshScreens();
}

/**
 * Tells the listeners only when the phone is connected again, or the app is back from the
 * background. The systems report far more. iPhones report the connection whenever somebody begins
 * to listen, and "active" after a look at the notifications. Android reports the connection each
 * time the signal changes.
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
  // Android doesn't report that there was no connection to begin with.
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
 * How long the viewer has waited since `begun`. Time in the background doesn't count, and a return
 * starts the count anew.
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
