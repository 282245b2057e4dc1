import { createContext } from 'react';

import { createListeners } from '../createListeners';

/** Tells a view the ids of the `BehindLayers` around it. */
export const Surroundings = createContext<string[]>([]);

const layers = new Set<{ around: string[] }>();
const watchers = createListeners<void>();

/** The modal layers that are open on a phone, each with the ids of the `BehindLayers` around it. */
export const openLayers = {
  /** Returns a function that removes the layer. */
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
