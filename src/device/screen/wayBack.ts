import { useContext, useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

import { openLayers, Surroundings } from './openLayers';
import type { UseWayBack, WayBack } from './wayBack.types';

/** Listens to Android's Back. The system asks the latest listener first, until one returns true. */
const listen = (onBack: () => boolean) => BackHandler.addEventListener('hardwareBackPress', onBack);

export const wayBack: WayBack = {
  leadThrough(history) {
    listen(() => {
      if (!history.index) return false;
      history.go(-1);
      return true;
    });
  },
};

export const useWayBack: UseWayBack = (isActive, leave) => {
  const around = useContext(Surroundings);
  const onBack = useEffectEvent(() => {
    // This page may have loaded below a layer that was open already. Then the system asks the page
    // first, so return false: Back must close the layer.
    if (around.some(openLayers.isAnyOutside)) return false;
    leave();
    return true;
  });
  useEffect(() => {
    if (!isActive) return;
    const subscription = listen(() => onBack());
    return () => subscription.remove();
  }, [isActive]);
};
