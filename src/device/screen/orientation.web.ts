import { createListeners } from '../createListeners';
import { setLying } from './column.web';
import type { Orientation } from './orientation.types';

const listeners = createListeners<Orientation>();

// A desk's screen lies down, yet the page on it stands like a phone: only a turn counts.
let current: Orientation = 'portrait';

const layOut = () => setLying((orientation.locked ?? current) === 'landscape');

function turn(to: Orientation) {
  current = to;
  layOut();
  listeners.tell(to);
}

window.screen.orientation?.addEventListener('change', () =>
  turn(window.screen.orientation.type.startsWith('portrait') ? 'portrait' : 'landscape'),
);

export const orientation = {
  current: async () => current,
  /** Browsers lock the screen for pages in full screen only, so a lock only decides the app's room. */
  lock(to: 'portrait' | 'landscape') {
    orientation.locked = to;
    layOut();
  },
  unlock() {
    orientation.locked = null;
    layOut();
  },
  subscribe: listeners.add,

  /** Test handle: the lock that stands. */
  locked: null as 'portrait' | 'landscape' | null,
  /** Test handle: turns the phone. */
  set: turn,
};
