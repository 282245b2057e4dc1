import { AppState, type AppStateStatus } from 'react-native';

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
};
