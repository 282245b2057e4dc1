import { createListeners } from '../createListeners';
import { SAMPLING, type Gyroscope, type Turning } from './gyroscope.types';

/**
 * A browser doesn't say that there is no sensor. If it has sent nothing for this many milliseconds,
 * the sensor counts as missing.
 */
const PATIENCE = 400;
const RADIANS = Math.PI / 180;

const listeners = createListeners<Turning>();
let lastTold = -Infinity;

function hear({ rotationRate, timeStamp }: DeviceMotionEvent) {
  const { alpha = null, beta = null } = rotationRate ?? {};
  if (alpha === null || beta === null || timeStamp - lastTold < SAMPLING) return;
  lastTold = timeStamp;
  listeners.tell({ x: alpha * RADIANS, y: beta * RADIANS });
}

export const gyroscope: Gyroscope & { deliver(turning: Turning): void; listeners: number } = {
  subscribe(onReading, onMissing) {
    const silence = setTimeout(onMissing, PATIENCE);
    const remove = listeners.add((turning) => {
      clearTimeout(silence);
      onReading(turning);
    });
    if (++gyroscope.listeners === 1) window.addEventListener('devicemotion', hear);
    return () => {
      clearTimeout(silence);
      remove();
      if (--gyroscope.listeners === 0) window.removeEventListener('devicemotion', hear);
    };
  },

  /** Test handle: turns the phone. */
  deliver: listeners.tell,
  /** How many listen to the sensor. */
  listeners: 0,
};
