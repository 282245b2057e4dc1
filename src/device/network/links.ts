import { Linking } from 'react-native';

import type { Unsubscribe } from '../createListeners';
import { facts } from '../system/facts';
import { wasRestarted } from '../system/restart';
import { canOpen } from './canOpen';
import { createTaken } from './taken';

/**
 * An iPhone reports a link again only when the app's code restarts. At any other start, somebody
 * has followed the link once more, so the earlier time doesn't matter.
 */
const taken = createTaken('links.taken', async () => facts.os !== 'ios' || wasRestarted());

export const links = {
  /**
   * The link that has opened the app, until it is taken. Android reports it again at later starts,
   * and doesn't tell whether somebody has followed it once more. So the same link opens the app
   * only once. `subscribe` reports every link that is followed while the app runs.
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
