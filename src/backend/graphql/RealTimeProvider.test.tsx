/*
 * Draws two providers over a fake socket and follows their shared client through sign-in,
 * lockdown, a new token and a silent connection. Fake timers drive every wait, so a test must let
 * time pass before a client exists or a change shows. The number of distinct clients and of opened
 * sockets tells whether something was shared or rebuilt.
 */
import { act, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Text } from 'react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { FakeSocket, lastSocket, started } from '@/app/testing/FakeSocket';
import { getSettingsSuccess } from '@/core/contest/appActions';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { setNewTokens } from '../user/userEvents';
import { clearClient, createClient } from './createClient';
import { RealTimeProvider, useGraphqlClient } from './RealTimeProvider';

/**
 * Holds each distinct client that a `Rank` was drawn with, so its size counts the clients built.
 */
const clients = new Set<unknown>();

function Rank() {
  const client = useGraphqlClient();
  clients.add(client);
  const [rank, setRank] = useState(1);
  // The effect hands back the function that ends the subscription, so a new client or an unmount
  // ends the old one.
  useEffect(
    () => client.subscribe('subscription { rank }', {}, { next: setRank }, v.number()),
    [client],
  );
  return <Text>Rank {rank}</Text>;
}

beforeEach(() => {
  jest.useFakeTimers();
  FakeSocket.listen();
  clients.clear();
  startFakeServices(() => ({}));
});
// The current client is module state. Left in place, it would be the first client of the next
// test's providers.
afterEach(() => {
  clearClient();
  jest.useRealTimers();
});

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
const setLockdown = (lockdown: number) =>
  act(() => globalStore.dispatch(getSettingsSuccess({ settings: { lockdown } })));

async function show() {
  const pair = signIn();
  render(
    <StoreProvider>
      <RealTimeProvider>
        <Rank />
      </RealTimeProvider>
      <RealTimeProvider>
        <Rank />
      </RealTimeProvider>
    </StoreProvider>,
  );
  // Nothing is drawn before this: the providers build their client 10 ms after they see the token.
  await pass(10);
  return pair;
}

// Both views subscribe over one socket, but the message names only id 1, so just one of them goes
// from 1 to 7.
test('all providers share one client and its one socket', async () => {
  const { accessToken } = await show();
  await act(() => lastSocket().accept());
  expect(started(lastSocket())).toBe(2);
  await act(() => lastSocket().say({ type: 'data', id: '1', payload: { data: 7 } }));
  await pass(0);
  expect(screen.getAllByText('Rank 7')).toHaveLength(1);
  expect(createClient(accessToken)).toBe([...clients][0]);
  expect([clients.size, FakeSocket.opened.length]).toEqual([1, 1]);
});

// The token is the same after lockdown, yet `clearClient` has dropped the old client, so a second
// one is built.
test('lockdown takes everything below away, and brings it back with a new client', async () => {
  await show();
  await act(() => lastSocket().accept());
  await setLockdown(1);
  expect(screen.queryAllByText(/Rank/)).toEqual([]);
  expect(lastSocket().isClosed).toBe(true);
  await setLockdown(0);
  await pass(10);
  expect(screen.getAllByText(/Rank/)).toHaveLength(2);
  expect(clients.size).toBe(2);
});

test('a renewed token builds one new client for all, a moment later', async () => {
  const { refreshToken: oldRefreshToken } = await show();
  await act(() => lastSocket().accept());
  const data = { userId: 'lo', oldRefreshToken, accessToken: 'b', refreshToken: 'c' };
  await act(() => globalStore.dispatch(setNewTokens(data)));
  // One millisecond short of the wait, the old client is gone from the view and the new one isn't
  // there yet. The next millisecond brings it.
  await pass(9);
  expect(screen.queryAllByText(/Rank/)).toEqual([]);
  await pass(1);
  expect(screen.getAllByText(/Rank/)).toHaveLength(2);
  expect(clients.size).toBe(2);
  expect(FakeSocket.opened.map(({ isClosed }) => isClosed)).toEqual([true, false]);
});

// The message at 900 ms keeps the first socket: at 1800 ms, the silence has lasted only 900. After
// 10,300 more, it has been replaced. The new socket must start both subscriptions again by itself,
// as the views stay mounted.
test('a connection that falls silent is replaced, with all that was subscribed to', async () => {
  await show();
  await act(() => lastSocket().accept());
  await pass(900);
  await act(() => lastSocket().say({ type: 'ka' }));
  await pass(900);
  expect(FakeSocket.opened).toHaveLength(1);
  await pass(10_300);
  expect(FakeSocket.opened).toHaveLength(2);
  await act(() => lastSocket().accept());
  expect(started(lastSocket())).toBe(2);
});
