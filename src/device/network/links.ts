import { Linking } from 'react-native';

import { canOpen } from './canOpen';
import type { Unsubscribe } from '../createListeners';

export const links = {
  /** The link that started the app, if one did. */
  initial: (): Promise<string | null> => Linking.getInitialURL(),

  /** Links that arrive while the app runs. */
  subscribe(listener: (address: string) => void): Unsubscribe {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },

  /** Opens an address outside the app. Returns false if it is refused or no app can open it. */
  async open(address: string): Promise<boolean> {
    if (!canOpen(address)) return false;
    return Linking.openURL(address).then(
      () => true,
      () => false,
    );
  },

  /** This app's page in the system's settings. */
  openSettings: (): Promise<void> => Linking.openSettings(),
};
