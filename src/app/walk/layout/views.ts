import { ScrollView, Text, TextInput, View } from 'react-native';

import { isAndroid } from '../../testing/phone/phone';
import { hostOf, isScroller, keepOffset, offsetOf, type Host, type Point } from './hosts';
import type { Place } from './place';

const places = new WeakMap<Host, Place>();
/** Hidden views, with all that is in them. `places` still has where they stood before. */
const hidden = new WeakSet<Host>();

type Tell = (...numbers: number[]) => void;

const NOWHERE = { left: 0, top: 0, width: 0, height: 0, x: 0, y: 0 };

/**
 * Makes a method such as `measure`, which tells where a view stands. Before the view is laid out,
 * the method tells nothing.
 */
function tellingPlace(tell: (place: typeof NOWHERE, ...order: never[]) => void) {
  return function measure(this: object, ...order: never[]) {
    const host = hostOf(this);
    const place = host && places.get(host);
    if (place) tell(hidden.has(host) ? NOWHERE : place, ...order);
  };
}

const measures = {
  measure: tellingPlace(({ left, top, width, height, x, y }, tell: Tell) =>
    tell(left, top, width, height, x, y),
  ),
  measureInWindow: tellingPlace(({ x, y, width, height }, tell: Tell) => tell(x, y, width, height)),
  measureLayout: tellingPlace(({ x, y, width, height }, other: object, tell: Tell) => {
    const from = places.get(hostOf(other)!);
    if (from) tell(x - from.x, y - from.y, width, height);
  }),
};

const eventOf = (nativeEvent: object) => ({ nativeEvent, persist() {} });

/** Calls a listener. Reanimated's listeners are objects that hold the function. */
function call(listener: unknown, ...order: unknown[]): void {
  const heard = typeof listener === 'function' ? listener : Object(listener).__getHandler?.();
  if (heard) Reflect.apply(heard, undefined, order);
}

function tellOffset(host: Host, offset: Point, ...listeners: string[]): void {
  const place = places.get(host);
  const content = place?.children.at(-1);
  if (!place || !content) return;
  const event = eventOf({
    contentOffset: offset,
    contentSize: { width: content.width, height: content.height },
    layoutMeasurement: { width: place.width, height: place.height },
    contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
    zoomScale: 1,
  });
  listeners.forEach((name) => call(host.props[name], event));
}

/** How long an animated scroll takes, in milliseconds. */
const GLIDE = 250;

const glides = new WeakMap<Host, { middle: Point; timer: ReturnType<typeof setTimeout> }>();

/** Android reports a stop as the end of the motion. */
function stop(host: Host): void {
  const glide = glides.get(host);
  if (!glide) return;
  clearTimeout(glide.timer);
  glides.delete(host);
  if (isAndroid()) tellOffset(host, glide.middle, 'onMomentumScrollEnd');
}

interface Target extends Partial<Point> {
  animated?: boolean;
}

/** Scrolls a list as a phone does. On an iPhone, the app can also scroll it past its end. */
function scroll(component: object, { x, y, animated = true }: Target): void {
  const host = hostOf(component);
  const place = host && places.get(host);
  const content = place?.children.at(-1);
  if (!host || !place || !content) return;
  const within = (value = 0, most: number) =>
    isAndroid() || value === Infinity ? Math.max(0, Math.min(value, most)) : value;
  const offset = {
    x: within(x, content.width - place.width),
    y: within(y, content.height - place.height),
  };
  const before = offsetOf(host);
  if (before.x === offset.x && before.y === offset.y) return;
  stop(host);
  keepOffset(host, offset);
  const ends = animated || !isAndroid() ? ['onMomentumScrollEnd'] : [];
  const arrive = () => {
    glides.delete(host);
    tellOffset(host, offset, 'onScroll', ...ends);
  };
  const timer = setTimeout(arrive, animated ? GLIDE : 0);
  const middle = { x: (before.x + offset.x) / 2, y: (before.y + offset.y) / 2 };
  if (animated) glides.set(host, { middle, timer });
}

/** A finger begins to drag a list, perhaps one that still moves. */
export function holdList(component: object): void {
  const host = hostOf(component);
  if (!host) return;
  tellOffset(host, offsetOf(host), 'onScrollBeginDrag');
  stop(host);
}

function itself(this: object) {
  return this;
}

const scrolling = {
  scrollTo(this: object, to: Target = {}) {
    scroll(this, to);
  },
  scrollToEnd(this: object) {
    scroll(this, hostOf(this)?.props.horizontal ? { x: Infinity } : { y: Infinity });
  },
  getScrollableNode: itself,
  getNativeScrollRef: itself,
  getScrollResponder: itself,
};

/** Lets the app's refs measure views and scroll lists, as on a phone. */
export function answerRefs(): void {
  for (const { prototype } of [View, Text, TextInput, ScrollView]) {
    Object.assign(prototype, measures);
  }
  Object.assign(ScrollView.prototype, scrolling);
}

/**
 * Returns a function that tells whether a view's numbers, such as its place and size, have changed
 * since the last call for this view.
 */
function createNews() {
  const told = new WeakMap<Host, string>();
  return function isNew(host: Host, ...numbers: number[]): boolean {
    const news = numbers.join();
    if (told.get(host) === news) return false;
    told.set(host, news);
    return true;
  };
}
const isLaidOutAnew = createNews();
const hasNewContent = createNews();

/** Tells each view where it stands, if that has changed. Returns whether any view was told. */
export function tellPlaces(all: Place[]): boolean {
  const news: (() => void)[] = [];
  function hide({ host, children }: Place) {
    hidden.add(host);
    children.forEach(hide);
  }
  function visit(place: Place) {
    const { host, style, left, top, width, height, children } = place;
    const { onLayout, onContentSizeChange } = host.props;
    const layout = { x: left, y: top, width, height };
    if (onLayout && isLaidOutAnew(host, left, top, width, height)) {
      news.push(() => call(onLayout, eventOf({ layout })));
    }
    // A hidden view hears `onLayout`, but the views inside it don't.
    if (style.display === 'none') return hide(place);
    hidden.delete(host);
    places.set(host, place);
    const content = children.at(-1);
    if (isScroller(host) && content && hasNewContent(host, content.width, content.height)) {
      const offset = offsetOf(host);
      keepOffset(host, offset);
      // A list may open at a later position (`contentOffset`). Only Android reports that as a
      // scroll.
      if (isAndroid() && (offset.x || offset.y))
        news.push(() => tellOffset(host, offset, 'onScroll'));
      news.push(() => call(onContentSizeChange, content.width, content.height));
    }
    children.forEach(visit);
  }
  all.forEach(visit);
  news.forEach((tell) => tell());
  return news.length > 0;
}
