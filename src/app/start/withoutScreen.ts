import { createGlobalStore } from '@/core/store/globalStore';
import { listenForPush } from '../pushMessages';
import { createAppStore } from '../store/store';
import { wireLayers } from '../wiring';

/**
 * What also runs when a push message has started the app on Android, without a screen. So nothing
 * here may import `core/deviceMetrics`, which reads the size of the screen.
 */
export const { store, persistence } = createAppStore();
createGlobalStore(store);
wireLayers(persistence);
listenForPush(persistence.restored);
