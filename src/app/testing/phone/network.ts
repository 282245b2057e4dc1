import type { NetworkState } from 'expo-network';

import { beneath, isAndroid, part, tell, turn } from './phone';

/** The native half of `expo-network`. */

type Events = { onNetworkStateChanged(report: NetworkState): void };

const played = part('network', () => ({ state: { isConnected: true } as NetworkState }));

class Network extends globalThis.expo.NativeModule<Events> {
  /** An iPhone begins to watch with the first listener, and tells at once how things are. */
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

/** Reports the network. Android does so whenever the signal changes, even if it only gets weaker. */
export function reportNetwork(isConnected: boolean): void {
  played.state = { isConnected };
  tell('ExpoNetwork', 'onNetworkStateChanged', played.state);
}
