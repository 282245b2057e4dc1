import { Dimensions } from 'react-native';

import { facts } from '../system/facts';
import type { Column, Size } from './column.types';

const isSideways = ({ width, height }: Size) => width > height;

/**
 * Corrects the size of the window by that of the outermost view. React Native may have it wrong:
 *
 * - An iPhone or iPad reports a new size only if its window was in front before the code started.
 *   Otherwise, the app may not hear that the device was turned.
 * - Android reports the whole window, even if the system's three buttons at its side take some of
 *   the width.
 */
export function noteSize(view: Size): void {
  const window = Dimensions.get('window');
  if (facts.os !== 'ios' && isSideways(view) !== isSideways(window)) return;
  const { width, height } = facts.os === 'ios' ? view : { ...window, width: view.width };
  if (Math.abs(window.width - width) < 1 && Math.abs(window.height - height) < 1) return;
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
