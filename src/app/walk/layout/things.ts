import { iconCodes } from '@/assets/iconCodes';
import { isScroller, type Host } from './hosts';
import type { Area, Place } from './place';
import { indentOf } from './texts';

/** Something to read, to look at or to press, and what is around it. */
export interface Thing {
  place: Place;
  /** The part of the screen in which it can be seen: all of it, or the view that scrolls it. */
  window: Area;
  /** How far up and down scrolling can still move it. */
  up: number;
  down: number;
  /** The innermost view that scrolls it up and down. */
  scroller?: Place;
  /** Hidden from a screen reader, because something lies over it or says the same. */
  isHidden: boolean;
  /** The view around it that a screen reader reads as one thing. */
  whole?: Place;
  /** The area that all views around it share. Outside of it, Android passes on no touch. */
  held: Area;
  /** The innermost view around it that takes a touch which nothing inside it wants. */
  taker?: Place;
}

/** These components know a browser's props, such as `role`. All others know only the phone's. */
const TRANSLATES = /^(View|Text|TextInput)$/;

/** What a screen reader hears of a view. */
export function stateOf({ type, props }: Host) {
  const { disabled, expanded } = Object(props.accessibilityState);
  const { role, 'aria-label': label, 'aria-live': live } = TRANSLATES.test(type) ? props : {};
  return {
    role: String(role ?? props.accessibilityRole ?? ''),
    label: String(label ?? props.accessibilityLabel ?? ''),
    /** It is read as one thing, with all that it holds. */
    isWhole: props.accessible === true,
    hasActions: !!props.accessibilityActions,
    /** Android's screen reader says what changes in it. */
    isLive: (live ?? props.accessibilityLiveRegion ?? 'off') !== 'off',
    isHidden: !!(props['aria-hidden'] ?? props.accessibilityElementsHidden),
    isDisabled: !!(props['aria-disabled'] ?? disabled),
    isExpanded: !!(props['aria-expanded'] ?? expanded),
  };
}

/** Whether a finger can press it. A mere area, such as one that puts the keyboard away, is no button. */
export const isButton = ({ type, props }: Host): boolean =>
  props.accessible !== false &&
  (type === 'Text' ? !!props.onPress : !!props.onClick || type.endsWith('Switch'));

const isEmpty = ({ style }: Place) =>
  style.display === 'none' ||
  style.opacity === 0 ||
  (Array.isArray(style.transform) && style.transform.some((step) => Object(step).scale === 0));

export const clips = ({ host, style }: Place) => style.overflow === 'hidden' || isScroller(host);

export function shared(one: Area, other: Area): Area {
  const x = Math.max(one.x, other.x);
  const y = Math.max(one.y, other.y);
  return {
    x,
    y,
    width: Math.min(one.x + one.width, other.x + other.width) - x,
    height: Math.min(one.y + one.height, other.y + other.height) - y,
  };
}

export const middleOf = ({ x, y, width, height }: Area) => ({
  x: x + width / 2,
  y: y + height / 2,
});

export const holds = ({ x, y, width, height }: Area, point: { x: number; y: number }) =>
  point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;

/** Whether it takes each touch that nothing inside it wants. Then no list in it can scroll. */
const takesTouches = ({ props: { onStartShouldSetResponder: ask } }: Host): boolean =>
  typeof ask === 'function' && !!ask({});

const EVERYWHERE = { x: -1e6, y: -1e6, width: 2e6, height: 2e6 };

/** All that can be seen within `clip`, each view before those inside it. */
export function thingsOf(
  places: Place[],
  around: Omit<Thing, 'place'>,
  clip: Area = EVERYWHERE,
): Thing[] {
  return places.flatMap((place) => {
    if (isEmpty(place)) return [];
    const isHidden = around.isHidden || stateOf(place.host).isHidden;
    const { isWhole } = stateOf(place.host);
    const whole = around.whole ?? (isWhole ? place : undefined);
    const taker = takesTouches(place.host) ? place : around.taker;
    const within = { ...around, isHidden, whole, taker, held: shared(around.held, place) };
    const thing = { ...around, place, isHidden };
    const own = holds(clip, middleOf(place)) ? [thing] : [];
    const inside = clips(place) ? shared(clip, place) : clip;
    const content = place.children.at(-1);
    const up = content ? Math.max(0, content.y + content.height - place.y - place.height) : 0;
    const down = content ? Math.max(0, place.y - content.y) : 0;
    const isFixed = !isScroller(place.host) || place.host.props.scrollEnabled === false;
    if (isFixed || (!up && !down)) {
      return [...own, ...thingsOf(place.children, within, inside)];
    }
    const window = shared(around.window, inside);
    const scrolled = { window, up: around.up + up, down: around.down + down, scroller: place };
    return [...own, ...thingsOf(place.children, { ...within, ...scrolled })];
  });
}

/** How high a capital letter stands, in ems. */
const CAPITAL = 0.72;

/** What a text covers with its letters. */
export function inkOf({ x, y, style, text }: Place): Area {
  const { room, lines = [], width = 0 } = text ?? {};
  const [first] = lines;
  if (!room || !first?.pieces.length) return { x, y, width: 0, height: 0 };
  const top = first.baseline - CAPITAL * first.pieces[0].look.fontSize;
  const left = Math.min(...lines.map((line) => indentOf(line, room.width, style.textAlign)));
  return {
    x: x + room.x + left,
    y: y + room.y + top,
    width,
    height: lines.at(-1)!.baseline - top,
  };
}

/** Whether it is a picture or a video. */
export const isPicture = ({ host }: Place) =>
  /^(ExpoImage|RNSVGSvgView)|VideoView$/.test(host.type);

const iconNames = new Map<number | undefined, string>(
  Object.entries(iconCodes).map(([name, code]) => [code, name]),
);

export const wordsOf = ({ text, children }: Place): string =>
  text
    ? text.lines.map(({ pieces }) => pieces.map(({ words }) => words).join('')).join(' ')
    : children.map(wordsOf).join(' ');

/** What a screen reader says of it, without the pictures of the icon font. */
export function spokenOf(place: Place): string {
  const { label, isHidden } = stateOf(place.host);
  if (isHidden) return '';
  if (label) return label;
  const own = place.text ? wordsOf(place).replace(/[\ue000-\uf8ff]/g, '') : '';
  return [own, ...place.children.map(spokenOf)].join(' ').trim();
}

/** What a message calls it: its label, its words, or its kind. */
export function nameOf(place: Place): string {
  const { 'aria-label': label, accessibilityLabel, testID } = place.host.props;
  const words = String(label ?? accessibilityLabel ?? wordsOf(place))
    .replace(/[\ue000-\uf8ff]/g, (sign) => `icon ${iconNames.get(sign.codePointAt(0))}`)
    .replace(/\s+/g, ' ')
    .trim();
  if (words) return `"${words.length > 40 ? `${words.slice(0, 39)}…` : words}"`;
  const kind = isPicture(place) ? 'picture' : place.host.type;
  return testID ? `the ${kind} "${testID}"` : `a ${kind}`;
}
