import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';

import type { Unsubscribe } from '../createListeners';

// A phone that can't tell counts as connected: the next request finds out.
const isConnected = (state: NetworkState) => state.isConnected !== false;

export const network = {
  async connected(): Promise<boolean> {
    return isConnected(await getNetworkStateAsync());
  },

  /** Tells each report of the system; a report needn't be a change. */
  subscribe(listener: (connected: boolean) => void): Unsubscribe {
    const subscription = addNetworkStateListener((state) => listener(isConnected(state)));
    return () => subscription.remove();
  },
};
