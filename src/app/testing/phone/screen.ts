import { playedPhone } from '../../walk/layout/playedPhone';
import { changeLife, playedLife } from './life';
import { beneath, hear, isAndroid, part, say, tellCode, turn } from './phone';

/** The screen: `Dimensions`, and the native half of `expo-screen-orientation`. */

type Side = 'portrait' | 'landscape';

const UPRIGHT = 1;
const SIDEWAYS = 4;
/** The package's numbers for the ways to lock the screen. Any other lets it turn freely. */
const LOCKS: Record<number, Side> = { 2: 'portrait', 3: 'portrait', 5: 'landscape' };

export const playedScreen = part('screen', () => ({
  device: { isTablet: false, ...playedPhone },
  /** Whether it is one of the Android tablets that are made to be held in landscape. */
  isMadeWide: false,
  /** How the viewer holds the phone. */
  held: 'portrait' as Side,
  shown: 'portrait' as Side,
  lock: undefined as Side | undefined,
  /** Milliseconds from the app's wish until the screen turns. */
  turnsAfter: 400,
  /** Whether the screen turns against any lock, as that of a tablet with Android 16 does. */
  ignoresLocks: false,
  /** Which part of a split screen the app has. No app can lock a split screen. */
  share: 1,
  /** An iPhone tells of a turn only if its window was in front before the code started. */
  tellsTurns: true,
  /** Whether a film fills the screen. */
  hasFilm: false,
  /** An Android phone may tell that the app isn't in front before it tells of the film. */
  tellsFilmLate: false,
  /** How wide the row of buttons is that some Android phones have at the side in landscape. */
  buttons: 0,
}));

/** In points, as it is shown. A screen is split along its longer side. */
function sizeOf(share: number) {
  const { shown, device } = playedScreen;
  const { width, height } = device;
  const long = height * share;
  return shown === 'portrait' ? { width, height: long } : { width: long, height: width };
}
export const sizeOfWindow = () => sizeOf(playedScreen.share);

/** How far the picture is turned from the device's own upright, in degrees. */
export const turnOfPicture = () =>
  (playedScreen.shown === 'landscape') === playedScreen.isMadeWide ? 0 : 90;

const dimensions = () => {
  const scales = { scale: playedScreen.device.scale, fontScale: 1 };
  return { window: { ...sizeOfWindow(), ...scales }, screen: { ...sizeOf(1), ...scales } };
};

function tellSize() {
  if (isAndroid() || playedScreen.tellsTurns) tellCode('didUpdateDimensions', dimensions());
  say('screen', undefined);
}

// An iPhone tells the size at each return, also when nothing has changed.
hear<boolean>('life', (isInFront) => {
  if (isInFront && !isAndroid()) tellCode('didUpdateDimensions', dimensions());
});

/** How the screen should be turned. On an iPhone or iPad, a film that fills it ignores any lock. */
function wished(): Side {
  const { held, lock, ignoresLocks, share, hasFilm } = playedScreen;
  const isFree = ignoresLocks || share < 1 || (hasFilm && !isAndroid());
  return (!isFree && lock) || held;
}

function follow() {
  const next = wished();
  if (next === playedScreen.shown) return;
  beneath('setTimeout')(() => {
    if (wished() !== next || playedScreen.shown === next) return;
    playedScreen.shown = next;
    tellSize();
  }, playedScreen.turnsAfter);
}

/** Holds the phone in another way. Its sensors notice that at once, its screen turns later. */
export function hold(held: Side): void {
  playedScreen.held = held;
  say('held', undefined);
  follow();
}

/** Another app shows beside the app, or no longer does. */
export function split(share: number): void {
  playedScreen.share = share;
  tellSize();
  follow();
}

/** A film begins or ends to fill the screen. An Android phone's app isn't in front meanwhile. */
export function fillScreen(hasFilm: boolean): void {
  playedScreen.hasFilm = hasFilm;
  if (isAndroid()) changeLife(hasFilm ? 'background' : 'active');
  follow();
}

function needWindow() {
  if (isAndroid() && !playedLife.hasWindow)
    throw new Error('The current activity is no longer available');
}

export const ExpoScreenOrientation = {
  /** Notes only the wish: the screen turns later. */
  async lockAsync(lock: number) {
    await turn();
    needWindow();
    playedScreen.lock = LOCKS[lock];
    follow();
  },
  async getOrientationAsync() {
    await turn();
    needWindow();
    // Android judges by the window, also on a split screen.
    const { width, height } = isAndroid() ? sizeOfWindow() : sizeOf(1);
    return height > width ? UPRIGHT : SIDEWAYS;
  },
  addListener: () => ({ remove() {} }),
};

export const DeviceInfo = { getConstants: () => ({ Dimensions: dimensions() }) };
