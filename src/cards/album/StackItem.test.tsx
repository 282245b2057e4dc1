/*
 * Throws the top card of a stack with a simulated drag and checks the order of the two callbacks:
 * `onThrown` comes early in the flight, and `onGone` follows when the flight is over. Fake timers
 * let the test stop in the middle of the flight.
 */
import 'react-native-gesture-handler/jestSetup';

import { act, render, screen } from '@testing-library/react-native';
import { GestureDetector, State, type GestureType } from 'react-native-gesture-handler';
import { fireGestureHandler } from 'react-native-gesture-handler/jest-utils';

import { startFakeServices } from '@/app/testing/fakeServices';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import type { Copy } from './deck';
import { StackItem } from './StackItem';

// Straight throws are the critical ones, because one of the two movements then runs from 0 to 0
// and ends at once. If `onGone` hung on that one, it would come too early.
test.each([
  ['sideways', 300, 0],
  ['up', 0, -300],
])('a card that is thrown straight %s is gone only once it has flown off', (_, x, y) => {
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  const [onThrown, onGone] = [jest.fn(), jest.fn()];
  const copy = unchecked<Copy>({ card: { id: 1 } });
  // The drag is enabled only for a card with depth 0 that isn't waiting for another to fly away,
  // so both props matter here.
  render(
    <StoreProvider>
      <StackItem {...{ copy, onThrown, onGone }} depth={0} isFlying={false} showCard={() => {}} />
    </StoreProvider>,
  );
  const { gesture } = screen.UNSAFE_getByType(GestureDetector).props;
  const at = { absoluteX: x, absoluteY: y };
  // The first event sets the grip at 0, 0, so the later positions count as the full distance of
  // 300.
  act(() =>
    fireGestureHandler(gesture as GestureType, [
      { state: State.BEGAN, absoluteX: 0, absoluteY: 0 },
      { state: State.ACTIVE, ...at },
      { state: State.ACTIVE, ...at },
      { state: State.END, ...at },
    ]),
  );
  // After 100 of the 280 milliseconds of the flight, the card must still be on its way.
  act(() => jest.advanceTimersByTime(100));
  expect([onThrown, onGone].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  act(() => jest.advanceTimersByTime(1000));
  expect(onGone).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
