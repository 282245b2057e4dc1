import type { ViewProps, ViewStyle } from 'react-native';

/**
 * For a view that something covers: no finger or screen reader reaches it, and in a browser no key.
 */
export const outOfReach: ViewProps = { 'aria-hidden': true, pointerEvents: 'none' };

/** Hides a view, but keeps its place and its scroll position. */
export const unseen: ViewStyle = { opacity: 0 };

/**
 * The opacity of a view that is faded out but can still be used. At 0, iOS and screen readers would
 * ignore it.
 */
export const FADED_OUT: number = 0.015;
