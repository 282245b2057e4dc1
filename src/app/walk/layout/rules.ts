import { android, ios } from '@/core/platform';
import { isScroller, type Point } from './hosts';
import { holdsChildren } from './holdsChildren';
import type { Area, Place } from './place';
import {
  clips,
  holds,
  inkOf,
  isButton,
  isPicture,
  middleOf,
  nameOf,
  shared,
  spokenOf,
  stateOf,
  thingsOf,
  wordsOf,
  type Thing,
} from './things';

export interface Screen {
  width: number;
  height: number;
  /** The height of the system's bar at the lower edge. */
  bottom: number;
  /** The camera's cutout, in the middle of the upper edge. */
  notch?: { top: number; width: number; height: number };
}

/** Says what is wrong with a thing, if anything is. */
type Rule = (thing: Thing, screen: Screen, places: Place[]) => string | false;

const isPressable = ({ place, isHidden }: Thing): boolean =>
  isButton(place.host) && !stateOf(place.host).isDisabled && !isHidden;

/**
 * The view that gets a touch at this point: the frontmost one, even where it sticks out of its
 * parent.
 */
function touched(places: Place[], point: Point): Place | undefined {
  const above = places
    .map((place, index) => ({ place, index, layer: Number(place.style.zIndex ?? 0) }))
    .sort((one, other) => other.layer - one.layer || other.index - one.index);
  for (const { place } of above) {
    const takes = place.style.pointerEvents ?? place.host.props.pointerEvents ?? 'auto';
    const isThere = holds(place, point);
    if (takes === 'none' || place.style.display === 'none' || (clips(place) && !isThere)) continue;
    const inner = takes === 'box-only' ? undefined : touched(place.children, point);
    if (inner) return inner;
    if (isThere && takes !== 'box-none') return place;
  }
}

const isWithin = (place: Place, holder: Place): boolean =>
  place === holder || holder.children.some((child) => isWithin(place, child));

/** The largest view that contains `one`, but not `other`. */
function partAround(places: Place[], one: Place, other: Place): Place | undefined {
  const part = places.find((place) => isWithin(one, place));
  return part && isWithin(other, part) ? partAround(part.children, one, other) : part;
}

/** Whether a view covers others only for a while: an open menu, or a banner that disappears. */
function isPassing({ host, children }: Place): boolean {
  const { role, isExpanded } = stateOf(host);
  return isExpanded || role === 'alert' || children.some(isPassing);
}

const STEP = 10;

/** The heights on the screen to which scrolling can bring a point of a thing. */
function reachOf({ window, up, down }: Thing, { x, y }: Point): number[] {
  if (!holds(window, { x, y: window.y })) return [];
  const from = Math.max(window.y, y - up);
  const to = Math.min(window.y + window.height - 1, y + down);
  return Array.from(
    { length: Math.max(0, Math.floor((to - from) / STEP) + 1) },
    (_, step) => to - step * STEP,
  );
}

const isCovered: Rule = (thing, _screen, places) => {
  if (!isPressable(thing)) return false;
  const { place, window, scroller } = thing;
  const middle = middleOf(place);
  const above = holds(window, middle) ? touched(places, middle) : undefined;
  if (above && isWithin(above, place)) return false;
  let cover = above;
  if (scroller && !(above && isWithin(above, scroller))) {
    // A bar over the list is no fault if scrolling can bring the thing out from under it.
    const covers = reachOf(thing, middle).map((y) => touched(places, { x: middle.x, y }));
    if (covers.some((one) => one && isWithin(one, scroller))) return false;
    cover ??= covers[0];
  }
  const part = cover && partAround(places, cover, place);
  return !!cover && !!part && !isPassing(part) && `is covered by ${nameOf(cover)}`;
};

const hasText = ({ text, children }: Place): boolean => !!text || children.some(hasText);

/** What must be visible: the letters of a text, or the whole of a control without a text. */
function essenceOf(thing: Thing): Area | undefined {
  const { place } = thing;
  if (place.text) return inkOf(place);
  return isPressable(thing) && !hasText(place) ? place : undefined;
}

/** An area of a thing, moved down by `shift`. Undefined if it can't be seen there. */
function seenAt({ window }: Thing, area: Area | undefined, shift: number): Area | undefined {
  const there = area && { ...area, y: area.y + shift };
  return there && there.width > 0 && holds(window, middleOf(there)) ? there : undefined;
}

