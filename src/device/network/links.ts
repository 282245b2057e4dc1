import { Linking } from 'react-native';

import type { Unsubscribe } from '../createListeners';
import { facts } from '../system/facts';
import { wasRestarted } from '../system/restart';
import { canOpen } from './canOpen';
import { createTaken } from './taken';

/** An iPhone repeats a link only when the app's code restarts. At any other start somebody follows it. */
const taken = createTaken('links.taken', async () => facts.os !== 'ios' || wasRestarted());

export const links = {
  /**
   * The link that has opened the app, until it is taken. An Android names it again at later starts.
   * Nothing tells whether somebody has followed it a second time, so it opens the app only once. While
   * the app runs, each one counts: `subscribe` hears it.
   */
  async opener(): Promise<string | null> {
    const address = await Linking.getInitialURL();
    return address && !(await taken.has(address)) ? address : null;
  },

  take: (address: string): void => void taken.take(address),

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
