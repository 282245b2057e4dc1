import { createListeners } from '../createListeners';
import { setSideways } from './column.web';
import type { Orientation } from './orientation.types';

const listeners = createListeners<Orientation>();

// A monitor is always wide, but the app on it is laid out as on an upright phone.
let current: Orientation = 'portrait';

const layOut = () => setSideways((orientation.locked ?? current) === 'landscape');

/**
 * Whether a film fills the screen. Safari on an iPhone tells it only by the film's own element.
 */
const isFilmOpen = () =>
  !!document.fullscreenElement ||
  [...document.querySelectorAll('video')].some((film) => Object(film).webkitDisplayingFullscreen);

function turn(to: Orientation) {
  current = to;
  layOut();
  // Whoever turns the phone for a film wants to go on watching it, so nobody hears of that turn.
  if (to !== 'landscape' || !isFilmOpen()) listeners.tell(to);
}

window.screen.orientation?.addEventListener('change', () =>
  turn(window.screen.orientation.type.startsWith('portrait') ? 'portrait' : 'landscape'),
);

export const orientation = {
  current: async () => current,
  /** Browsers lock the screen only in full screen, so this only changes the area of the app. */
  lock(to: 'portrait' | 'landscape') {
    orientation.locked = to;
    layOut();
  },
  unlock() {
    orientation.locked = null;
    layOut();
  },
  subscribe: listeners.add,

  /** The current lock. Browser tests read it too. */
  locked: null as 'portrait' | 'landscape' | null,
  /** Test handle: turns the phone. */
  set: turn,
};