const between = (least: number, value: number, most: number) =>
  Math.max(least, Math.min(value, most));

const isUnderBar: Rule = (thing, { height, bottom }) => {
  const area = isPressable(thing) ? thing.place : essenceOf(thing);
  if (!area) return false;
  const end = height - bottom;
  const low = area.y + area.height;
  // It is no fault if the thing can be scrolled up from under the bar.
  const shift = -between(0, low - end, thing.up);
  const seen = seenAt(thing, area, shift);
  // A control that reaches down to the edge of the screen is no fault if its middle is above the
  // bar, because that is where a finger presses it.
  const isFilling = area === thing.place && Math.abs(low + shift - height) < 1;
  const lowest = seen && (isFilling ? middleOf(seen).y : seen.y + seen.height);
  return !!lowest && lowest > end + 1 && "lies under the system's lower bar";
};

const isBehindNotch: Rule = (thing, { width, notch }) => {
  const area = essenceOf(thing);
  if (!area || !notch) return false;
  const hole = { ...notch, x: (width - notch.width) / 2, y: notch.top };
  const seen = seenAt(thing, area, between(0, hole.y + hole.height - area.y, thing.down));
  // Check the whole line, because the same heading may be longer in another language.
  const line = seen && { ...seen, x: thing.place.x, width: thing.place.width };
  const common = line && shared(line, hole);
  return !!common && common.width > 1 && common.height > 1 && 'lies behind the notch';
};

const size = ({ width, height }: { width: number; height: number }) =>
  `${Math.round(width)} by ${Math.round(height)}`;

const isIcon = ({ text }: Place) => text?.lines[0]?.pieces[0]?.look.fontFamily === 'icomoon';

function isTooLarge({ text }: Place): string | false {
  if (!text) return false;
  const { room, width, height } = text;
  const fits = width <= room.width + 2 && height <= room.height + 2;
  return !fits && `is ${size(text)} in a box of ${size(room)}`;
}

/** Whether a thing can be seen, now or after scrolling. */
const canBeSeen = ({ place, window, scroller }: Thing) =>
  !!scroller || holds(window, middleOf(place));

const isCut: Rule = (thing) => {
  const { place } = thing;
  if (!place.text || isIcon(place) || !canBeSeen(thing)) return false;
  return place.text.isBroken ? 'is broken within a word' : isTooLarge(place);
};

