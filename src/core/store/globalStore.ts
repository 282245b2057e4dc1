import type { Dispatch } from './actions';
import type { RootState } from '@/app/store/rootReducer';

export interface AppStore {
  getState(): RootState;
  dispatch: Dispatch;
  subscribe(listener: () => void): () => void;
}

let store: AppStore;

export function createGlobalStore(made: AppStore): void {
  store = made;
}

/** The one store, for code outside the screens. The app makes it before anything else runs. */
export const globalStore: AppStore = {
  getState: () => store.getState(),
  dispatch: (action: any) => store.dispatch(action),
  subscribe: (listener) => store.subscribe(listener),
};
