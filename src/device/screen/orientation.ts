import * as ScreenOrientation from 'expo-screen-orientation';
import { Accelerometer, DeviceMotion } from 'expo-sensors';
// eslint-disable-next-line no-restricted-imports -- compares the whole window with the screen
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

/**
 * The least share of gravity that must pull along the screen. With less, the phone is raised by
 * less than 27 degrees and may lie on a table, so its position counts as unknown. Android doesn't
 * turn the picture of such a phone either.
 */
const LEAST_PULL = Math.sin((27 * Math.PI) / 180);
/**
 * In portrait or landscape, at least this share of the pull goes along one edge. A phone that is
 * held in between counts as neither.
 */
const ALONG = 0.75;

/**
 * Some Android tablets are made to be held sideways. Their sensors take that position for upright.
 */
let isMadeWide = false;

/**
 * How far the system has turned the picture, in degrees, from the position that the device takes
 * for upright.
 */
const pictureTurn = () =>
  new Promise<number>((resolve) => {
    const subscription = DeviceMotion.addListener((motion) => {
      subscription.remove();
      resolve(motion.orientation);
    });
  });

/**
 * This key names the model, because Android copies the app's data to a new tablet, which may have
 * another shape.
 */
const SHAPE = `shape of ${facts.deviceName}`;

/**
 * Whether the tablet is made to be held sideways. Only `DeviceMotion` can tell. But once an app has
 * used `DeviceMotion`, Android starts all sensors behind it whenever the app comes back. So the
 * answer is stored, and `DeviceMotion` is used only once on each tablet.
 */
const learnShape = loadOnce(async (): Promise<boolean> => {
  if (!facts.isTablet || facts.os === 'ios') return false;
  const { [SHAPE]: known } = await storage.read(SHAPE);
  if (known) return known === 'wide';
  const isSideways = ({ width, height }: Size) => width > height;
  if (isSideways(Dimensions.get('window')) !== isSideways(Dimensions.get('screen')))
    throw new Error('On a split screen, the window tells nothing about the tablet.');
  let shown: Orientation;
  let isWide: boolean;
  do {
    shown = await orientation.current();
    if (shown === 'unknown') throw new Error('There is no window yet.');
    isWide = ((await pictureTurn()) % 180 !== 0) === (shown === 'portrait');
    // The screen may have been turning while it was measured.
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

function hold(): void {
  if (wanted) ScreenOrientation.lockAsync(LOCKS[wanted]).catch(() => {});
}

// On Android, the lock belongs to the app's window. If a push message has started the app, there
// was no window yet. Later, Android may replace the window by one that isn't locked.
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
   * Calls back when the phone is turned. The system's own event doesn't help: it tells when the
   * picture turns, and the picture doesn't turn while `lock` holds it upright or sideways.
   */
  subscribe(listener: (orientation: Orientation) => void): Unsubscribe {
    let last: Orientation | undefined;
    learnShape().then(
      (isWide) => {
        isMadeWide = isWide;
        // Forget the last position: it was measured before `isMadeWide` was known, and may be
        // wrong.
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
    // An Android phone's sensors rest while the app isn't in front, and also during a full-screen
    // video, which has a window of its own. So `last` may be out of date.
    const stopWatching = foreground.subscribe((state) => {
      if (state === 'active') last = undefined;
    });
    return () => {
      subscription.remove();
      stopWatching();
    };
  },
};
