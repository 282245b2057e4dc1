import { iconCodes } from '@/assets/iconCodes';
import { android } from '@/core/platform';
import { isScroller, type Host } from './hosts';
import type { Area, Place } from './place';
import { indentOf } from './texts';

/** Something to read, to look at or to press, and what is around it. */
export interface Thing {
  place: Place;
  /**
   * The part of the screen in which the thing can be seen: the whole screen or, inside a list that
   * scrolls up and down, the area of that list.
   */
  window: Area;
  /** How far up and down the viewer can still scroll the thing. */
  up: number;
  down: number;
  /** The innermost view that scrolls the thing up and down. */
  scroller?: Place;
  /** Whether the app hides the thing, or a view around it, from screen readers. */
  isHidden: boolean;
  /** If the thing is inside a view that a screen reader reads as a whole (`isWhole`): that view. */
  whole?: Place;
  /**
   * The area that lies within all views around the thing. Outside of this area, Android passes on
   * no touch to a list, a switch or a text field.
   */
  held: Area;
  /** If the thing is inside views that take touches (`takesTouches`): the innermost of them. */
  taker?: Place;
}

/**
 * These components also understand a browser's props, such as `aria-label` instead of
 * `accessibilityLabel`. Others may ignore them.
 */
const TRANSLATES = /^(View|Text|TextInput)$/;

/** What a view tells screen readers about itself. */
export function stateOf({ type, props }: Host) {
  const { disabled, expanded } = Object(props.accessibilityState);
  const { role, 'aria-label': label, 'aria-live': live } = TRANSLATES.test(type) ? props : {};
  const { text: value } = Object(props.accessibilityValue);
  return {
    role: String(role ?? props.accessibilityRole ?? ''),
    /** Android takes a value without a label for the label. */
    label: String(label ?? props.accessibilityLabel ?? ((android && value) || '')),
    /** What a screen reader says after the label. */
    addition: [value, props.accessibilityHint].join(' '),
    /** Whether a screen reader reads the view as a whole, with all that is in it. */
    isWhole: props.accessible === true,
    hasActions: !!props.accessibilityActions,
    /** Whether Android's screen reader reads out each change inside the view. */
    isLive: (live ?? props.accessibilityLiveRegion ?? 'off') !== 'off',
    isHidden: !!(props['aria-hidden'] ?? props.accessibilityElementsHidden),
    isDisabled: !!(props['aria-disabled'] ?? disabled),
    isExpanded: !!(props['aria-expanded'] ?? expanded),
  };
}

/**
 * Whether a view is a button, a link or a switch. An area that only reacts to taps beside the
 * controls, for example to close the keyboard, isn't `accessible`, and doesn't count.
 */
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

/**
 * Whether a view takes all touches, except those for which something inside it asks. A list never
 * asks, because the phone itself scrolls it. So a list inside such a view gets no touches, and
 * can't scroll.
 */
const takesTouches = ({ props: { onStartShouldSetResponder: ask } }: Host): boolean =>
  typeof ask === 'function' && !!ask({});

const EVERYWHERE = { x: -1e6, y: -1e6, width: 2e6, height: 2e6 };

/**
 * All views that can be seen within `clip`, or can be scrolled into sight. Each comes before those
 * inside it.
 */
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

/** The area that the letters of a text cover. */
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

/** A video counts as a picture. */
export const isPicture = ({ host }: Place) =>
  /^(ExpoImage|RNSVGSvgView)|VideoView$/.test(host.type);

const iconNames = new Map<number | undefined, string>(
  Object.entries(iconCodes).map(([name, code]) => [code, name]),
);

export const wordsOf = ({ text, children }: Place): string =>
  text
    ? text.lines.map(({ pieces }) => pieces.map(({ words }) => words).join('')).join(' ')
    : children.map(wordsOf).join(' ');

/**
 * What a screen reader says of a view and all that is in it. Icons are signs of a font, and are
 * left out.
 */
export function spokenOf(place: Place): string {
  const { label, isHidden } = stateOf(place.host);
  if (isHidden) return '';
  if (label) return label;
  const own = place.text ? wordsOf(place).replace(/[\ue000-\uf8ff]/g, '') : '';
  return [own, ...place.children.map(spokenOf)].join(' ').trim();
}

/** What the message of a failed test calls a view: its label, its words, or its kind. */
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
