import { Dimensions } from 'react-native';

import type { Column } from './column.types';

export const column: Column = {
  size: () => Dimensions.get('window'),
  corner: () => ({ x: 0, y: 0 }),
  subscribe(listener) {
    const subscription = Dimensions.addEventListener('change', listener);
    return () => subscription.remove();
  },
};
