import type { ReactNode } from 'react';
import {
  StyleSheet,
  type ImageStyle,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import type { ReactTestInstance } from '../backend';

export type Style = ViewStyle & TextStyle & Omit<ImageStyle, 'overflow'>;

/** The props of a native component. Only those for which the tests need a type are named. */
interface HostProps extends Record<string, unknown> {
  style?: StyleProp<Style>;
  /** In tests, this has the style that Reanimated changes without React. */
  jestAnimatedStyle?: { value: Style };
  children?: ReactNode;
}

/** A native component, as React's test renderer keeps it. A child may also be a bare text. */
export interface Host {
  tag: 'INSTANCE';
  type: string;
  props: HostProps;
  children: (Host | { tag: 'TEXT'; text: string })[];
  isHidden: boolean;
  internalInstanceHandle: { return: { return: { stateNode: { props: Record<string, unknown> } } } };
}

/**
 * The outermost hosts of what is drawn. They come from the renderer's internal tree, because
 * reading them through `ReactTestInstance` is many times slower.
 */
export function hostsOf(root: ReactTestInstance): Host[] {
  const isHost = ({ type }: ReactTestInstance) => typeof type === 'string';
  const [first] = root.findAll(isHost, { deep: false });
  return Object(first)._fiber.stateNode.rootContainerInstance.children;
}

/** The outermost native component that a component has drawn. `component` is what a ref holds. */
export function hostOf(component: object): Host | undefined {
  let fiber = Object(component)._reactInternals;
  while (fiber && typeof fiber.type !== 'string') fiber = fiber.child;
  return fiber?.stateNode;
}

/**
 * The props that the app gave to a shape of `react-native-svg`, such as `Path`. `host` is what that
 * shape has drawn. In React's tree, the shape is two levels above it, because Jest's preset puts a
 * stand-in between them.
 */
export const givenTo = (host: Host): Record<string, unknown> =>
  host.internalInstanceHandle.return.return.stateNode.props;

export const childHosts = (host: Host): Host[] =>
  host.children.filter((child): child is Host => child.tag === 'INSTANCE' && !child.isHidden);

/** The style that a view has now. An animation that hasn't begun counts as if it had ended. */
export function styleOf({ props }: Host): Style {
  const style = StyleSheet.flatten(props.style) ?? {};
  if (!props.jestAnimatedStyle) return style;
  const animated: Record<string, unknown> = { ...style, ...props.jestAnimatedStyle.value };
  for (const name in animated) {
    const { onFrame, toValue, current } = Object(animated[name]);
    if (onFrame) animated[name] = toValue ?? current;
  }
  return animated;
}

export const isScroller = ({ type }: Host) => type === 'RCTScrollView';

export interface Point {
  x: number;
  y: number;
}

const offsets = new WeakMap<Host, Point>();

export const offsetOf = (scroller: Host): Point =>
  offsets.get(scroller) ?? { x: 0, y: 0, ...Object(scroller.props.contentOffset) };

export const keepOffset = (scroller: Host, offset: Point) => void offsets.set(scroller, offset);
