/*
 * Reads, locks and follows the screen's orientation through Expo. `current` and `subscribe` both
 * pass Expo's position through `toOrientation`, so a single reading and a later event are judged
 * alike. `lock` and `unlock` return at once, without waiting for the system.
 */
import * as ScreenOrientation from 'expo-screen-orientation';

import type { Unsubscribe } from './createListeners';
import type { Orientation } from './orientation.types';

const { Orientation: Position, OrientationLock } = ScreenOrientation;

function toOrientation(position: ScreenOrientation.Orientation): Orientation {
  // Without this case, an unknown position would count as landscape below, since that is the
  // answer for whatever isn't upright.
  if (position === Position.UNKNOWN) return 'unknown';
  const isUpright = position === Position.PORTRAIT_UP || position === Position.PORTRAIT_DOWN;
  return isUpright ? 'portrait' : 'landscape';
}

/**
 * PORTRAIT_UP excludes upside down, while LANDSCAPE lets the phone lie on either side.
 */
const LOCKS = {
  portrait: OrientationLock.PORTRAIT_UP,
  landscape: OrientationLock.LANDSCAPE,
};

/** A lock that the system refuses leaves the screen as it is. */
export const orientation = {
  async current(): Promise<Orientation> {
    return toOrientation(await ScreenOrientation.getOrientationAsync());
  },

  lock(to: 'portrait' | 'landscape') {
    ScreenOrientation.lockAsync(LOCKS[to]).catch(() => {});
  },

  unlock() {
    ScreenOrientation.unlockAsync().catch(() => {});
  },

  subscribe(listener: (orientation: Orientation) => void): Unsubscribe {
    const subscription = ScreenOrientation.addOrientationChangeListener((event) =>
      listener(toOrientation(event.orientationInfo.orientation)),
    );
    return () => subscription.remove();
  },
};
