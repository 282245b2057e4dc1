import { act, type ReactNode } from 'react';
import { AccessibilityInfo } from 'react-native';

import { playedReader, sendAccessibilityEvent } from './phone/screenReader';

/*
 * Draws views with React Native's own renderer, on a simulated phone. Other tests use a simpler
 * renderer, which knows no touches. Here a test can find out which view gets a touch, and whether a
 * finger can still scroll a list.
 */

jest.unmock('react-native/Libraries/Components/View/View');
jest.unmock('react-native/Libraries/Components/View/ViewNativeComponent');
jest.unmock('react-native/Libraries/Components/ScrollView/ScrollView');
jest.unmock('react-native/Libraries/Text/Text');
jest.unmock('react-native/Libraries/NativeComponent/NativeComponentRegistry');
jest.unmock('react-native/Libraries/ReactNative/RendererProxy');

interface Node {
  tag: number;
  type: string;
  props: Record<string, unknown>;
  /** React's own record of the node. */
  handle: object;
  children: Node[];
}

type Hear = (handle: object | null, event: string, data: object) => void;

let screen: Node[] = [];
let hear: Hear;
let responder: number | undefined;

const changed = (node: Node, children: Node[], props?: object): Node => ({
  ...node,
  children,
  props: { ...node.props, ...props },
});

const manager = {
  createNode: (tag: number, type: string, _surface: number, props: object, handle: object) =>
    changed({ tag, type, handle, props: {}, children: [] }, [], props),
  cloneNodeWithNewChildren: (node: Node) => changed(node, []),
  cloneNodeWithNewProps: (node: Node, props: object) => changed(node, node.children, props),
  cloneNodeWithNewChildrenAndProps: (node: Node, props: object) => changed(node, [], props),
  createChildSet: () => [],
  appendChild: (parent: Node, child: Node) => void parent.children.push(child),
  appendChildToSet: (set: Node[], child: Node) => void set.push(child),
  completeRoot: (_surface: number, set: Node[]) => void (screen = set),
  registerEventHandler: (handler: Hear) => void (hear = handler),
  setIsJSResponder(node: Node, isResponder: boolean) {
    if (isResponder) responder = node.tag;
    else if (responder === node.tag) responder = undefined;
  },
  measure: (node: Node, tell: (...numbers: number[]) => void) => {
    const [x, y, width, height] = areaOf(node);
    tell(0, 0, width, height, x, y);
  },
  dispatchCommand() {},
  sendAccessibilityEvent: ({ handle }: Node, event: string) =>
    sendAccessibilityEvent(handle, event),
  unstable_DefaultEventPriority: 32,
  unstable_DiscreteEventPriority: 2,
  unstable_ContinuousEventPriority: 8,
  unstable_IdleEventPriority: 268435456,
  // React asks how urgent the current event is. 2 is for touches.
  unstable_getCurrentEventPriority: () => 2,
};

Object.assign(globalThis, { nativeFabricUIManager: manager });

/**
 * The way to a node: all nodes that contain it, the outermost first, and then the node itself.
 * Empty if the node has left the screen.
 */
function wayTo(isWanted: (node: Node) => boolean, nodes = screen): Node[] {
  for (const node of nodes) {
    if (isWanted(node)) return [node];
    const inner = wayTo(isWanted, node.children);
    if (inner.length) return [node, ...inner];
  }
  return [];
}
const wayToTag = (tag: number) => wayTo((node) => node.tag === tag);

/** Where a node stands, by the `left`, `top`, `width` and `height` of the styles. */
function areaOf({ tag }: Node): [x: number, y: number, width: number, height: number] {
  const way = wayToTag(tag);
  if (way.some(({ props }) => props.display === 'none')) return [0, 0, 0, 0];
  const sum = (side: string) => way.reduce((all, { props }) => all + Number(props[side] ?? 0), 0);
  const { width = 0, height = 0 } = way.at(-1)?.props ?? {};
  return [sum('left'), sum('top'), Number(width), Number(height)];
}

jest.doMock('react-native/src/private/webapis/dom/nodes/specs/NativeDOM', () => ({
  __esModule: true,
  default: {
    linkRootNode: () => ({}),
    isConnected: ({ tag }: Node) => wayToTag(tag).length > 0,
    getParentNode: ({ tag }: Node) => wayToTag(tag).at(-2)?.handle ?? null,
    getBoundingClientRect: areaOf,
    measure: manager.measure,
  },
}));

const SURFACE = 1;

/** Draws something on the phone, in place of what was there. */
export async function drawOnPhone(content: ReactNode): Promise<void> {
  const { default: renderer } = jest.requireActual<{
    default: { render(...order: unknown[]): void; sendAccessibilityEvent: () => void };
  }>('react-native/Libraries/Renderer/shims/ReactFabric');
  jest
    .mocked(AccessibilityInfo.sendAccessibilityEvent)
    .mockImplementation(renderer.sendAccessibilityEvent);
  await act(async () => renderer.render(content, SURFACE, null, true));
}

const wayToTest = (id: string) => wayTo(({ props }) => props.testID === id);

export const isThere = (id: string): boolean => wayToTest(id).length > 0;

function wayToId(id: string): Node[] {
  const way = wayToTest(id);
  if (!way.length) throw new Error(`There is no "${id}" on the phone.`);
  return way;
}

/** Whether a finger that moves over a scroller moves its content. */
export const canScroll = (id: string): boolean =>
  // If a view around the scroller has claimed the touch (`responder`), the phone doesn't scroll.
  wayToId(id)
    .slice(0, -1)
    .every(({ tag }) => tag !== responder);

/** Puts a finger on the middle of a view. */
export async function touch(id: string) {
  const node = wayToId(id).at(-1)!;
  const [x, y, width, height] = areaOf(node);
  const finger = {
    identifier: 0,
    target: node.tag,
    pageX: x + width / 2,
    pageY: y + height / 2,
    timestamp: performance.now(),
  };
  const tell = (event: string, touches: object[]) =>
    act(async () => {
      // If the view has left the screen, its event reaches no view at all, not even its parents.
      const handle = wayToTag(node.tag).length ? node.handle : null;
      hear(handle, event, { ...finger, touches, changedTouches: [finger] });
    });
  await tell('topTouchStart', [finger]);
  return {
    lift: () => tell('topTouchEnd', []),
    /** The finger begins to move, and the system takes the touch to scroll. */
    swipes: () => tell('topTouchCancel', []),
  };
}

export async function tap(id: string): Promise<void> {
  const { lift } = await touch(id);
  await lift();
}

/** Whether the app has led the screen reader to a view. */
export const isRead = (id: string): boolean => playedReader.at === wayToId(id).at(-1)!.handle;

/** Presses a view as Android's screen reader does, or chooses an action of that view. */
export async function click(id: string, event = 'topClick'): Promise<void> {
  const { tag, handle } = wayToId(id).at(-1)!;
  await act(async () => hear(handle, event, { target: tag }));
}

/**
 * Taps on a switch. The phone itself moves it: Android after the end of the touch, an iPhone
 * perhaps before (`isEarly`). Apple's code isn't public, so test both.
 */
export async function flip(id: string, isEarly = false): Promise<void> {
  const { tag, handle, props } = wayToId(id).at(-1)!;
  const move = () =>
    act(async () => hear(handle, 'topChange', { target: tag, value: !props.value }));
  const { lift } = await touch(id);
  if (isEarly) await move();
  await lift();
  if (!isEarly) await move();
}
