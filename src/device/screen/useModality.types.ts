import type { RefObject } from 'react';
import type { View } from 'react-native';

/**
 * While `isOpen`, keeps the keys to the view `layer`, and tells when the viewer asks to leave it: by
 * Escape, or by going back (`useWayBack`) unless the layer `ignoresBack`.
 */
export type Modality = (
  layer: RefObject<View | null>,
  isOpen: boolean,
  leave: () => void,
  ignoresBack?: boolean,
) => void;

/**
 * Calls `leave` for Escape, for a view over its screen that leaves the bar usable. A modal layer above
 * it is closed first.
 */
export type Escape = (leave: () => void) => void;
