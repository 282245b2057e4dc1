import { RefreshControl } from 'react-native';

import type { Pull } from './usePull.types';

export const usePull: Pull = (_list, refresh, bounces = true) => ({
  scroller: {
    refreshControl: refresh && (
      <RefreshControl refreshing={refresh.isRunning} onRefresh={refresh.start} />
    ),
    bounces,
    overScrollMode: bounces ? 'auto' : 'never',
    // Otherwise the first tap on a row would only close the keyboard.
    keyboardShouldPersistTaps: 'handled',
  },
});
