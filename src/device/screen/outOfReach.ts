import type { ViewProps, ViewStyle } from 'react-native';

/** For a view that something covers: neither a finger, a key nor a screen reader gets into it. */
export const outOfReach: ViewProps = { 'aria-hidden': true, pointerEvents: 'none' };

/** Keeps a view's place, and where it is scrolled to, without showing it. */
export const unseen: ViewStyle = { opacity: 0 };

/** The opacity of what is faded out but still acts: at 0 neither iOS nor a screen reader finds a view. */
export const FADED_OUT: number = 0.015;
