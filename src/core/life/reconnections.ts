import { useSyncExternalStore } from 'react';

import type { Service } from '../contest/appFiles';
import { createListeners, type Unsubscribe } from '@/device/createListeners';
import { network } from '@/device/network/network';
import { foreground } from '@/device/system/foreground';
import { spread } from './spread';

/** A service in the settings file, or the one that speaks GraphQL. */
export type ServiceName = Service | 'graphql';

const listeners = createListeners<void>();
let returnedAt = 0;

function tellReturn() {
  returnedAt = Date.now();
  listeners.tell();
}

/** The open screens, which load again what they may lack. */
const screens = createListeners<void>();
/** How often they had to, for each service and for all. */
const reloads: Partial<Record<ServiceName | 'all', number>> = {};

let refreshedAt = -Infinity;

/** Lets the open screens load again, or only what comes from one service. It ends nobody's pause. */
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
 * Rises when the connection or the app is back, and when one of these services has failed and may
 * work again. An effect that fetches has it among its dependencies, and names all services that it
 * asks.
 */
export const useReconnections = (...services: [ServiceName, ...ServiceName[]]): number =>
  useSyncExternalStore(screens.add, () => reloadsOf(services));

/** The same for what is no effect. */
export function onReconnection(tell: () => void, ...services: ServiceName[]): Unsubscribe {
  let heard = reloadsOf(services);
  return screens.add(() => {
    if (heard === reloadsOf(services)) return;
    heard = reloadsOf(services);
    tell();
  });
}

/** Some people look at their phone every few seconds. */
const REST = 60_000;

/** A push message brings many people back at once. So soon each of them sees what is new. */
const PATIENCE = 4000;

let isFollowing = false;
let isAway = false;

/**
 * Whether the app runs only for a push message, or because the network has changed. Whatever else is
 * due waits until it is back.
 */
export const isAsleep = (): boolean => isAway && foreground.sleeps;

/** The open page becomes as new as one that has just been opened. */
function refreshOld(wasConnected?: boolean): void {
  if (Math.abs(Date.now() - refreshedAt) >= REST && wasConnected !== false) refreshScreens();
}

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
    callOff = spread(() => refreshOld(wasConnected), PATIENCE);
  });
}

/**
 * How long somebody has waited since then. Time in a pocket is nobody's patience, and after a return
 * it begins anew.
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
