import { useLayoutEffect, useRef, type RefObject } from 'react';

/**
 * A press within this time after something has appeared was meant for what stood there before:
 * nobody sees and presses something new that fast.
 */
const FIRST_LOOK = 300;

/** How late the second tap of a double tap may come, and how far from the first one. */
const SECOND_TAP = { time: 500, distance: 40 };

/**
 * If a tap follows another one at the same place within this time, the viewer may not have looked
 * in between. So a control that has just appeared there ignores taps for longer: for
 * `SECOND_TAP.time` after it has appeared, and not only for `FIRST_LOOK`.
 */
const RECENTLY = 1000;

interface Point {
  x: number;
  y: number;
}

interface Tap {
  at: Point;
  time: number;
}

interface Press extends Tap {
  control?: Node;
  /**
   * When the control disappeared, or when its `isOpen` changed (see `useArrival`). Missing if
   * neither has happened since the press.
   */
  end?: number;
}

const arrivals = new WeakMap<object, number>();
let last: Press | null = null;
let refused: Tap | null = null;
/**
 * When the last touch began. Cleared once that touch has pressed something, so that it doesn't
 * count for a later press without a touch, as by a screen reader.
 */
let start: number | undefined;

/** Notes that a view, with all that is in it, has just appeared or moved. */
export function noteArrival(view: object | null): void {
  if (view) arrivals.set(view, performance.now());
}

/**
 * Notes when a control appears. One that opens or closes (`isOpen`) counts as new each time, so
 * that the second tap of a double tap doesn't undo the first.
 */
export function useArrival<View extends object>(given?: RefObject<View | null>, isOpen?: boolean) {
  const own = useRef<View>(null);
  const ref = given ?? own;
  useLayoutEffect(() => {
    const view = ref.current;
    noteArrival(view);
    return () => {
      if (last && last.control === view) last.end = performance.now();
    };
  }, [ref, isOpen]);
  return ref;
}

/**
 * Forgets the last taps. Somebody who scrolls looks at the screen, so their next tap isn't a blind
 * repetition of the last one.
 */
export function noteScroll(): void {
  last = null;
  refused = null;
}

export function noteTouch(): void {
  // If `start` is still set, the touch before this one pressed nothing. It was probably a swipe, so
  // it counts as a scroll.
  if (start !== undefined) noteScroll();
  start = performance.now();
}

/**
 * The time at which the pressed control disappeared, opened or closed, and so may have made way for
 * another one. If it has only moved, nobody knows when, so this is the time of the press. -Infinity
 * if nothing has happened to it.
 */
function leftAt({ at, time, control, end }: Press): number {
  if (end !== undefined) return end;
  if (!control) return -Infinity;
  const { left, right, top, bottom } = (control as Element).getBoundingClientRect();
  const isThere = left <= at.x && at.x <= right && top <= at.y && at.y <= bottom;
  return isThere ? -Infinity : time;
}

const isNear = (tap: Tap, at: Point) =>
  Math.hypot(at.x - tap.at.x, at.y - tap.at.y) < SECOND_TAP.distance;

/**
 * Whether a press hits something that has just appeared or moved under the finger. What has been
 * there all the time can be pressed as fast as one likes.
 */
export function isTooSoon(target: unknown, at: Point): boolean {
  const time = start ?? performance.now();
  start = undefined;
  let control: Node | undefined;
  let since = -Infinity;
  for (let node = target as Node | null; node; node = node.parentNode) {
    const arrival = arrivals.get(node);
    if (arrival === undefined) continue;
    control ??= node;
    since = Math.max(since, arrival);
  }
  const isRepeated = [last, refused].some(
    (tap) => tap && isNear(tap, at) && time - tap.time < RECENTLY,
  );
  const isNew = time - since < (isRepeated ? SECOND_TAP.time : FIRST_LOOK);
  const hasMoved =
    last && control !== last.control && isNear(last, at) && time - leftAt(last) < SECOND_TAP.time;
  if (isNew || hasMoved) {
    refused = { at, time };
    return true;
  }
  last = { at, time, control };
  return false;
}
