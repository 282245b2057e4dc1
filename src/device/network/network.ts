import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';

import type { Unsubscribe } from '../createListeners';

// If the phone doesn't know, assume a connection: the next request will show whether there is one.
const isConnected = (state: NetworkState) => state.isConnected !== false;

export const network = {
  async connected(): Promise<boolean> {
    return isConnected(await getNetworkStateAsync());
  },

  /** Calls `listener` at each report of the system, even if nothing has changed. */
  subscribe(listener: (connected: boolean) => void): Unsubscribe {
    const subscription = addNetworkStateListener((state) => listener(isConnected(state)));
    return () => subscription.remove();
  },
};
