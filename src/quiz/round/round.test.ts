/*
 * Checks that a question reports one answer with its time, however often the viewer taps, and that
 * the drum's shifts fit the screen width.
 */
import { act, renderHook } from '@testing-library/react-native';

import { drumOf } from './drum';
import { useQuestion } from './useQuestion';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The first 500 ms are for reading: 300 gives -200, raised to 0, and 3500 gives 3000. At 10,500
// the timer fires before the tap, so `a` is null.
it.each([
  [300, 3, { a: 3, c: 1, t: 0 }],
  [3500, 2, { a: 2, c: 0, t: 3000 }],
  [10_499, 3, { a: 3, c: 1, t: 9999 }],
  [10_500, 3, { a: null, c: 0, t: 10_000 }],
])('answers once when the tap comes after %i ms', (time, tapped, answer) => {
  const onAnswer = jest.fn();
  const { result } = renderHook(() => useQuestion({ i: 7, q: '?', a: {}, c: 3 }, onAnswer));
  const { choose } = result.current;
  act(() => {
    jest.advanceTimersByTime(time);
    choose(tapped);
    choose(1);
    jest.advanceTimersByTime(20_000);
  });
  expect(onAnswer.mock.calls).toEqual([[{ i: 7, ...answer }]]);
});

it.each([
  [430, ['-53.33', '-33.57', '-14.14']],
  [320, ['-53.33', '-25.56', '-10.93']],
])('shifts the plates of a drum on a screen of %i', (width, shifts) => {
  expect(
    drumOf(width)
      .shifts.slice(0, 3)
      .map((shift) => shift.toFixed(2)),
  ).toEqual(shifts);
});
