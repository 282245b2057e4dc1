import { ScrollView, Text, TextInput, View } from 'react-native';

import { isAndroid } from '../../testing/phone/phone';
import { hostOf, isScroller, keepOffset, offsetOf, type Host, type Point } from './hosts';
import type { Place } from './place';

const places = new WeakMap<Host, Place>();

type Tell = (...numbers: number[]) => void;

/** Calls back with where the view of a ref stands, as a phone does; never for one that isn't laid out. */
function tellingPlace(tell: (place: Place, ...order: never[]) => void) {
  return function measure(this: object, ...order: never[]) {
    const host = hostOf(this);
    const place = host && places.get(host);
    if (place) tell(place, ...order);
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

/** Calls a listener; one of Reanimated's is an object around it. */
function call(listener: unknown, ...order: unknown[]): void {
  const heard = typeof listener === 'function' ? listener : Object(listener).__getHandler?.();
  if (heard) Reflect.apply(heard, undefined, order);
}

interface Target extends Partial<Point> {
  animated?: boolean;
}

/** A list that is there already tells nothing. On Android, only a motion has an end. */
function scroll(component: object, to: Target): void {
  const host = hostOf(component);
  const place = host && places.get(host);
  const content = place?.children.at(-1);
  if (!host || !place || !content) return;
  const within = (value = 0, most: number) => Math.max(0, Math.min(value, most));
  const offset = {
    x: within(to.x, content.width - place.width),
    y: within(to.y, content.height - place.height),
  };
  const before = offsetOf(host);
  if (before.x === offset.x && before.y === offset.y) return;
  keepOffset(host, offset);
  const event = eventOf({
    contentOffset: offset,
    contentSize: { width: content.width, height: content.height },
    layoutMeasurement: { width: place.width, height: place.height },
    contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
    zoomScale: 1,
  });
  setTimeout(() => {
    call(host.props.onScroll, event);
    if (!isAndroid() || to.animated !== false) call(host.props.onMomentumScrollEnd, event);
  });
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

/** Lets the app's refs measure and scroll. */
export function answerRefs(): void {
  for (const { prototype } of [View, Text, TextInput, ScrollView]) {
    Object.assign(prototype, measures);
  }
  Object.assign(ScrollView.prototype, scrolling);
}

/** Gives what tells whether a view's numbers are others than when it was last asked. */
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

/** Tells each view where it stands now, by `onLayout`. Gives whether any had to hear of it. */
export function tellPlaces(all: Place[]): boolean {
  const news: (() => void)[] = [];
  function visit(place: Place) {
    const { host, left, top, width, height, children } = place;
    places.set(host, place);
    const { onLayout, onContentSizeChange } = host.props;
    const layout = { x: left, y: top, width, height };
    if (onLayout && isLaidOutAnew(host, left, top, width, height)) {
      news.push(() => call(onLayout, eventOf({ layout })));
    }
    const content = children.at(-1);
    if (isScroller(host) && content && hasNewContent(host, content.width, content.height)) {
      keepOffset(host, offsetOf(host));
      news.push(() => call(onContentSizeChange, content.width, content.height));
    }
    children.forEach(visit);
  }
  all.forEach(visit);
  news.forEach((tell) => tell());
  return news.length > 0;
}
