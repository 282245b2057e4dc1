import { createListeners } from '../createListeners';
import { plug } from './plug.web';

const listeners = createListeners<boolean>();
let connected = navigator.onLine;

function report(now: boolean) {
  connected = now;
  listeners.tell(now);
}

window.addEventListener('online', () => report(true));
window.addEventListener('offline', () => report(false));

export const network = {
  connected: async () => connected,
  subscribe: listeners.add,
  /**
   * Test handle: acts as if the browser had reported that the connection is back, or gone. Requests
   * still get through.
   */
  report,
  /** Test handle: takes the connection away, or gives it back. */
  set(isThere: boolean) {
    if (isThere) plug.putBack();
    else plug.pull();
    report(isThere);
  },
};
