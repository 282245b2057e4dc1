import { createContext } from 'react';
import type { GestureResponderEvent, HostInstance } from 'react-native';

import { createListeners } from '../createListeners';
import { screenReader } from './screenReader';

/** Tells a view the ids of the `BehindLayers` around it. */
export const Surroundings = createContext<string[]>([]);

interface Press {
  control: HostInstance;
  /** The layer that was on top. */
  layer?: Layer;
}

interface Layer {
  around: string[];
  /** The last press before the layer opened. */
  opener?: Press;
}

/**
 * When a layer closes, the system moves the screen reader to any control that is left. Lead it on
 * only after that.
 */
const AFTER_SYSTEM = 300;

const layers = new Set<Layer>();
const watchers = createListeners<void>();
let pressed: Press | undefined;

const topmost = () => [...layers].at(-1);

const isGone = ({ control, layer }: Press) =>
  !control.isConnected || (!!layer && !layers.has(layer));

/**
 * Leads the screen reader back to the control that opened a layer. If that control was in another
 * layer, which is closed too, leads to the one that opened that layer.
 */
function leadBack({ opener }: Layer): void {
  let back = opener;
  while (back && isGone(back)) back = back.layer?.opener;
  if (back && back.layer === topmost()) screenReader.leadTo(back.control);
}

/** The modal layers that are open on a phone, each with the ids of the `BehindLayers` around it. */
export const openLayers = {
  /** Call it before a press does its work. Tests may press without an event. */
  notePress({ currentTarget }: Partial<GestureResponderEvent> = {}) {
    if (currentTarget) pressed = { control: currentTarget, layer: topmost() };
  },
  /** Returns a function that removes the layer. */
  add(around: string[]): () => void {
    const layer: Layer = { around, opener: pressed };
    layers.add(layer);
    watchers.tell();
    return () => {
      layers.delete(layer);
      watchers.tell();
      setTimeout(() => leadBack(layer), AFTER_SYSTEM);
    };
  },
  isAnyOutside: (id: string) => [...layers].some(({ around }) => !around.includes(id)),
  subscribe: watchers.add,
};
