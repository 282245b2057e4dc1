/*
 * Checks when the friends' predictions are asked for and what of each answer ends up in the global
 * store. The fake service answers with the current value of `told`, so a test sets `told`,
 * dispatches a thunk, lets the fake clock run and reads the store. The module variable that
 * remembers the friends last asked about outlives a test: a friend listed by an earlier test is no
 * longer new, and then only the clock brings another call.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { friendsReceived, userLoggedOut } from '@/backend/user/userEvents';
import { getStateSuccess } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { unchecked } from '@/core/values/unchecked';
import { getFriendsPredictions, getUserPrediction } from './fetchPredictions';
import type { UserPredictions } from './records';

const { dispatch } = globalStore;

let sent: SentRequest[];
let told: Record<string, UserPredictions>;

const listArrives = (states: Record<string, string>) =>
  dispatch(friendsReceived(Object.entries(states).map(([userId, state]) => ({ userId, state }))));

/** Asks for the friends' predictions, and tells whether that has sent a call. */
async function asks(): Promise<boolean> {
  const before = sent.length;
  void dispatch(getFriendsPredictions());
  // The minute starts when the answer has come, not when the call leaves. Without this wait, a
  // second `asks` would send another call.
  await jest.advanceTimersByTimeAsync(10);
  return sent.length > before;
}

beforeEach(() => {
  jest.useFakeTimers();
  told = {};
  sent = startFakeServices(async () => ({ sealed: told }));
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
  // Otto's request isn't accepted yet, so he doesn't count as a new friend and the minute goes on.
  listArrives({ vera: 'FRIENDS', otto: 'REQUEST_RECEIVED' });
  expect(await asks()).toBe(false);
  listArrives({ vera: 'FRIENDS', otto: 'FRIENDS' });
  expect([await asks(), await asks()]).toEqual([true, false]);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await asks()).toBe(true);
});

test('a friend who now hides their predictions is shown no more', async () => {
  const shown = () => Object.keys(globalStore.getState().predictions.comps.comp3 ?? {});
  listArrives({ vera: 'FRIENDS', otto: 'FRIENDS' });
  told = { vera: { 3: { 1: 301 } }, otto: { 3: { 1: 302 } } };
  await asks();
  expect(shown()).toEqual(['vera', 'otto']);
  delete told.vera;
  // Vera is still in the list of friends but missing from the answer, which is what removes her.
  // As no friend is new, the minute has to pass before the next call.
  await jest.advanceTimersByTimeAsync(60_000);
  await asks();
  expect(shown()).toEqual(['otto']);
});

test('one friend without predictions hides nobody else’s', async () => {
  listArrives({ vera: 'FRIENDS', otto: 'FRIENDS' });
  told = unchecked({ vera: null, otto: { 2: null, 3: { 1: 302 }, score: null } });
  await asks();
  expect(globalStore.getState().predictions.comps.comp3).toMatchObject({ otto: { 1: 302 } });
});

// Not every entry here is an array, so Jest wraps each one, and `[]` arrives as an empty list
// instead of as no argument.
test.each([null, [], {}])('a viewer who gets %j for predictions reads no error', async (none) => {
  told = unchecked(none);
  void dispatch(getUserPrediction());
  await jest.advanceTimersByTimeAsync(10);
  expect(globalStore.getState().life.prompt).toBeNull();
});

test('what the service still has of last season isn’t shown in a competition that has just opened', async () => {
  dispatch(getStateSuccess(unchecked({ c: { s: 6, c: 1, p: [1], pr: 0 } })));
  listArrives({ vera: 'FRIENDS' });
  const shown = () => Object.keys(globalStore.getState().predictions.comps.comp1 ?? {});
  const answer = async (all: UserPredictions) => {
    told = unchecked(all);
    void dispatch(getUserPrediction());
    await jest.advanceTimersByTimeAsync(10);
    told = { vera: all };
    await jest.advanceTimersByTimeAsync(60_000);
    await asks();
    return shown();
  };
  // A result in an open competition without scores belongs to last season, so the predictions of
  // both lo and vera become false. The next answer has the same pick without a result, and both
  // are kept.
  expect(await answer({ 1: { 1: 101, result: [{ 101: 1 }] } })).toEqual([]);
  expect(await answer({ 1: { 1: 101 } })).toEqual(['lo', 'vera']);
});
