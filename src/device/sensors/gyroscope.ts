/*
 * Asks first whether the sensor is there, and only then listens to it or reports it missing.
 */
import { Gyroscope as Sensor } from 'expo-sensors';

import { SAMPLING, type Gyroscope } from './gyroscope.types';

export const gyroscope: Gyroscope = {
  subscribe(onReading, onMissing) {
    let isWanted = true;
    let subscription: { remove(): void } | undefined;
    Sensor.isAvailableAsync()
      .then((isThere) => {
        // The caller may have left while the answer was on its way, when there was no subscription
        // to remove yet.
        if (!isWanted) return;
        if (!isThere) return onMissing();
        Sensor.setUpdateInterval(SAMPLING);
        subscription = Sensor.addListener(onReading);
      })
      .catch(() => isWanted && onMissing());
    return () => {
      isWanted = false;
      subscription?.remove();
    };
  },
};
