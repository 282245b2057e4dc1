import { Dimensions } from 'react-native';

import { facts } from '../system/facts';
import type { Column, Size } from './column.types';

/**
 * Call it with the size of the outermost view. An iPhone or iPad reports a new size only if its window
 * was in front before the code started, so one that turns later may go unnoticed.
 */
export function noteSize({ width, height }: Size): void {
  const window = Dimensions.get('window');
  if (facts.os !== 'ios' || (window.width === width && window.height === height)) return;
  Dimensions.set({ screen: Dimensions.get('screen'), window: { ...window, width, height } });
}

export const column: Column = {
  size: () => Dimensions.get('window'),
  corner: () => ({ x: 0, y: 0 }),
  subscribe(listener) {
    const subscription = Dimensions.addEventListener('change', listener);
    return () => subscription.remove();
  },
};
