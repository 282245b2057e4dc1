import { AppState, type AppStateStatus } from 'react-native';

import { createListeners } from '@/device/createListeners';

/**
 * Call it before the app listens. Returns a function that plays a change. Without a screen, Android
 * says "background" from the start.
 */
export function playAppState(first: AppStateStatus): (next: AppStateStatus) => void {
  const listeners = createListeners<AppStateStatus>();
  AppState.currentState = first;
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_name, listener) => ({
    remove: listeners.add(listener),
  }));
  return (next) => {
    AppState.currentState = next;
    listeners.tell(next);
  };
}
