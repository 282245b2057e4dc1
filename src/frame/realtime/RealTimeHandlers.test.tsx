/*
 * Runs the realtime handlers against a fake socket and a fake query service, with a fake clock. A
 * test shows the handlers, accepts the socket, and then either acknowledges a subscription, which
 * sets off its query, or sends an event. The results are read from the global store.
 */
import { act, render } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { FakeSocket, lastSocket } from '@/app/testing/FakeSocket';
import { clearClient } from '@/backend/graphql/createClient';
import { currentUser } from '@/backend/user/currentUser';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { onGetGroups, setUnreadMessages } from '@/groups/state/groupEvents';
import { RealTimeHandlers } from './RealTimeHandlers';

/** The data of the fake service, and what its answers wait for. */
let service: { items: { groupId: string; count: number }[]; rank: number; held?: Promise<void> };

beforeEach(() => {
  jest.useFakeTimers();
  FakeSocket.listen();
  service = { items: [], rank: 4 };
  startFakeServices(async ({ body }) => {
    // The data is read before the wait, so a held answer carries the values from when it was asked
    // for, even if the test changes them meanwhile.
    const { items, rank, held } = service;
    await held;
    const { query } = body as { query: string };
    const data = query.includes('RANKgetRank')
      ? { RANKgetRank: rank ? { rank: { rank, score: 1 } } : null }
      : { CHATgetUserUnreadMessages: { items } };
    return { body: { data } };
  });
  // The birth year makes the viewer an adult, because the rank isn't followed for a child.
  signIn('lo', { birthYear: 1990 });
});
afterEach(() => {
  clearClient();
  jest.useRealTimers();
});

/**
 * Lets pending answers and short timers finish, yet stays far below the 5000 milliseconds after
 * which a source is asked without an acknowledgement.
 */
const pass = () => act(() => jest.advanceTimersByTimeAsync(20));

async function isIn(...groupIds: string[]) {
  const items = groupIds.map((groupId) => ({ id: groupId, groupId, role: 'MEMBER' }));
  await act(() => globalStore.dispatch(onGetGroups(unchecked({ groups: { items } }))));
  await pass();
}

async function show() {
  render(
    <StoreProvider>
      <RealTimeHandlers />
    </StoreProvider>,
  );
  await pass();
  lastSocket().accept();
}

async function tells(field: string, message: object) {
  // Finds the latest message that started this subscription. The reply copies it and replaces its
  // type and, for data, its payload, so that the client can match the two.
  const start = lastSocket().sent.findLast((one) => JSON.stringify(one).includes(field));
  await act(() => lastSocket().say({ ...start, ...message }));
  await pass();
}
const acknowledges = (field: string) => tells(field, { type: 'start_ack' });
const counts = (count: number) =>
  tells('onUserUnreadMessages', {
    type: 'data',
    payload: { data: { onUserUnreadMessages: { groupId: 'soffan', count } } },
  });

const unread = () => globalStore.getState().group.groups?.[0].unreadMessages;
const rank = () => currentUser(globalStore.getState())?.rank?.rank;

test('a first group has its messages counted at once', async () => {
  await isIn();
  await show();
  await isIn('soffan');
  await counts(3);
  expect(unread()).toBe(3);
});

test('somebody without a rank hears of their first one', async () => {
  // A rank of 0 makes the service answer null, as for somebody who has no rank.
  service.rank = 0;
  await show();
  const payload = { data: { onRankUpdated: { rank: { rank: 2, score: 20 } } } };
  await tells('onRankUpdated', { type: 'data', payload });
  expect(rank()).toBe(2);
});

test('a group that the answer doesn’t name has no unread messages', async () => {
  await isIn('soffan');
  await act(() => globalStore.dispatch(setUnreadMessages([{ groupId: 'soffan', count: 5 }])));
  await show();
  await acknowledges('onUserUnreadMessages');
  // The answer lists no groups at all, so the 5 stored before must give way to 0.
  expect(unread()).toBe(0);
});

test('a rank that has changed while nobody listened is stored, but not the one of a sign-in', async () => {
  // What is known of a user outlives a test. For 'lo' the rank 2 from an earlier test would count
  // as known, and the first answer would then be stored as a change.
  signIn('vera', { birthYear: 1990 });
  await show();
  await acknowledges('onRankUpdated');
  // The first answer, rank 4, is only remembered. After the reconnection the answer is 5, which
  // differs from it and is stored.
  expect(rank()).toBe(undefined);
  lastSocket().hangUp();
  service.rank = 5;
  // The client opens a new socket by itself after some delay, so time passes in small steps until
  // it is there.
  while (FakeSocket.opened.length < 2) await pass();
  lastSocket().accept();
  await acknowledges('onRankUpdated');
  expect(rank()).toBe(5);
});

test('each source is asked once at a start: when somebody listens, or after some seconds', async () => {
  const asked = () => jest.mocked(fetch).mock.calls.length;
  await show();
  expect(asked()).toBe(0);
  await acknowledges('onRankUpdated');
  expect(asked()).toBe(1);
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  // The acknowledged source isn't asked again, because asking cleared its timer. The other two are
  // asked when their five seconds are over, which makes three.
  expect(asked()).toBe(3);
});

test('an answer that an event has overtaken never counts', async () => {
  service.items = [{ groupId: 'soffan', count: 1 }];
  await isIn('soffan');
  await show();
  let answer = () => {};
  service.items = [{ groupId: 'soffan', count: 2 }];
  service.held = new Promise((resolve) => (answer = resolve));
  await acknowledges('onUserUnreadMessages');
  service.items = [{ groupId: 'soffan', count: 3 }];
  await counts(3);
  // The held answer still says 2. As an event came after the question, it is dropped and the
  // service is asked again, which now gives 3.
  answer();
  await pass();
  expect(unread()).toBe(3);
});
