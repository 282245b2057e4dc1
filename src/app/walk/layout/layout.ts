/*
 * Turns native components into places, meaning positions and sizes, by way of the Yoga engine.
 * `createLayout` loads Yoga and returns a function whose every call runs three steps: `build`
 * makes a tree of boxes with a Yoga node in each, Yoga calculates that tree, and `read` turns the
 * boxes into places on the screen. Texts join in through a measure function that Yoga calls while
 * it calculates, and `read` breaks them into lines again for their final width. The nodes are
 * freed at the end of the call, so places keep numbers and no node.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Direction, Edge, Errata, loadYoga, MeasureMode, type Node } from 'yoga-layout/load';

import {
  childHosts,
  isScroller,
  offsetOf,
  styleOf,
  type Host,
  type Point,
  type Style,
} from './hosts';
import type { Place, SetText } from './place';
import { runOfInput, runsOf, setText } from './texts';
import { dress } from './yogaStyle';

interface Setting {
  os: 'android' | 'ios';
  scale: number;
}

/** The padding that Android gives a field at each edge where the app sets none. */
function fieldRoom(own: Style): Style {
  // A name that is present counts as set, even with the value 0: `{ paddingVertical: 0 }` keeps
  // top and bottom free of this padding, while left and right still get 4.
  const hasNone = (axis: string, edge: string) =>
    ['padding', `padding${axis}`, `padding${edge}`].every((name) => !(name in own));
  return {
    ...(hasNone('Vertical', 'Top') && { paddingTop: 10 }),
    ...(hasNone('Vertical', 'Bottom') && { paddingBottom: 11 }),
    ...(hasNone('Horizontal', 'Left') && { paddingLeft: 4 }),
    ...(hasNone('Horizontal', 'Right') && { paddingRight: 4 }),
  };
}

/** The style that a native component has even without a `style` of its own. */
function givenStyle(host: Host, parent: Host | undefined, os: Setting['os']): Style {
  const direction = (scroller: Host) => (scroller.props.horizontal ? 'row' : 'column');
  if (isScroller(host)) {
    return { flexGrow: 1, flexShrink: 1, overflow: 'scroll', flexDirection: direction(host) };
  }
  // What the app gives as `contentContainerStyle` belongs to the View right inside the scroller. A
  // `flexDirection` in it wins over the scroller's direction, because it is spread last.
  if (parent && isScroller(parent) && host.type === 'View') {
    const given = parent.props.contentContainerStyle as StyleProp<ViewStyle>;
    return { flexDirection: direction(parent), ...StyleSheet.flatten(given) };
  }
  switch (host.type) {
    case 'TextInput':
      return os === 'android' ? fieldRoom(styleOf(host)) : {};
    case 'ActivityIndicator':
      return host.props.size === 'large' ? { width: 36, height: 36 } : { width: 20, height: 20 };
    case 'RCTSwitch':
      return { width: 51, height: 31 };
    case 'AndroidSwitch':
      return { width: 48, height: 27 };
    case 'RCTRefreshControl':
      return { position: 'absolute' };
    default:
      return {};
  }
}

/** How far a transform moves a view. Turning and scaling don't count: the view's middle stays. */
function moveOf({ transform }: Style): Point {
  // Several steps add up, and a distance that is no number, such as '50%', is passed over.
  const move = { x: 0, y: 0 };
  for (const step of Array.isArray(transform) ? transform : []) {
    const { translateX, translateY } = Object(step);
    if (typeof translateX === 'number') move.x += translateX;
    if (typeof translateY === 'number') move.y += translateY;
  }
  return move;
}

const isSvg = (host: Host) => host.type.startsWith('RNSVGSvgView');

interface Box {
  host: Host;
  style: Style;
  node: Node;
  /** Only for a text: breaks it into lines that fit into a width of `room`. */
  set?: (room: number) => SetText;
  children: Box[];
}

/**
 * Returns a function that lays components out as a phone does: with Yoga, React Native's layout
 * engine, and with texts in the app's fonts.
 */
