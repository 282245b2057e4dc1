import { applyMiddleware, legacy_createStore, type Middleware } from 'redux';

import type { AppStore } from '@/core/store/globalStore';
import { restorable, startPersistence, type Persistence } from './persistence';
import { rootReducer } from './rootReducer';
import { getStaticData } from '../start/startup';

const thunks: Middleware = (store) => (next) => (action) =>
  typeof action === 'function' ? action(store.dispatch, store.getState) : next(action);

/** Makes the one store and begins to restore what the last run has kept. */
export function createAppStore(): { store: AppStore; persistence: Persistence } {
  const enhanced = applyMiddleware(thunks);
  const store = legacy_createStore(restorable(rootReducer), enhanced) as unknown as AppStore;
  const persistence = startPersistence(store);
  void persistence.restored.then(() => store.dispatch(getStaticData()));
  return { store, persistence };
}
