import { act, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';

// The setting is read when the animations load.
Object.assign(globalThis, { _REANIMATED_IS_REDUCED_MOTION: true });
/* eslint-disable @typescript-eslint/no-require-imports */
const { Blink } = require('./loaderMotion') as typeof import('./loaderMotion');
const { getAnimatedStyle } = require('react-native-reanimated');
/* eslint-enable */

jest.useFakeTimers();

// A browser draws these lines by itself, so its tests can't see this.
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
