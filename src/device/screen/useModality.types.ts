import type { RefObject } from 'react';
import type { View } from 'react-native';

/**
 * While `isOpen`, keeps the keys to the view `layer`, and tells when the viewer asks to leave it:
 * by Escape, or by Android's back button.
 */
export type Modality = (layer: RefObject<View | null>, isOpen: boolean, leave: () => void) => void;
