import type { NetworkState } from 'expo-network';
import { Platform } from 'react-native';

import { createListeners } from '@/device/createListeners';

const listeners = createListeners<NetworkState>();
const REPORTS_AFTER = 10;
let state: NetworkState = { isConnected: true };

/** What both systems' halves of `expo-network` do. */
export const playedNetwork = {
  getNetworkStateAsync: async () => state,
  addNetworkStateListener(listener: (report: NetworkState) => void) {
    const remove = listeners.add(listener);
    // An iPhone begins to watch with the first listener, and tells at once how things are.
    if (Platform.OS === 'ios' && listeners.count() === 1)
      setTimeout(() => listeners.tell(state), REPORTS_AFTER);
    return { remove };
  },
};

/** Reports the network. Android does so whenever the signal changes, even if it only gets weaker. */
export function reportNetwork(isConnected: boolean): void {
  state = { isConnected };
  listeners.tell(state);
}
