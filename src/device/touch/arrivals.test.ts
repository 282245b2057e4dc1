/*
 * Plays taps on made-up controls in a column and checks which ones `isTooSoon` refuses. `appears`
 * mounts `useArrival` on a fake node, and `tap` moves the clock, notes the touch and asks for the
 * verdict. The module under test keeps its last taps from one test to the next, and the clock runs
 * on, too.
 */
import { renderHook } from '@testing-library/react-native';

import { isTooSoon, noteTouch, useArrival } from './arrivals';

/**
 * More than `SECOND_TAP.distance`, so taps in the middle of neighbouring rows don't count as the
 * same place.
 */
const HEIGHT = 60;

/** A control in a column. `row` counts from the top. */
function appears(row: number, parentNode: object | null = null) {
  const node = {
    row,
    parentNode,
    // Worked out at each call, so a control that `is` has moved is found at its new place.
    getBoundingClientRect: () => ({
      left: 0,
      right: 400,
      top: node.row * HEIGHT,
      bottom: (node.row + 1) * HEIGHT,
    }),
  };
  const ref = { current: node };
  const { rerender, unmount } = renderHook((isOpen?: boolean) => useArrival(ref, isOpen));
  return { node, leaves: unmount, opens: rerender, is: (now: number) => void (node.row = now) };
}

type Control = ReturnType<typeof appears>;

/**
 * Whether a tap on a control counts. `after` is the time since the last tap, and `rest` how long
 * the finger stays down.
 */
function tap({ node }: Control, after = 0, rest = 0): boolean {
  jest.advanceTimersByTime(after);
  noteTouch();
  jest.advanceTimersByTime(rest);
  return !isTooSoon(node, { x: 350, y: (node.row + 0.5) * HEIGHT });
}

// The fake clock also drives `performance.now()`, by which arrivals and touches are timed.
beforeAll(() => jest.useFakeTimers());
afterAll(() => jest.useRealTimers());

test('what has been there all the time takes every tap, however quick', () => {
  const [plus, minus] = [appears(0), appears(1)];
  expect([tap(plus, 1000), tap(plus, 80), tap(minus, 80), tap(plus, 80)]).not.toContain(false);
});

test('what is new takes no tap at first, and under the last one a little later', () => {
  const opener = appears(5);
  expect(tap(opener, 1000)).toBe(true);
  const [there, elsewhere] = [appears(5), appears(0)];
  expect(tap(there, 150)).toBe(false);
  expect(tap(elsewhere, 100)).toBe(false);
  // Both controls are 350 ms old now. That is enough elsewhere, where 300 ms count, but not under
  // the opener's tap, where it takes 500.
  expect(tap(there, 100)).toBe(false);
  expect(tap(elsewhere, 0)).toBe(true);
  expect(tap(there, 200)).toBe(true);
});

test('the second tap of a double tap doesn’t close what the first has opened', () => {
  const [menu, other] = [appears(0), appears(1)];
  expect(tap(menu, 1000)).toBe(true);
  menu.opens(true);
  // The menu is tapped 450 and 500 ms after it has opened. Exactly 500 is enough.
  expect([tap(menu, 450), tap(other), tap(menu, 50)]).toEqual([false, true, true]);
});

test('what comes by itself takes the tap of who has seen it, but not both of a double tap', () => {
  const before = appears(0);
  expect([tap(before, 1000), tap(before, 2000)]).toEqual([true, true]);
  jest.advanceTimersByTime(2000);
  const seen = appears(0);
  expect(tap(seen, 350)).toBe(true);
  jest.advanceTimersByTime(2000);
  const unseen = appears(0);
  // The control is 150, 350 and 550 ms old. The first refusal makes the second tap a repeated one,
  // so 350 ms, enough for `seen`, no longer suffice.
  expect([tap(unseen, 150), tap(unseen, 200), tap(unseen, 200)]).toEqual([false, false, true]);
});

test('a press counts from where the finger was put, not from where it leaves', () => {
  const late = appears(0);
  // The finger comes down after 100 ms and lifts after 800. The 100 count.
  expect(tap(late, 100, 700)).toBe(false);
  expect(tap(late, 0, 100)).toBe(true);
});

test('a control inside a new layer is as new as the layer', () => {
  const inner = appears(0);
  jest.advanceTimersByTime(1000);
  // The control itself is 1000 ms old, but the latest arrival among it and its parents decides.
  inner.node.parentNode = appears(0).node;
  expect(tap(inner, 100)).toBe(false);
  expect(tap(inner, 500)).toBe(true);
});

test.each([
  ['at once', 0],
  ['when the service has answered', 3000],
])('a row that has slid under the finger %s is another one', (_when, wait) => {
  const [first, second] = [appears(0), appears(1)];
  expect(tap(first, 1000)).toBe(true);
  jest.advanceTimersByTime(wait);
  first.leaves();
  second.is(0);
  // Both rows are old, so only the change under the finger can refuse a tap. The 500 ms run from
  // when the first row left, so the wait before makes no difference.
  expect([tap(second, 150), tap(second, 200), tap(second, 200)]).toEqual([false, false, true]);
});

test('what has come under the finger with a sliding page takes no tap at first', () => {
  const [next, other] = [appears(0), appears(9)];
  expect(tap(next, 1000)).toBe(true);
  next.is(-9);
  other.is(0);
  // `next` has moved without leaving, so the time runs from its tap: 350 ms are too few, 550
  // enough.
  expect([tap(other, 350), tap(other, 200)]).toEqual([false, true]);
});

test.each([
  ['at once', 0],
  ['when one has read for long', 5000],
])('a row that one has scrolled under the finger %s takes the tap', (_when, reading) => {
  const [first, second] = [appears(0), appears(5)];
  expect(tap(first, 1000)).toBe(true);
  jest.advanceTimersByTime(reading);
  // A swipe: this touch presses nothing. The touch in the next `tap` finds it unused and forgets
  // the last tap.
  noteTouch();
  second.is(0);
  // The first row is off the screen now, so the list removes it.
  first.leaves();
  expect(tap(second, 100)).toBe(true);
});
