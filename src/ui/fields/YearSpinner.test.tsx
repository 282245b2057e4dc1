/*
 * Tests the year wheel through its two ways of input: actions of a screen reader, which choose a
 * year before the wheel turns, and a tap, which chooses it when the wheel has stopped. Fake timers
 * let the tests decide how far the turning gets.
 */
import 'react-native-gesture-handler/jestSetup';

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { GestureDetector, type GestureType } from 'react-native-gesture-handler';

import { tapDragged } from '@/app/testing/phone/gestures';
import { rel } from '@/core/deviceMetrics';
import { YearSpinner, type Wheel } from './YearSpinner';

beforeAll(() => jest.useFakeTimers());
afterAll(() => jest.useRealTimers());

test('a screen reader hears at once which year its swipe leads to, and that one counts', () => {
  const wheel = createRef<Wheel>();
  const change = jest.fn();
  render(<YearSpinner ref={wheel} year={1990} onChange={change} label="Födelseår" />);
  const spinner = screen.getByLabelText('Födelseår');
  const swipe = (actionName: string) =>
    fireEvent(spinner, 'accessibilityAction', { nativeEvent: { actionName } });
  // The years run from new to old, so an increment leads to an older one.
  swipe('increment');
  expect(spinner).toHaveAccessibilityValue({ text: '1989' });
  swipe('increment');
  swipe('decrement');
  swipe('increment');
  expect(spinner).toHaveAccessibilityValue({ text: '1988' });
  // No time has passed, so the wheel is still turning. After a step, `stop` returns the year it
  // was heading for, not the one under the band.
  act(() => expect(wheel.current?.stop()).toBe('1988'));
  jest.advanceTimersByTime(1000);
  expect(change).toHaveBeenLastCalledWith('1988');
});

test('an action of a screen reader leads ten years back, at most to the oldest year', () => {
  const change = jest.fn();
  render(<YearSpinner ref={null} year={1990} onChange={change} label="Födelseår" />);
  const spinner = screen.getByLabelText('Födelseår');
  const { name } = spinner.props.accessibilityActions.find(
    ({ label }: { label?: string }) => label === 'Tio år äldre',
  );
  // Twelve leaps from 1990 would end in 1870, beyond the oldest year. If that is 1906, the ninth
  // leap goes from 1910 to 1906, and the last three report nothing.
  for (let times = 0; times < 12; times++)
    fireEvent(spinner, 'accessibilityAction', { nativeEvent: { actionName: name } });
  const years = change.mock.calls.map(([year]) => Number(year));
  expect(years.slice(0, 3)).toEqual([1980, 1970, 1960]);
  expect(years.at(-1)).toBe(new Date().getFullYear() - 120);
});

test('a tap on a year of the wheel chooses it', () => {
  const wheel = createRef<Wheel>();
  const choose = jest.fn();
  render(<YearSpinner ref={wheel} year={2000} reach={2} onChange={choose} label="Födelseår" />);
  const { gesture } = screen.UNSAFE_getByType(GestureDetector).props;
  // The wheel shows five years. Tap the last one, which is two years below the chosen one.
  tapDragged(gesture as GestureType, 0, rel(4.5 * 40));
  // Two rows take 200 + 2 * 40 = 280 ms, and no turn takes more than 900, so the wheel has surely
  // stopped. The tap was in row floor(4.5) = 4, and 4 - 2 gives two years back.
  act(() => jest.advanceTimersByTime(2000));
  expect(choose.mock.calls).toEqual([['1998']]);
  expect(wheel.current!.stop()).toBe('1998');
});
