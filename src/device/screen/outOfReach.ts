import type { ViewProps, ViewStyle } from 'react-native';

/** For a view that something covers: no finger, key or screen reader reaches it. */
export const outOfReach: ViewProps = { 'aria-hidden': true, pointerEvents: 'none' };

/** Hides a view, but keeps its place and its scroll position. */
export const unseen: ViewStyle = { opacity: 0 };

/** For what is faded out but can still be used: at 0, iOS and screen readers ignore a view. */
export const FADED_OUT: number = 0.015;
