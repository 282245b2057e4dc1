/*
 * Checks when a highscore list asks the service, using a fake clock and a fixed random number. The
 * empty list gets its rows within the first 5 seconds. After the contest moves on to its next
 * state, the list still has rows, so it asks again only when its waiting time is over.
 */
import { act, render, screen } from '@testing-library/react-native';

import { AppRouter } from '@/app/AppRouter';
import { startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { getStateSuccess, setNextStateAsCurrent } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { ListItem } from './ListItem';

test('at a planned change that brings results, a list with rows waits for its turn to ask', async () => {
  jest.useFakeTimers({ now: 1e12 });
  jest.spyOn(Math, 'random').mockReturnValue(0.7);
  const calls = startFakeServices(() => ({
    body: [{ position: 1, username: 'Vera', total: 7 }],
  }));
  globalStore.dispatch(getStateSuccess({ c: { pr: 2 }, n: { pr: 3, ts: 1e12 + 5000 } }));
  render(
    <StoreProvider store={globalStore}>
      <AppRouter>
        <ListItem type="sweden" name="Sverige" gotFocus />
      </AppRouter>
    </StoreProvider>,
  );
  await act(() => pass(5000));
  expect(screen.getByText('Vera')).toBeTruthy();
  expect(calls).toHaveLength(1);

  act(() => void globalStore.dispatch(setNextStateAsCurrent()));
  // With the random value 0.7, the wait lasts 7000 ms: after 6999 there is still one call, and a
  // millisecond later there are two.
  await act(() => pass(6999));
  expect(calls).toHaveLength(1);
  await act(() => pass(1));
  expect(calls).toHaveLength(2);
  jest.restoreAllMocks();
  jest.useRealTimers();
});
