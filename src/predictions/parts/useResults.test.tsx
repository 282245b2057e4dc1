/*
 * Runs the hooks that read results, and screens that show them, against fake services and a fake
 * clock. A test changes `told` or `isDown`, lets time pass, and then checks the screen, the store
 * or the number of requests in `sent`. Components and tests share `globalStore`, so what a test
 * dispatches reaches the screen. Because the store outlives a test, the viewer is signed in before
 * each one and logged out after it.
 */
import { act, render, renderHook, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { MemoryRouter } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { userLoggedOut } from '@/backend/user/userEvents';
import { getStateSuccess } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { getResultsSuccess } from '@/lineup/state/resultsSlice';
import { FriendsCompetitionView } from '../competition/FriendsCompetitionView';
import { PredictionCompetitionView } from '../competition/PredictionCompetitionView';
import { NextPred } from '../start/cards';
import { getUserPredictionsSuccess } from '../state/predictionActions';
import type { Prediction } from '../state/records';
import { pickSong } from '../state/saveLocalPrediction';
import { placesOf } from '../state/slots';
import { getFriendsPredictionsTable, getPredictingFriends } from '../state/tables';
import { heatState, PICKS } from '../state/testHeat';
import { useFriendsResults } from './useResults';

// The mock returns a function that resolves with null, so code that dispatches it and awaits the
// answer still works.
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: jest.fn(() => async () => null),
}));

const { dispatch, getState } = globalStore;
const COMPLETE = placesOf(PICKS);
/**
 * The first three picks are marked 1 and the others 0, which gives the 3 correct that the friends
 * test expects. Its 31 points come from the 31.5 here.
 */
const JUDGED = {
  ...COMPLETE,
  result: PICKS.map((id, at) => ({ [id]: Number(at < 3) })),
  orderscore: 31.5,
} as Prediction;

/** What the service answers about Lo and her friends. */
let told: Prediction;
/**
 * While true, the service answers each request with status 503.
 */
let isDown: boolean;
let sent: unknown[];

const wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProvider store={globalStore}>
    <MemoryRouter future={{ v7_startTransition: false, v7_relativeSplatPath: false }}>
      {children}
    </MemoryRouter>
  </StoreProvider>
);
const passes = (milliseconds: number) => act(() => pass(milliseconds));
/**
 * `queryByText` gives null for a missing text where `getByText` would throw, so a test can also
 * expect false.
 */
const sees = (text: string) => !!screen.queryByText(text);

/**
 * Publishes the songs' places. The service scores the predictions later, and `announce` tells the
 * app when it has.
 */
const decide = () =>
  act(() => {
    // `pr` stays 0, so the places are known but competition 3 isn't scored yet. `announce` sends
    // 3.
    dispatch(getStateSuccess({ c: { p: [], pr: 0 } }));
    const results = PICKS.map((eid, at) => ({ eid, cid: 3, dn: 0, fp: at + 1, nr: 2 }));
    dispatch(getResultsSuccess({ seasonId: 5, version: 1, results }));
  });
const announce = () => act(() => void dispatch(getStateSuccess({ c: { p: [], pr: 3 } })));

beforeEach(() => {
  // The clock must be fake before signing in, or timers started there would run in real time.
  jest.useFakeTimers();
  [told, isDown] = [COMPLETE, false];
  // The answer is worked out at each request, so a test can change `told` or `isDown` after
  // rendering.
  sent = startFakeServices(({ url }) => {
    if (isDown) return { status: 503 };
    if (url.endsWith('/get')) return { sealed: { 3: told, score: { ordertotal: 31 } } };
    // Vera's total is 9 until `told` has a result and 40 afterwards, so a test can tell old
    // answers from new ones.
    if (url.endsWith('/predictions'))
      return { sealed: { vera: { 3: told, score: { ordertotal: told.result ? 40 : 9 } } } };
    return { sealed: { status: 'success' } };
  }, heatState());
  signIn('lo', { friends: { vera: { userId: 'vera', state: 'FRIENDS' } } });
  dispatch(getUserPredictionsSuccess('lo', { 3: COMPLETE }));
});
afterEach(async () => {
  dispatch(userLoggedOut());
  // A minute passes while the clock is still fake, so that timers left over from this test don't
  // fire in the next one.
  await pass(60_000);
  jest.useRealTimers();
});

