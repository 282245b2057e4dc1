import { storeOf, type AppStore } from '@/core/store/globalStore';
import { foreground } from '@/device/system/foreground';
import { getStaticData } from '../start/startup';
import { restorable, startPersistence, type Persistence } from './persistence';
import { rootReducer } from './rootReducer';

/** Makes the store, and begins to load the stored state. The services are asked once the app is open. */
export function createAppStore(): { store: AppStore; persistence: Persistence } {
  const store = storeOf(restorable(rootReducer));
  const persistence = startPersistence(store);
  void Promise.all([persistence.restored, foreground.opened()]).then(() =>
    store.dispatch(getStaticData()),
  );
  return { store, persistence };
}
