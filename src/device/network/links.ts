import { Linking } from 'react-native';

import type { Unsubscribe } from '../createListeners';
import { facts } from '../system/facts';
import { wasRestarted } from '../system/restart';
import { canOpen } from './canOpen';
import { createTaken } from './taken';

/**
 * The links that the app has followed, so that it follows none twice. An iPhone reports an old link
 * again only when just the app's code restarts. So at any other start on an iPhone, the app forgets
 * these links: it must follow a link that somebody has tapped once more.
 */
const taken = createTaken('links.taken', async () => facts.os !== 'ios' || wasRestarted());

export const links = {
  /**
   * The link that has opened the app, or null if `taken` knows that link. Android reports the same
   * link again at later starts, and doesn't tell whether somebody has tapped it once more. So on
   * Android, no start follows a link that was followed before.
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

  /** Opens this app's page in the system's settings. */
  openSettings: (): Promise<void> => Linking.openSettings(),
};
