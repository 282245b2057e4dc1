import { applyMiddleware, legacy_createStore, type Middleware } from 'redux';

import type { Action, Dispatch } from './actions';
import type { Reducer } from './reducerOf';
import type { RootState } from './RootState';

export interface AppStore {
  getState(): RootState;
  dispatch: Dispatch;
  subscribe(listener: () => void): () => void;
}

const thunks: Middleware<Dispatch> = (api) => (next) => (action) =>
  typeof action === 'function' ? action(api.dispatch, api.getState) : next(action);

/** A store that accepts thunks too. */
export const storeOf = (reducer: Reducer<RootState>, state?: RootState): AppStore =>
  legacy_createStore(reducer, state, applyMiddleware(thunks));

let store: AppStore;

export function createGlobalStore(made: AppStore): void {
  store = made;
}

/** The one store, for code outside the screens. The app makes it before anything else runs. */
export const globalStore: AppStore = {
  getState: () => store.getState(),
  // An arrow function can't have both signatures of `Dispatch`. This one takes thunks too.
  dispatch: ((action: Action) => store.dispatch(action)) as Dispatch,
  subscribe: (listener) => store.subscribe(listener),
};
