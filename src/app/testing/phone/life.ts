import type { AppStateStatus } from 'react-native';

import { beneath, endCode, hasEnded, hear, isAndroid, part, say, tellCode, turn } from './phone';
import { playedDatabase } from './sqlite';
import { playTimers } from './timers';

/**
 * Stands in for `AppState`, for Android's tasks without a screen, and for Expo's way to restart the
 * app's code.
 */

export const playedLife = part('life', () => ({
  state: 'active' as AppStateStatus,
  /**
   * Whether an iPhone has put the app to sleep. A real one does so some seconds after the app has
   * left the front. Here a test must set it.
   */
  isSuspended: false,
  /** Without a window, the app's code can't be restarted. */
  hasWindow: true,
  restarts: 0,
  /** The tasks, such as push messages, for which Android runs the app's code behind other apps. */
  tasks: new Set<number>(),
}));

/**
 * On Android, timers and frames stand still while the app isn't in front, even if only a dialog of
 * the system covers it.
 */
const goOn = playTimers(() =>
  isAndroid() ? playedLife.state !== 'active' && !playedLife.tasks.size : playedLife.isSuspended,
);
hear<boolean>('life', (isInFront) => void (isInFront && goOn()));
hear('task', goOn);

const news = () => ({ app_state: playedLife.state });

export function changeLife(state: AppStateStatus): void {
  // An iPhone's app first becomes inactive, and only then goes to the background.
  if (!isAndroid() && playedLife.state === 'active' && state === 'background')
    changeLife('inactive');
  playedLife.state = state;
  if (state === 'active') playedLife.isSuspended = false;
  if (state !== 'inactive') say('life', state === 'active');
  tellCode('appStateDidChange', news());
  // Android may say twice that the app is active.
  if (isAndroid() && state === 'active') tellCode('appStateDidChange', news());
}

/** Lets another window cover the app on an Android phone, such as a dialog of the system. */
export function openWindow(): void {
  if (isAndroid()) changeLife('background');
}

/**
 * The app first gets the window's result, such as the chosen account, and only then hears that it
 * is in front again.
 */
export function closeWindow(): void {
  if (isAndroid()) void turn().then(() => changeLife('active'));
}

export const AppState = {
  getConstants: () => ({ initialAppState: playedLife.state }),
  getCurrentAppState: (tell: (now: object) => void) => void turn().then(() => tell(news())),
  addListener() {},
  removeListeners() {},
};

export const HeadlessJsTaskSupport = {
  notifyTaskFinished: (task: number) => void playedLife.tasks.delete(task),
  notifyTaskRetry: async () => false,
};

/** After so long, an Android phone no longer stays awake for a task. */
const LONGEST_TASK = 60_000;

let tasks = 0;

/** Starts a task of the app's code, as Android does for a push message. */
export function startTask(name: string, data: object): void {
  const task = ++tasks;
  playedLife.tasks.add(task);
  beneath('setTimeout')(() => playedLife.tasks.delete(task), LONGEST_TASK);
  const { AppRegistry } = jest.requireActual<typeof import('react-native')>('react-native');
  AppRegistry.startHeadlessTask(task, name, data);
  say('task', undefined);
}

/**
 * Restarts the app's code. On Android, the code first hears that the app has left the front. So it
 * begins to store its state, and is ended in the middle of that.
 */
export async function reloadAppAsync(): Promise<void> {
  await turn();
  if (!playedLife.hasWindow) throw new Error('The current activity is no longer available');
  if (isAndroid()) tellCode('appStateDidChange', { app_state: 'background' });
  for (let turns = 0; turns < 500 && !playedDatabase.writer; turns++) await turn();
  if (!hasEnded()) endCode();
  playedLife.restarts++;
  return new Promise(() => {});
}
