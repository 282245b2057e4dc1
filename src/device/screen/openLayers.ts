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

const layers = new Set<Layer>();
const watchers = createListeners<void>();
let pressed: Press | undefined;

const topmost = () => [...layers].at(-1);

const isGone = ({ control, layer }: Press) =>
  !control.isConnected || (!!layer && !layers.has(layer));

/**
 * The control that opened a layer. If that control was in another layer, which is closed too, the
 * one that opened that layer.
 */
function openerOf({ opener }: Layer): HostInstance | null {
  let back = opener;
  while (back && isGone(back)) back = back.layer?.opener;
  return back && back.layer === topmost() ? back.control : null;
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
      screenReader.leadTo(() => openerOf(layer));
    };
  },
  isAnyOutside: (id: string) => [...layers].some(({ around }) => !around.includes(id)),
  subscribe: watchers.add,
};