const isSenseless: Rule = ({ place }) =>
  !!place.text &&
  /\b(null|undefined|NaN|Invalid DateTime)\b|\[object /.test(wordsOf(place)) &&
  'shows a missing value';

const isSqueezed: Rule = (thing) => {
  const { place } = thing;
  if (!canBeSeen(thing)) return false;
  if (isIcon(place)) return isTooLarge(place);
  if (!isPicture(place)) return false;
  const { width = 1, height = 1 } = place.style;
  const isSmaller = (is: number, meant: unknown) => typeof meant === 'number' && is < meant - 1;
  if (!isSmaller(place.width, width) && !isSmaller(place.height, height)) return false;
  return `is squeezed to ${size(place)}`;
};

/** The roles that tell a screen reader what can be pressed. */
const ROLES = ios
  ? /^(button|link|switch|checkbox|radio)$/
  : /^(button|link|tab|switch|checkbox|radio|menuitem)$/;

/** With a screen reader, one must hear what a button is before one presses it. */
const isNameless: Rule = ({ place, isHidden }) => {
  if (isHidden || !isButton(place.host)) return false;
  const { role, hasActions } = stateOf(place.host);
  // A control that takes only a long press has no role. Instead, it tells screen readers the name
  // of that action.
  if (!ROLES.test(role) && !hasActions) return 'has no role for a screen reader';
  return !spokenOf(place) && 'has no name for a screen reader';
};

/** The words of a text. One that is cut off ends with "…". */
const wordsIn = (text: string): string[] => text.toLowerCase().match(/[\p{L}\p{N}]+…?/gu) ?? [];

/**
 * A screen reader says a view's label in place of all that is in the view. Of a field or a wheel, it
 * also says the value.
 */
const isConcealed: Rule = ({ place, isHidden }) => {
  const { role, label, addition, isWhole } = stateOf(place.host);
  const hasValue = place.host.type === 'TextInput' || role === 'adjustable';
  if (isHidden || hasValue || !label || !(place.text || isWhole)) return false;
  const said = wordsIn(`${label} ${addition}`);
  const isSaid = (word: string) =>
    word.endsWith('…')
      ? said.some((one) => one.startsWith(word.slice(0, -1)))
      : said.includes(word);
  const unsaid = wordsIn(wordsOf(place)).find((word) => !isSaid(word));
  return !!unsaid && `has a label without "${unsaid}"`;
};

/**
 * An iPhone's screen reader finds only texts and `accessible` views. It reads such a view as a
 * whole, with everything inside it. Android's finds each label, unless React Native leaves out the
 * view.
 */
const isUnheard: Rule = ({ place, isHidden, whole }) => {
  const { role, label, isWhole, hasActions } = stateOf(place.host);
  if (isHidden) return false;
  if (isButton(place.host)) return !!whole && `can't be reached within ${nameOf(whole)}`;
  if (role === 'slider') return "can't be adjusted by a screen reader";
  const isMute = /^(View|ExpoImage)$/.test(place.host.type) && !isWhole && !whole;
  const isFound = android && place.host.props.collapsable === false;
  const isSign = !isFound && !!label && (role === 'img' || !place.children.some(spokenOf));
  return isMute && (isSign || hasActions) && "isn't read, because it isn't `accessible`";
};

/** Android's screen reader leaves an `accessible` view out of the one around it. */
const isApart: Rule = ({ place, isHidden, whole }) => {
  if (!android || isHidden || !whole || isButton(place.host)) return false;
  return stateOf(place.host).isWhole && `isn't read with ${nameOf(whole)}`;
};

/** If a drawing isn't `accessible`, Android's screen reader says its label, and then its texts. */
const isRepeated: Rule = ({ place, isHidden }) => {
  const { role, label, isWhole } = stateOf(place.host);
  if (!android || isHidden || isWhole || role !== 'img' || !label) return false;
  return place.children.some(spokenOf) && 'is read twice';
};

/**
 * React Native may leave out a view that only lays out its children (see `holdsChildren`). If it
 * leaves out a row of tabs or a live region, a screen reader doesn't know that there is one. And a
 * dialog never gets VoiceOver's gesture for "back".
 */
const isDeserted: Rule = ({ place, isHidden }) => {
  const { role, isLive } = stateOf(place.host);
  const isMeant = isLive || place.host.props.onAccessibilityEscape || /^tab(list|bar)$/.test(role);
  if (isHidden || !isMeant) return false;
  return !holdsChildren(place.host, place.style) && 'has its children beside it';
};

/** An iPhone needs a field's caret to scroll the field above the keyboard. */
const isBelowKeyboard: Rule = ({ place: { host } }) =>
  ios && !!host.props.caretHidden && 'may stay below the keyboard, because it has no caret';

/**
 * Finds lists, switches and text fields that a finger can't use. Where they stick out of a view
 * around them, Android passes on no touch. And a list can't scroll inside a view that takes touches
 * (`takesTouches`). Buttons work in both cases: React Native handles their touches, and not the
 * phone.
 */
const isNumb: Rule = ({ place, window, held, taker, isHidden }) => {
  const scrolls = isScroller(place.host) && place.host.props.scrollEnabled !== false;
  if (isHidden || !(scrolls || /Switch$|^TextInput$/.test(place.host.type))) return false;
  const seen = shared(place, window);
  const isSeen = seen.width > 0 && seen.height > 0;
  if (isSeen && !holds(held, middleOf(seen)))
    return 'gets no touch, because it is outside its parent';
  return scrolls && !!taker && `can't scroll, because ${nameOf(taker)} takes its touches`;
};

const rules: Rule[] = [
  isNumb,
  isCovered,
  isUnderBar,
  isBehindNotch,
  isCut,
  isSenseless,
  isSqueezed,
  isNameless,
  isConcealed,
  isUnheard,
  isApart,
  isRepeated,
  isDeserted,
  isBelowKeyboard,
];

/** What is wrong on a screen, and where, in points. */
export function faultsOf(places: Place[], screen: Screen): string[] {
  const window = { x: 0, y: 0, width: screen.width, height: screen.height };
  const around = { window, held: window, up: 0, down: 0, isHidden: false };
  return thingsOf(places, around).flatMap((thing) =>
    rules.flatMap((rule) => {
      const fault = rule(thing, screen, places);
      if (!fault) return [];
      const { x, y } = thing.place;
      return `${nameOf(thing.place)} ${fault}, at ${Math.round(x)}, ${Math.round(y)}`;
    }),
  );
}
