/*
 * Runs `useOffer` against the real store with fake services. `heldBack` gives a promise that the
 * test settles itself, so it can look at the hook while an answer is still on its way. The tests
 * use different trade ids, because the list of failed trades outlives a hook.
 */
import { act, renderHook } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { useOffer } from './useOffer';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a second press on an offer does nothing, and looks like no failure', async () => {
  startFakeServices(() => ({}));
  signIn();
  const groups = [[unchecked({ tradeId: 't1' })]] as Parameters<typeof useOffer>[0];
  const { result } = renderHook(() => useOffer(groups), { wrapper: StoreProvider });
  const { answer, release } = heldBack<boolean>();
  const step = jest.fn(() => answer);
  // Taken once, so both presses call the `answer` of the same render, as two quick presses would.
  const { offer } = result.current;
  await act(async () => {
    offer?.answer(step);
    offer?.answer(step);
    await pass(2000);
  });
  expect(step).toHaveBeenCalledTimes(1);
  expect(result.current.offer?.hasFailed).toBe(false);
  // The 100 ms are shorter than the pause of 1000 ms, so the hook is still pausing below.
  await act(async () => {
    release(true);
    await pass(100);
  });
  expect(result.current.isPausing).toBe(true);
  // An empty stack shows that the result came in time, and that the second press reported nothing.
  expect(globalStore.getState().notice.stack).toEqual([]);
});

test('cards that come back after a hanging answer can be left, though they had closed', async () => {
  startFakeServices(() => ({}));
  signIn();
  const groups = [[unchecked({ tradeId: 't2' })]] as Parameters<typeof useOffer>[0];
  const open = () => renderHook(() => useOffer(groups), { wrapper: StoreProvider });
  const { result, unmount } = open();
  const { answer, release } = heldBack<boolean>();
  await act(async () => {
    result.current.offer?.answer(() => answer);
    await pass(12_000);
  });
  // This ends the first hook and its state. The failure can reach the next one only through the
  // list outside of the hook.
  unmount();
  // The view opens again while the viewer's answer is still on its way.
  const later = open();
  expect(later.result.current.offer?.hasFailed).toBe(false);
  await act(async () => {
    release(false);
    await pass(100);
  });
  // In the app, the failure puts the trade back among the new cards, and that draws the view again.
  // Here `rerender` does it.
  later.rerender(undefined);
  expect(later.result.current.offer?.hasFailed).toBe(true);
});
