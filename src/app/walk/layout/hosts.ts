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

/** What is handed to the phone's own components. Only the members that the walk reads are named. */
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

/** The outermost hosts of what is drawn. The renderer's own tree is read many times faster than its copies. */
export function hostsOf(root: ReactTestInstance): Host[] {
  const isHost = ({ type }: ReactTestInstance) => typeof type === 'string';
  const [first] = root.findAll(isHost, { deep: false });
  return Object(first)._fiber.stateNode.rootContainerInstance.children;
}

/** The host of the component that a ref holds. */
export function hostOf(component: object): Host | undefined {
  let fiber = Object(component)._reactInternals;
  while (fiber && typeof fiber.type !== 'string') fiber = fiber.child;
  return fiber?.stateNode;
}

/** The props of the library's component that drew this host, above the test preset's stand-in. */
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

/** How far a scroller has been moved. */
export const offsetOf = (scroller: Host): Point =>
  offsets.get(scroller) ?? { x: 0, y: 0, ...Object(scroller.props.contentOffset) };

export const keepOffset = (scroller: Host, offset: Point) => void offsets.set(scroller, offset);
