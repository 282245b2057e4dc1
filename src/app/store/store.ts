import { storeOf, type AppStore } from '@/core/store/globalStore';
import { foreground } from '@/device/system/foreground';
import { getStaticData } from '../start/startup';
import { restorable, startPersistence, type Persistence } from './persistence';
import { rootReducer } from './rootReducer';

/**
 * The first calls wait until the stored state is loaded, and until the viewer has opened the app: a
 * push message may have started it without a screen.
 */
export function createAppStore(): { store: AppStore; persistence: Persistence } {
  const store = storeOf(restorable(rootReducer));
  const persistence = startPersistence(store);
  void Promise.all([persistence.restored, foreground.opened()]).then(() =>
    store.dispatch(getStaticData()),
  );
  return { store, persistence };
}
