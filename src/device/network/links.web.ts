import { canOpen } from './canOpen';
import { createListeners } from '../createListeners';
import { keepRecent } from '../keepRecent';

const listeners = createListeners<string>();
const opened: string[] = [];
let opener: string | null = null;

export const links = {
  opener: async (): Promise<string | null> => opener,
  take(address: string): void {
    if (address === opener) opener = null;
  },
  subscribe: listeners.add,

  async open(address: string): Promise<boolean> {
    if (!canOpen(address)) return false;
    keepRecent(opened, address);
    if (/^https?:/i.test(address)) window.open(address, '_blank', 'noopener');
    else window.location.assign(address);
    return true;
  },

  /** A browser has no settings page for an app, so this only notes the call, for tests. */
  openSettings: async () => keepRecent(opened, 'app-settings://Kvintora/notifications/'),

  /** Test handle: the addresses that were opened. */
  opened,
  /**
   * Test handle: sets the link that has opened the app. The app hears of it when it comes to the
   * front.
   */
  setOpener: (address: string) => void (opener = address),
  /** Test handle: a link from outside arrives. */
  deliver: listeners.tell,
};
