import 'react-native-gesture-handler/jestSetup';

import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { GestureDetector, type GestureType } from 'react-native-gesture-handler';

import { tapDragged } from '@/app/testing/phone/gestures';
import { rel } from '@/core/deviceMetrics';
import { YearSpinner, type Wheel } from './YearSpinner';

test('a tap on a year of the wheel chooses it', () => {
  jest.useFakeTimers();
  const choose = jest.fn();
  const wheel = createRef<Wheel>();
  render(<YearSpinner ref={wheel} year={2000} reach={2} onChange={choose} label="Födelseår" />);
  // The last of five rows.
  tapDragged(
    screen.UNSAFE_getByType(GestureDetector).props.gesture as GestureType,
    0,
    rel(4.5 * 40),
  );
  act(() => jest.advanceTimersByTime(2000));
  expect(choose.mock.calls).toEqual([['1998']]);
  expect(wheel.current!.stop()).toBe('1998');
  jest.useRealTimers();
});
