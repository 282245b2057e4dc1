import { device } from '@/device';
import { getHistory } from './globalHistory';
import { globalStore } from './globalStore';

/** Lets a test, or a person at the browser's console, read the state and play the outside world. */
export function publishApp(): void {
  const app = {
    store: globalStore,
    navigate: (path: string) => getHistory().navigate?.(path),
    openLink: device.links.deliver,
    device,
  };
  Object.assign(window, { app });
}
