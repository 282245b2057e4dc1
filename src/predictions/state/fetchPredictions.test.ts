import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { friendsReceived, userLoggedOut } from '@/backend/user/userEvents';
import { globalStore } from '@/core/store/globalStore';
import { getFriendsPredictions } from './fetchPredictions';

const { dispatch } = globalStore;

let sent: SentRequest[];

const listArrives = (states: Record<string, string>) =>
  dispatch(friendsReceived(Object.entries(states).map(([userId, state]) => ({ userId, state }))));

/** Whether a call is sent. */
async function asks(): Promise<boolean> {
  const before = sent.length;
  void dispatch(getFriendsPredictions());
  await jest.advanceTimersByTimeAsync(10);
  return sent.length > before;
}

beforeEach(() => {
  jest.useFakeTimers();
  sent = startFakeServices(async () => ({ sealed: {} }));
  signIn('lo');
});

afterEach(() => {
  dispatch(userLoggedOut());
  jest.useRealTimers();
});

test('the friends are asked about once a minute, and at once when one is new', async () => {
  expect([await asks(), await asks()]).toEqual([true, false]);
  listArrives({ vera: 'FRIENDS' });
  expect([await asks(), await asks()]).toEqual([true, false]);
  listArrives({ vera: 'FRIENDS', otto: 'REQUEST_RECEIVED' });
  expect(await asks()).toBe(false);
  listArrives({ vera: 'FRIENDS', otto: 'FRIENDS' });
  expect([await asks(), await asks()]).toEqual([true, false]);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await asks()).toBe(true);
});
