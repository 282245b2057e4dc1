import type { AppStateStatus } from 'react-native';

import { endCode, hasEnded, isAndroid, part, say, tellCode, turn } from './phone';
import { playedDatabase } from './sqlite';

/** Whether the app is in front, and what ends its code: `AppState`, and Expo's way to restart it. */

export const playedLife = part('life', () => ({
  state: 'active' as AppStateStatus,
  /** An iPhone puts the app to sleep some seconds after it has left the front. */
  isSuspended: false,
  /** Whether there is a window whose code can be restarted. */
  hasWindow: true,
  /** How often the code was restarted. */
  restarts: 0,
}));

const news = () => ({ app_state: playedLife.state });

export function changeLife(state: AppStateStatus): void {
  playedLife.state = state;
  if (state === 'active') playedLife.isSuspended = false;
  if (state !== 'inactive') say('life', state === 'active');
  tellCode('appStateDidChange', news());
  // Android may say it twice.
  if (isAndroid() && state === 'active') tellCode('appStateDidChange', news());
}

export const AppState = {
  getConstants: () => ({ initialAppState: playedLife.state }),
  getCurrentAppState: (tell: (now: object) => void) => void turn().then(() => tell(news())),
  addListener() {},
  removeListeners() {},
};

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
