import { createListeners } from '../createListeners';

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
  /** Test handle: plays a report of the system. Requests still get through. */
  set: report,
};
