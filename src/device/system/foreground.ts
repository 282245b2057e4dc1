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
   * Whether timers stop while the app is in the background, as on Android. Calls that a timer
   * starts must then wait until the viewer is back (see `isAsleep`). Otherwise a push message,
   * which wakes the app on all phones at once, would let all overdue timers run, and their calls
   * would flood the services.
   */
  get sleeps() {
    return Platform.OS === 'android';
  },

  /**
   * Resolves as soon as the app isn't in the background. Android also starts the app there for a
   * push message, before anybody has opened it.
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
