import type { AppStateStatus } from 'react-native';

import { changeLife } from './phone/life';

/**
 * Call it before the app listens. Returns a function that plays a change. Without a screen, Android
 * says "background" from the start.
 */
export function playAppState(first: AppStateStatus): (next: AppStateStatus) => void {
  changeLife(first);
  return changeLife;
}
