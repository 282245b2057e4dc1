import { useContext, useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

import { openLayers, Surroundings } from './openLayers';
import type { Modality, WayOut } from './useModality.types';

/** The system asks the latest listener first, so the back button belongs to the newest layer. */
function useBackButton(isOpen: boolean, leave: () => void): void {
  const onBack = useEffectEvent(() => {
    leave();
    return true;
  });
  useEffect(() => {
    if (!isOpen) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => onBack());
    return () => subscription.remove();
  }, [isOpen]);
}

export const useWayOut: WayOut = (leave) => useBackButton(true, leave);

export const useModality: Modality = (_layer, isOpen, leave, ignoresBack) => {
  useBackButton(isOpen, ignoresBack ? () => undefined : leave);
  const around = useContext(Surroundings);
  useEffect(() => (isOpen ? openLayers.add(around) : undefined), [isOpen, around]);
};

/** For a view that stays usable over a modal layer, if it is drawn after it. */
export const aboveLayers = {};
