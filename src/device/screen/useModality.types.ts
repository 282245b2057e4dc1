import type { RefObject } from 'react';
import type { View } from 'react-native';

/**
 * Makes the view `layer` modal while `isOpen`: screen readers, and in a browser also keys, reach
 * nothing behind it. Calls `leave` when the viewer presses Escape or goes back (`useWayBack`). If
 * the layer `ignoresBack`, going back does nothing.
 */
export type Modality = (
  layer: RefObject<View | null>,
  isOpen: boolean,
  leave: () => void,
  ignoresBack?: boolean,
) => void;

/** Whether a modal layer covers the view, so that a screen reader doesn't reach it. */
export type IsCovered = (view: RefObject<View | null>) => boolean;

/** Returns a function that tells the same. A new layer then redraws nothing. */
export type Covering = (view: RefObject<View | null>) => () => boolean;

/**
 * For what covers a part of the screen, such as a menu. While `isOpen`, calls `leave` when the viewer
 * presses Escape. If a modal layer is open above, Escape closes that first. Afterwards the focus goes
 * back to where it was. If one of several menus may be open, let `isOpen` tell which.
 */
export type Escape = (leave: () => void, isOpen?: unknown) => void;
