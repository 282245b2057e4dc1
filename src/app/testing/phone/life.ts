import type { AppStateStatus } from 'react-native';

import { beneath, endCode, hasEnded, hear, isAndroid, part, say, tellCode, turn } from './phone';
import { playedDatabase } from './sqlite';
import { playTimers } from './timers';

/**
 * Whether the app is in front, what its code may do meanwhile, and what ends it: `AppState`, Android's
 * tasks without a screen, and Expo's way to restart the code.
 */

export const playedLife = part('life', () => ({
  state: 'active' as AppStateStatus,
  /** An iPhone puts the app to sleep some seconds after it has left the front. */
  isSuspended: false,
  /** Whether there is a window whose code can be restarted. */
  hasWindow: true,
  /** How often the code was restarted. */
  restarts: 0,
  /** What an Android phone's code works on behind other apps. */
  tasks: new Set<number>(),
}));

/**
 * An Android phone's timers and frames stand still whenever the app isn't in front, also under a dialog
 * of the system, but for a task. An iPhone's do so while the app is suspended.
 */
const goOn = playTimers(() =>
  isAndroid() ? playedLife.state !== 'active' && !playedLife.tasks.size : playedLife.isSuspended,
);
hear<boolean>('life', (isInFront) => void (isInFront && goOn()));
hear('task', goOn);

const news = () => ({ app_state: playedLife.state });

export function changeLife(state: AppStateStatus): void {
  // An iPhone's app leaves the front in two steps.
  if (!isAndroid() && playedLife.state === 'active' && state === 'background')
    changeLife('inactive');
  playedLife.state = state;
  if (state === 'active') playedLife.isSuspended = false;
  if (state !== 'inactive') say('life', state === 'active');
  tellCode('appStateDidChange', news());
  // Android may say it twice.
  if (isAndroid() && state === 'active') tellCode('appStateDidChange', news());
}

/** Another window covers an Android phone's app, such as a dialog of the system. */
export function openWindow(): void {
  if (isAndroid()) changeLife('background');
}

/** That window's answer comes first, and then the app is told that it is in front. */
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

/** Gives the code that runs a task. */
export function startTask(name: string, data: object): void {
  const task = ++tasks;
  playedLife.tasks.add(task);
  beneath('setTimeout')(() => playedLife.tasks.delete(task), LONGEST_TASK);
  const { AppRegistry } = jest.requireActual<typeof import('react-native')>('react-native');
  AppRegistry.startHeadlessTask(task, name, data);
  say('task', undefined);
}

/** Android tells the old code that it has left the front, and ends it while it still works. */
export async function reloadAppAsync(): Promise<void> {
  await turn();
  if (!playedLife.hasWindow) throw new Error('The current activity is no longer available');
  if (isAndroid()) tellCode('appStateDidChange', { app_state: 'background' });
  for (let turns = 0; turns < 500 && !playedDatabase.writer; turns++) await turn();
  if (!hasEnded()) endCode();
  playedLife.restarts++;
  return new Promise(() => {});
}
