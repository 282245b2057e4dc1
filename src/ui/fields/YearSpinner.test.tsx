import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';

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
  swipe('increment');
  expect(spinner).toHaveAccessibilityValue({ text: '1989' });
  swipe('increment');
  swipe('decrement');
  swipe('increment');
  expect(spinner).toHaveAccessibilityValue({ text: '1988' });
  act(() => expect(wheel.current?.stop()).toBe('1988'));
  jest.advanceTimersByTime(1000);
  expect(change).toHaveBeenLastCalledWith('1988');
});
