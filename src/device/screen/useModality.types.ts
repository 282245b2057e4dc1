import type { RefObject } from 'react';
import type { View } from 'react-native';

/**
 * While `isOpen`, the keyboard reaches only the view `layer`. Calls `leave` when the viewer presses
 * Escape or goes back (`useWayBack`). If the layer `ignoresBack`, going back does nothing.
 */
export type Modality = (
  layer: RefObject<View | null>,
  isOpen: boolean,
  leave: () => void,
  ignoresBack?: boolean,
) => void;

/**
 * For a view over its screen that leaves the bar usable: calls `leave` when the viewer presses
 * Escape. If a modal layer is open above the view, Escape closes that first.
 */
export type Escape = (leave: () => void) => void;
