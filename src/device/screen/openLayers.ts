import { createContext } from 'react';

import { createListeners } from '../createListeners';

/** The `BehindLayers` views that stand around this place, by their ids. */
export const Surroundings = createContext<string[]>([]);

const layers = new Set<{ around: string[] }>();
const watchers = createListeners<void>();

/** The modal layers that are open on a phone, each known by what stands around it. */
export const openLayers = {
  /** Gives what takes it away again. */
  add(around: string[]): () => void {
    const layer = { around };
    layers.add(layer);
    watchers.tell();
    return () => {
      layers.delete(layer);
      watchers.tell();
    };
  },
  isAnyOutside: (id: string) => [...layers].some(({ around }) => !around.includes(id)),
  subscribe: watchers.add,
};
