import { useContext, useEffect, useSyncExternalStore } from 'react';

import { openLayers, Surroundings } from './openLayers';
import type { Covering, Escape, IsCovered, Modality } from './useModality.types';
import { useWayBack } from './wayBack';

/** A phone has no Escape key. */
export const useEscape: Escape = () => {};

export const useModality: Modality = (_layer, isOpen, leave, ignoresBack) => {
  useWayBack(isOpen, ignoresBack ? () => undefined : leave);
  const around = useContext(Surroundings);
  useEffect(() => (isOpen ? openLayers.add(around) : undefined), [isOpen, around]);
};

/**
 * For a view over its screen, but not over the navigation bar, such as an enlarged card. When it
 * closes, a phone's screen reader returns to the control that opened it.
 */
export const useWayToOpener = () => {
  const around = useContext(Surroundings);
  useEffect(() => openLayers.add(around), [around]);
};

export const useCovering: Covering = () => {
  const around = useContext(Surroundings);
  return () => around.some(openLayers.isAnyOutside);
};

export const useIsCovered: IsCovered = (view) =>
  useSyncExternalStore(openLayers.subscribe, useCovering(view));

/**
 * Props for a view that stays usable over a modal layer. A phone needs none: it is enough to draw
 * the view after the layer.
 */
export const aboveLayers = {};
