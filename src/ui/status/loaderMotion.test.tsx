import { act, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';

// The animations read this setting when they are loaded, so set it first.
Object.assign(globalThis, { _REANIMATED_IS_REDUCED_MOTION: true });
/* eslint-disable @typescript-eslint/no-require-imports */
const { Blink } = require('./loaderMotion') as typeof import('./loaderMotion');
const { getAnimatedStyle } = require('react-native-reanimated');
/* eslint-enable */

jest.useFakeTimers();

// In a browser, CSS fades these lines in and out, so browser tests can't see a fault on phones.
test('the lines of the start screen show on a phone that asks for less motion', async () => {
  render(
    <Blink turn={{}}>
      <View testID="line" />
    </Blink>,
  );
  const opacity = () => getAnimatedStyle(screen.getByTestId('line').parent!.parent!).opacity;
  await act(() => jest.advanceTimersByTimeAsync(600));
  expect(opacity()).toBe(1);
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(opacity()).toBe(0);
});
