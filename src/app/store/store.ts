import { storeOf, type AppStore } from '@/core/store/globalStore';
import { getStaticData } from '../start/startup';
import { restorable, startPersistence, type Persistence } from './persistence';
import { rootReducer } from './rootReducer';

/** Makes the store, and begins to load the stored state. */
export function createAppStore(): { store: AppStore; persistence: Persistence } {
  const store = storeOf(restorable(rootReducer));
  const persistence = startPersistence(store);
  void persistence.restored.then(() => store.dispatch(getStaticData()));
  return { store, persistence };
}
