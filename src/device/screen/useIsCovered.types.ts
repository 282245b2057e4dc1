import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Returns a function that tells whether a modal layer is open above the view. */
export type IsCovered = (view: RefObject<View | null>) => () => boolean;
