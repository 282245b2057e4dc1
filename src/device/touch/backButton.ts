import { BackHandler } from 'react-native';

import type { Unsubscribe } from '../createListeners';

export const backButton = {
  /** Keeps the phone's back button from doing anything until the returned function is called. */
  hold(): Unsubscribe {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => true);
    return () => subscription.remove();
  },
};
