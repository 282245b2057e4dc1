import type { ViewProps } from 'react-native';

import type { Unsubscribe } from '../createListeners';

export interface Fingers {
  areDown: () => boolean;
  subscribe: (listener: () => void) => Unsubscribe;
  /** Props for the outermost view of the app, which sees every touch. */
  watcher: ViewProps;
}
