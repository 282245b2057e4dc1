import type { NetworkState } from 'expo-network';

import { beneath, isAndroid, part, tell, turn } from './phone';

/** Stands in for the native code of `expo-network`. */

type Events = { onNetworkStateChanged(report: NetworkState): void };

const played = part('network', () => ({ state: { isConnected: true } as NetworkState }));

class Network extends globalThis.expo.NativeModule<Events> {
  /**
   * When the first listener is added, an iPhone begins to watch the network, and tells at once
   * whether there is a connection.
   */
  startObserving() {
    if (!isAndroid())
      beneath('setTimeout')(() => this.emit('onNetworkStateChanged', played.state), 10);
  }
  getNetworkStateAsync = async () => {
    await turn();
    return played.state;
  };
}

export const ExpoNetwork = new Network();

/**
 * Android also reports a signal that only gets weaker: to simulate that, pass the same value again.
 */
export function reportNetwork(isConnected: boolean): void {
  played.state = { isConnected };
  tell('ExpoNetwork', 'onNetworkStateChanged', played.state);
}
