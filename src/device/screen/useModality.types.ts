import type { RefObject } from 'react';
import type { View } from 'react-native';

/**
 * While `isOpen`, keeps the keys to the view `layer`, and tells when the viewer asks to leave it:
 * by Escape, or by Android's back button.
 */
export type Modality = (layer: RefObject<View | null>, isOpen: boolean, leave: () => void) => void;

/**
 * Tells the same to a view that lies over its screen and leaves the bar within reach. A modal layer
 * above it is left first.
 */
export type WayOut = (leave: () => void) => void;
