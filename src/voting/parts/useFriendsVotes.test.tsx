/*
 * Runs the hook with fake services and fake timers in three steps: no friends, one friend whose
 * answer is held back, and a second friend later. The test dispatches to the same store that the
 * wrapper provides, so loading friends reaches the mounted hook.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { signIn, startFakeServices, type Answer } from '@/app/testing/fakeServices';
import { heldBack } from '@/app/testing/waiting';
import { friendsReceived } from '@/backend/user/userEvents';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { useFriendsVotes } from './useFriendsVotes';

const wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProvider store={globalStore}>{children}</StoreProvider>
);

const friend = (userId: string) => ({ userId, state: 'FRIENDS', jury: 4 });

test('friends who load after the screen has opened are asked about at once, and only then', async () => {
  jest.useFakeTimers();
  const { answer, release } = heldBack<Answer>();
  const sent = startFakeServices(() => answer);
  signIn();
  const { result } = renderHook(() => useFriendsVotes(301), { wrapper });
  const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
  const load = (...ids: string[]) =>
    act(() => globalStore.dispatch(friendsReceived(ids.map(friend))));
  await wait(1000);
  expect(result.current).toMatchObject({ haveFriends: false, isAsking: false });
  expect(sent).toHaveLength(0);

  load('vera');
  await wait(1000);
  // The answer is still held back, so the empty list comes with `isAsking` true.
  expect(sent).toHaveLength(1);
  expect(result.current).toMatchObject({ friendsVotes: [], isAsking: true });
  release({ sealed: { vera: [{ e: 301, v: 2 }] } });
  await wait(1000);
  expect(result.current).toMatchObject({ friendsVotes: [{ userId: 'vera' }], isAsking: false });

  // This lets the minute between two calls run out, so that only the unchanged `canAsk` keeps the
  // second friend from causing another call.
  await wait(60_000);
  load('vera', 'otto');
  await wait(1000);
  expect(sent).toHaveLength(1);
  jest.useRealTimers();
});
