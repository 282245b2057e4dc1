/*
 * Blocks covered views with `inert`, and hides others without moving their neighbours.
 */
import type { ViewProps, ViewStyle } from 'react-native';

export const outOfReach = { inert: true, 'aria-hidden': true } as ViewProps;

export const unseen = { opacity: 0, visibility: 'hidden' } as ViewStyle;

export const FADED_OUT: number = 0;
