import { AppState, Platform, type AppStateStatus } from 'react-native';

import type { Unsubscribe } from '../createListeners';
import type { ForegroundState } from './foreground.types';

const toState = (status: AppStateStatus): ForegroundState =>
  status === 'active' || status === 'background' ? status : 'inactive';

/** Whether the app is in front. */
export const foreground = {
  state: (): ForegroundState => toState(AppState.currentState),

  subscribe(listener: (state: ForegroundState) => void): Unsubscribe {
    const subscription = AppState.addEventListener('change', (status) => listener(toState(status)));
    return () => subscription.remove();
  },

  /**
   * Whether timers stop while the app is in the background. On Android they do, but each push
   * message wakes the app for a moment, on all phones at once. Then all timers run that were due
   * meanwhile.
   */
  get sleeps() {
    return Platform.OS === 'android';
  },

  /**
   * Resolves as soon as the app is in front. Until then it may be that no viewer has opened it:
   * Android also runs the code of a closed app for each push message.
   */
  async opened(): Promise<void> {
    const isOpen = (state: ForegroundState) => state !== 'background';
    if (isOpen(foreground.state())) return;
    await new Promise<void>((resolve) => {
      const stop = foreground.subscribe((state) => {
        if (!isOpen(state)) return;
        stop();
        resolve();
      });
    });
  },
};
