import { canOpen } from './canOpen';
import { createListeners } from '../createListeners';
import { keepRecent } from '../keepRecent';

const listeners = createListeners<string>();
const opened: string[] = [];

export const links = {
  initial: async (): Promise<string | null> => null,
  subscribe: listeners.add,

  async open(address: string): Promise<boolean> {
    if (!canOpen(address)) return false;
    keepRecent(opened, address);
    if (/^https?:/i.test(address)) window.open(address, '_blank', 'noopener');
    else window.location.assign(address);
    return true;
  },

  /** A browser has no such page, so only the call is recorded. */
  openSettings: async () => keepRecent(opened, 'app-settings://Kvintora/notifications/'),

  /** Test handle: the addresses that were opened. */
  opened,
  /** Test handle: a link from outside arrives. */
  deliver: listeners.tell,
};
