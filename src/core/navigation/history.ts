import {
  createPath,
  NavigationType,
  parsePath,
  type Location,
  type Navigator,
  type To,
} from 'react-router';

import { createListeners } from '@/device/createListeners';

export interface History extends Navigator {
  /** The current location, and all that Back and Forward can still reach, oldest first. */
  readonly entries: readonly Location[];
  readonly index: number;
  readonly location: Location;
  readonly action: NavigationType;
  /** Forgets every location, and begins again at "/". */
  startAnew(): void;
  listen(listener: () => void): () => void;
}

/**
 * Remembers the places where the viewer has been, so that Back can lead to them (`wayBack`). The
 * address in a browser doesn't help with that: it is the same for all pages of the app.
 */
export function createHistory(): History {
  let count = 0;
  let index = 0;
  let action: NavigationType = NavigationType.Pop;
  const listeners = createListeners<void>();

  const locationOf = (to: To, state: unknown = null): Location => ({
    pathname: '/',
    search: '',
    hash: '',
    ...(typeof to === 'string' ? parsePath(to) : to),
    state,
    key: String(count++),
  });
  const entries: Location[] = [locationOf('/')];

  function moved(by: NavigationType) {
    action = by;
    listeners.tell();
  }

  return {
    entries,
    get index() {
      return index;
    },
    get location() {
      return entries[index];
    },
    get action() {
      return action;
    },
    createHref: (to) => (typeof to === 'string' ? to : createPath(to)),
    push(to, state) {
      const next = locationOf(to, state);
      // A link to the page that is open adds no page to go back to. Browsers do the same.
      if (createPath(next) === createPath(entries[index])) {
        entries[index] = next;
      } else {
        index += 1;
        entries.splice(index, entries.length, next);
      }
      moved(NavigationType.Push);
    },
    replace(to, state) {
      entries[index] = locationOf(to, state);
      moved(NavigationType.Replace);
    },
    go(delta) {
      index = Math.min(Math.max(index + delta, 0), entries.length - 1);
      moved(NavigationType.Pop);
    },
    startAnew() {
      index = 0;
      entries.splice(0, entries.length, locationOf('/'));
      moved(NavigationType.Push);
    },
    listen: listeners.add,
  };
}