export async function createLayout(setting: Setting) {
  const yoga = await loadYoga();
  const { os, scale } = setting;
  const config = yoga.Config.create();
  config.setErrata(Errata.All);
  config.setPointScaleFactor(scale);

  function textOf(host: Host): Box['set'] {
    const { multiline, numberOfLines } = host.props;
    const isField = host.type === 'TextInput';
    const runs = isField ? [runOfInput(host)] : runsOf(host, placeAlone);
    // For a missing `numberOfLines`, `Number` gives NaN, and like 0 that turns into no limit.
    const most = isField && !multiline ? 1 : Number(numberOfLines) || Infinity;
    return runs.length ? (room) => setText(runs, setting, room, most) : undefined;
  }

  function measured(set: NonNullable<Box['set']>) {
    // Rounds up to whole pixels, so that a text isn't a fraction too wide for its own box. The
    // 0.001 absorbs errors of floating-point numbers: at scale 2, 50.2 becomes 50.5, but
    // 50.0000001 becomes 50.
    const up = (value: number) => Math.ceil(value * scale - 0.001) / scale;
    return (width: number, widthMode: MeasureMode, height: number, heightMode: MeasureMode) => {
      const most = widthMode === MeasureMode.Undefined ? Infinity : width;
      const text = set(most);
      // A text that wraps is as wide as its room on Android, and as its longest line on iOS.
      const wide = os === 'android' && text.lines.length > 1 ? set(Infinity).width : text.width;
      // With a room of 100 and words that need 240 in one line, Android gets 100; on iOS at scale
      // 3, a longest line of 92.3 gives 92.33.
      return {
        width: widthMode === MeasureMode.Exactly ? width : Math.min(most, up(wide)),
        height:
          heightMode === MeasureMode.Exactly
            ? height
            : Math.min(heightMode === MeasureMode.AtMost ? height : Infinity, up(text.height)),
      };
    };
  }

  function build(host: Host, parent?: Host): Box {
    const node = yoga.Node.create(config);
    const style = { ...givenStyle(host, parent, os), ...styleOf(host) };
    dress(yoga, node, style);
    // `textOf` deals with what stands inside, and Yoga allows no children in a node with a measure
    // function, so the tree ends here.
    if (host.type === 'Text' || host.type === 'TextInput') {
      const set = textOf(host);
      if (set) node.setMeasureFunc(measured(set));
      return { host, style, node, set, children: [] };
    }
    const children = isSvg(host) ? [] : childHosts(host).map((child) => build(child, host));
    children.forEach((child, index) => node.insertChild(child.node, index));
    return { host, style, node, children };
  }

  function read({ host, style, node, set, children }: Box, origin: Point): Place {
    const { left, top, width, height } = node.getComputedLayout();
    const move = moveOf(style);
    // Only `x` and `y` take in the move; `left` and `top` stay as Yoga gave them. The children
    // start from this corner, so they move along.
    const corner = { x: origin.x + left + move.x, y: origin.y + top + move.y };
    const sides = (of: (edge: Edge) => number) => ({
      top: of(Edge.Top),
      right: of(Edge.Right),
      bottom: of(Edge.Bottom),
      left: of(Edge.Left),
    });
    const border = sides((edge) => node.getComputedBorder(edge));
    const place: Place = { host, style, left, top, width, height, ...corner, border, children: [] };
    if (set) {
      const kept = sides((edge) => node.getComputedBorder(edge) + node.getComputedPadding(edge));
      const room = {
        x: kept.left,
        y: kept.top,
        width: width - kept.left - kept.right,
        height: height - kept.top - kept.bottom,
      };
      place.text = { ...set(room.width), room };
    }
    const offset = isScroller(host) ? offsetOf(host) : { x: 0, y: 0 };
    // A list scrolled down by 300 shows its rows 300 higher.
    const inner = { x: corner.x - offset.x, y: corner.y - offset.y };
    place.children = children.map((child) => read(child, inner));
    return place;
  }

  function placeAll(hosts: Host[], size?: { width: number; height: number }): Place[] {
    const root = yoga.Node.create(config);
    const boxes = hosts.map((host) => build(host));
    boxes.forEach((box, index) => root.insertChild(box.node, index));
    root.calculateLayout(size?.width, size?.height, Direction.LTR);
    const places = boxes.map((box) => read(box, { x: 0, y: 0 }));
    // Yoga's nodes lie outside the reach of JavaScript's garbage collector, so they are freed by
    // hand, and only after `read` has taken its numbers from them.
    root.freeRecursive();
    return places;
  }

  /** A view within a text is laid out by itself, and then stands there like a letter. */
  const placeAlone = (host: Host) => placeAll([host])[0];

  return placeAll;
}
