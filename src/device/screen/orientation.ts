import * as ScreenOrientation from 'expo-screen-orientation';
import { Accelerometer } from 'expo-sensors';

import type { Unsubscribe } from '../createListeners';
import type { Orientation } from './orientation.types';

const { Orientation: Position, OrientationLock } = ScreenOrientation;

function toOrientation(position: ScreenOrientation.Orientation): Orientation {
  if (position === Position.UNKNOWN) return 'unknown';
  const isUpright = position === Position.PORTRAIT_UP || position === Position.PORTRAIT_DOWN;
  return isUpright ? 'portrait' : 'landscape';
}

/** So much of the earth's pull along an edge, and the phone surely stands on it. */
const STEEP = 0.75;

function positionOf({ x, y }: { x: number; y: number }): Orientation {
  if (Math.abs(x) > STEEP) return 'landscape';
  return Math.abs(y) > STEEP ? 'portrait' : 'unknown';
}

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

  /**
   * Tells when the phone is turned. The system's own word wouldn't do: it tells of the screen, which
   * stands still while it is locked.
   */
  subscribe(listener: (orientation: Orientation) => void): Unsubscribe {
    let last: Orientation | undefined;
    Accelerometer.setUpdateInterval(300);
    const subscription = Accelerometer.addListener((pull) => {
      const now = positionOf(pull);
      if (now === 'unknown' || now === last) return;
      if (last) listener(now);
      last = now;
    });
    return () => subscription.remove();
  },
};