test('whoever waits for the result sees it come, even if the service needs a while', async () => {
  render(<PredictionCompetitionView cid={3} />, { wrapper });
  decide();
  await passes(30_000);
  expect(sees('Väntar på rättning')).toBe(true);
  announce();
  await passes(100);
  expect(sees('Väntar på rättning')).toBe(true);
  told = JUDGED;
  // The reading after `announce` still found no result. The next one comes after the first pause,
  // `PACE.first`, which is 5000 ms.
  await passes(5000);
  expect([sees('Väntar på rättning'), sees('Resultat')]).toEqual([false, true]);
});

test.each([
  [1, 2],
  [10, 5],
  [180, 5],
])('a result that takes %i minutes shows %i minutes later at most', async (minutes, most) => {
  render(<PredictionCompetitionView cid={3} />, { wrapper });
  decide();
  announce();
  // Only requests after the announcement count. For 180 minutes the limit is 7 + 60 = 67: pauses
  // of five minutes make 36 readings, and the shorter ones at the start add a few.
  const before = sent.length;
  await passes(minutes * 60_000);
  // Hundreds of thousands of phones wait for their result, so each may ask only a few times.
  expect(sent.length - before).toBeLessThanOrEqual(7 + minutes / 3);
  told = JUDGED;
  await passes(most * 60_000);
  expect(sees('Resultat')).toBe(true);
});

test('friends have no score until they are judged, and then the right one', async () => {
  renderHook(useFriendsResults, { wrapper });
  const scores = () => getPredictingFriends(getState(), 3).map(({ score }) => score);
  const totals = () => getFriendsPredictionsTable(getState()).map((row) => row.ordertotal);
  await passes(100);
  decide();
  // Vera has predicted, so she is in the list, but without a result her score is undefined rather
  // than zero.
  expect([scores(), totals()]).toEqual([[undefined], [9]]);
  told = JUDGED;
  announce();
  // No pause is needed here: a change of `scored` restarts the effect in `useFriendsResults`,
  // which reads anew.
  await passes(100);
  expect([scores(), totals()]).toEqual([[{ correct: 3, points: 31 }], [40]]);
});

test('nobody is told that no friend has predicted before the service has said so', async () => {
  const Tab = () => {
    useFriendsResults();
    return <FriendsCompetitionView cid={3} />;
  };
  const isEmpty = () => !!screen.queryByText(/^Hittar du inte dina vänner/);
  [told, isDown] = [{}, true];
  render(<Tab />, { wrapper });
  await passes(1000);
  // The first value proves that the app has asked. Without it, the missing text could just mean
  // that nothing had happened yet.
  expect([sent.length > 0, isEmpty()]).toEqual([true, false]);
  isDown = false;
  await passes(60_000);
  expect(isEmpty()).toBe(true);
});

test('a prediction is registered only once the service has it', async () => {
  render(<NextPred />, { wrapper });
  expect(sees('Din tippning är registrerad.')).toBe(true);
  isDown = true;
  // Places 1 and 7 get two different songs, and then the pick for place 1 is made while the
  // service is down, so it can't arrive.
  act(() => void dispatch(getUserPredictionsSuccess('lo', { 3: { ...COMPLETE, 7: 301, 1: 307 } })));
  act(() => void dispatch(pickSong(3, 1, 307)));
  await passes(100);
  expect([sees('Din tippning är registrerad.'), sees('Din tippning skickas …')]).toEqual([
    false,
    true,
  ]);
  isDown = false;
  // Nothing is picked again, so the app has to repeat the sending by itself.
  await passes(10_000);
  expect(sees('Din tippning är registrerad.')).toBe(true);
});
