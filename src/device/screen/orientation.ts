import * as ScreenOrientation from 'expo-screen-orientation';
import { Accelerometer, DeviceMotion } from 'expo-sensors';
// eslint-disable-next-line no-restricted-imports -- the whole window, and the tablet around it
import { Dimensions } from 'react-native';

import type { Unsubscribe } from '../createListeners';
import { loadOnce } from '../storage/loadOnce';
import { storage } from '../storage/storage';
import { facts } from '../system/facts';
import { foreground } from '../system/foreground';
import type { Size } from './column.types';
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

/**
 * Some Android tablets are made to be held sideways. That is their own upright, along which they
 * measure.
 */
let isMadeWide = false;

/** How far the system has turned the picture from the device's own upright, in degrees. */
const pictureTurn = () =>
  new Promise<number>((resolve) => {
    const subscription = DeviceMotion.addListener((motion) => {
      subscription.remove();
      resolve(motion.orientation);
    });
  });

/** The name has the model, because Android takes the app's data along to a new tablet. */
const SHAPE = `shape of ${facts.deviceName}`;

/**
 * Looks only once on each tablet: after the first look, Android starts all the sensors of `DeviceMotion`
 * again whenever the app comes back.
 */
const learnShape = loadOnce(async (): Promise<boolean> => {
  if (!facts.isTablet || facts.os === 'ios') return false;
  const { [SHAPE]: known } = await storage.read(SHAPE);
  if (known) return known === 'wide';
  const isLying = ({ width, height }: Size) => width > height;
  if (isLying(Dimensions.get('window')) !== isLying(Dimensions.get('screen')))
    throw new Error('On a split screen, the window tells nothing about the tablet.');
  let shown: Orientation;
  let isWide: boolean;
  do {
    shown = await orientation.current();
    if (shown === 'unknown') throw new Error('There is no window yet.');
    isWide = ((await pictureTurn()) % 180 !== 0) === (shown === 'portrait');
    // It may have been turning at this moment.
  } while (shown !== (await orientation.current()));
  await storage.write({ [SHAPE]: isWide ? 'wide' : 'high' });
  return isWide;
});

function positionOf({ x, y }: { x: number; y: number }): Orientation {
  const pull = Math.hypot(x, y);
  if (pull < LEAST_PULL) return 'unknown';
  const [across, along] = isMadeWide ? [y, x] : [x, y];
  if (Math.abs(across) > ALONG * pull) return 'landscape';
  return Math.abs(along) > ALONG * pull ? 'portrait' : 'unknown';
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
    learnShape().then(
      (isWide) => {
        isMadeWide = isWide;
        // What was measured before isn't compared with what comes.
        last = undefined;
      },
      () => {},
    );
    Accelerometer.setUpdateInterval(300);
    const subscription = Accelerometer.addListener((pull) => {
      const now = positionOf(pull);
      if (now === 'unknown' || now === last) return;
      if (last) listener(now);
      last = now;
    });
    // An Android phone's sensors rest while the app isn't in front, also under a film that fills the
    // screen.
    const stopWatching = foreground.subscribe((state) => {
      if (state === 'active') last = undefined;
    });
    return () => {
      subscription.remove();
      stopWatching();
    };
  },
};
