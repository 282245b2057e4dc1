import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { Store } from 'redux';

import { globalStore, type AppStore } from './globalStore';

interface Props {
  store?: AppStore;
  children: ReactNode;
}

export function StoreProvider({ store = globalStore, children }: Props) {
  // By its type, `Provider` wants a whole Redux store, but it uses only what `AppStore` has.
  return <Provider store={store as AppStore & Store}>{children}</Provider>;
}
