import * as ScreenOrientation from 'expo-screen-orientation';
import { Accelerometer } from 'expo-sensors';

import type { Unsubscribe } from '../createListeners';
import { foreground } from '../system/foreground';
import type { Orientation } from './orientation.types';

const { Orientation: Position, OrientationLock } = ScreenOrientation;

function toOrientation(position: ScreenOrientation.Orientation): Orientation {
  if (position === Position.UNKNOWN) return 'unknown';
  const isUpright = position === Position.PORTRAIT_UP || position === Position.PORTRAIT_DOWN;
  return isUpright ? 'portrait' : 'landscape';
}

/** Android turns a screen that is tilted by 27 degrees or more. One that is flatter may lie on a table. */
const LEAST_PULL = Math.sin((27 * Math.PI) / 180);
/** The share of that pull which goes along an edge when the phone stands on it. */
const ALONG = 0.75;

function positionOf({ x, y }: { x: number; y: number }): Orientation {
  const pull = Math.hypot(x, y);
  if (pull < LEAST_PULL) return 'unknown';
  if (Math.abs(x) > ALONG * pull) return 'landscape';
  return Math.abs(y) > ALONG * pull ? 'portrait' : 'unknown';
}

const LOCKS = {
  portrait: OrientationLock.PORTRAIT_UP,
  landscape: OrientationLock.LANDSCAPE,
};

let wanted: keyof typeof LOCKS | undefined;

/** If the system refuses a lock, the screen stays as it is. */
function hold(): void {
  if (wanted) ScreenOrientation.lockAsync(LOCKS[wanted]).catch(() => {});
}

// There was no screen to lock if a push message has started the app, and Android may create a new one.
foreground.subscribe((state) => void (state === 'active' && hold()));

export const orientation = {
  async current(): Promise<Orientation> {
    return toOrientation(await ScreenOrientation.getOrientationAsync());
  },

  lock(to: 'portrait' | 'landscape') {
    wanted = to;
    hold();
  },

  unlock() {
    wanted = undefined;
    ScreenOrientation.unlockAsync().catch(() => {});
  },

  /**
   * Calls back when the phone is turned. The system's event is no help: it reports the screen,
   * which doesn't turn while it is locked.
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
