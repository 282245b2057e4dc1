import { createListeners } from '../createListeners';
import type { ForegroundState } from './foreground.types';

const listeners = createListeners<ForegroundState>();
const visibility = (): ForegroundState => (document.hidden ? 'background' : 'active');
let state = visibility();

function change(now: ForegroundState) {
  state = now;
  listeners.tell(now);
}

document.addEventListener('visibilitychange', () => change(visibility()));

export const foreground = {
  state: () => state,
  subscribe: listeners.add,
  /** The timers of a hidden page go on. */
  sleeps: false,
  /** A page runs only after somebody has opened it. */
  opened: async () => {},
  /** Test handle: hides the app or brings it back, without hiding the page. */
  set: change,
};
