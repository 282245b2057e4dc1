import { playedPhone } from '../../walk/layout/playedPhone';
import { changeLife, playedLife } from './life';
import { beneath, hear, isAndroid, part, say, tellCode, turn } from './phone';

/**
 * Stands in for the screen: for `Dimensions`, and for the native code of `expo-screen-orientation`.
 */

type Side = 'portrait' | 'landscape';

const UPRIGHT = 1;
const SIDEWAYS = 4;
/**
 * The locks of `expo-screen-orientation` that the simulated screen knows, by their numbers: each
 * keeps it in portrait or in landscape. With any other number, it turns freely.
 */
const LOCKS: Record<number, Side> = { 2: 'portrait', 3: 'portrait', 5: 'landscape' };

export const playedScreen = part('screen', () => ({
  device: { isTablet: false, ...playedPhone },
  /** Whether it is one of the Android tablets that are made to be held in landscape. */
  isMadeWide: false,
  /** How the viewer holds the phone. */
  held: 'portrait' as Side,
  shown: 'portrait' as Side,
  lock: undefined as Side | undefined,
  /** How many milliseconds the screen takes to turn. */
  turnsAfter: 400,
  /**
   * Whether the screen turns with the device even if the app has locked it. A tablet with Android
   * 16 does so.
   */
  ignoresLocks: false,
  /**
   * How much of the screen the app has: less than 1 if the screen is split. A split screen turns
   * with the phone, even if the app has locked it.
   */
  share: 1,
  /**
   * Whether an iPhone tells the app that the screen has turned. It does so only if the app's window
   * was in front before the app's code started. Android always tells the app.
   */
  tellsTurns: true,
  /** Whether a film fills the screen. */
  hasFilm: false,
  /**
   * Whether `onFullscreenEnter` is called only after the app has left the front. An Android app
   * leaves the front when a film fills the screen, because the film then has a window of its own.
   */
  tellsFilmLate: false,
  /** How wide the row of buttons is that some Android phones have at the side in landscape. */
  buttons: 0,
}));

/**
 * The size in points of a window that has this share of the screen, as the screen is turned now.
 * Splitting the screen shortens only its longer side.
 */
function sizeOf(share: number) {
  const { shown, device } = playedScreen;
  const { width, height } = device;
  const long = height * share;
  return shown === 'portrait' ? { width, height: long } : { width: long, height: width };
}
export const sizeOfWindow = () => sizeOf(playedScreen.share);

/**
 * By how many degrees the screen's content is turned, compared with how the device is made to be
 * held.
 */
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

// Whenever the app comes back to the front, an iPhone tells it the screen's size, even if nothing
// has changed.
hear<boolean>('life', (isInFront) => {
  if (isInFront && !isAndroid()) tellCode('didUpdateDimensions', dimensions());
});

/**
 * Which way up the screen should be: as the app has locked it, if the lock counts, or else as the
 * device is held.
 */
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

/** The app gets this share of the screen, and another app the rest. */
export function split(share: number): void {
  playedScreen.share = share;
  tellSize();
  follow();
}

/** On Android, the app isn't in front while a film fills the screen. */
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
  /** Resolves when the lock is set. As on a phone, the screen turns only after that (`follow`). */
  async lockAsync(lock: number) {
    await turn();
    needWindow();
    playedScreen.lock = LOCKS[lock];
    follow();
  },
  async getOrientationAsync() {
    await turn();
    needWindow();
    // On a split screen, Android compares the sides of the app's window, an iPhone those of the
    // whole screen.
    const { width, height } = isAndroid() ? sizeOfWindow() : sizeOf(1);
    return height > width ? UPRIGHT : SIDEWAYS;
  },
  addListener: () => ({ remove() {} }),
};

export const DeviceInfo = { getConstants: () => ({ Dimensions: dimensions() }) };
