/*
 * Checks when the main loop asks for what, with fake timers and the real reducer. Requests are
 * mocked as actions that carry a name. The store made in `start` writes these names into
 * `mockCalls` instead of reducing them, so `told` can count them, while other actions change the
 * state as usual. No request brings an answer, so a test dispatches `getStateSuccess` itself to
 * play the result of a poll. Before each test the list is emptied and a new loop starts for a
 * signed-in user.
 */
import { profileUpdated, userLoggedIn } from '@/backend/user/userEvents';
import { getGeoRestriction, getStateSuccess, updateTS } from '@/core/contest/appActions';
import { connectionState, setAppReady, startStopLife } from '@/core/life/lifeActions';
import type { Action } from '@/core/store/actions';
import { createGlobalStore, storeOf, type AppStore } from '@/core/store/globalStore';
import { unchecked } from '@/core/values/unchecked';
import { registerVote } from '@/voting/state/voteActions';
import { rootReducer } from '../store/rootReducer';
import { stateAfter } from '../testing/stateAfter';
import { startMainLoop } from './mainLoop';

/**
 * Jest moves `jest.mock` above the imports, and lets its factories use outside variables only if
 * their names begin with `mock`.
 */
const mockCalls: string[] = [];
/**
 * This must stay a function declaration: the factories call it while the imports load, before the
 * constants here have values.
 */
function mockCall(name: string) {
  return () => ({ type: 'IGNORE', name });
}

jest.mock('../start/staticActions', () => ({
  STATIC_getState: mockCall('state'),
  STATIC_checkGeoRestriction: mockCall('ping'),
}));
jest.mock('@/friends/state/getFriends', () => ({ getFriends: mockCall('friends') }));
jest.mock('@/cards/state/getCardTrades', () => ({ lookForTrades: mockCall('cards') }));
jest.mock('@/voting/state/sending/sendVotes', () => ({ sendVotes: mockCall('votes') }));
jest.mock('@/predictions/state/saveLocalPrediction', () => ({
  sendWaitingPredictions: mockCall('predictions'),
}));
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: mockCall('achievements'),
  goOnWithTrophies: mockCall('deeds'),
}));

let store: AppStore;
let stop: () => void;
/**
 * The async variant also lets promises go on between the timers.
 */
const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);
const told = (name: string) => mockCalls.filter((call) => call === name).length;
const dispatch = (action: Action) => store.dispatch(action);

/** Changes something that the loop watches, which starts the loop. */
const wake = () => dispatch(profileUpdated({}));

/**
 * `voteQueue` plays hearts that an earlier run has left. A test that calls this itself first stops
 * the loop that `beforeEach` has started.
 */
function start(voteQueue = {}) {
  stop?.();
  const empty = stateAfter();
  const before = { ...empty, votes: { ...empty.votes, voteQueue } };
  const real = storeOf(rootReducer, before);
  store = {
    ...real,
    dispatch: unchecked((action: Action & { name?: string }) => {
      // Only mocked requests have a name. They are noted and resolve at once, without reaching the
      // reducer.
      if (!action.name) return real.dispatch(action);
      mockCalls.push(action.name);
      return Promise.resolve();
    }),
  };
  createGlobalStore(store);
  dispatch(userLoggedIn({ userId: 'lo' }));
  dispatch(setAppReady(true));
  // The fixed 0.7 replaces the random draw, so the slots are the same in each run: the tests
  // expect the poll shortly after second 7.5 and the hearts after second 2.5.
  stop = startMainLoop(store, () => 0.7);
}

beforeEach(() => {
  jest.useFakeTimers({ now: 1_800_000_000_000 });
  mockCalls.length = 0;
  start();
});
// The loop stops while the fake timers are still in place, because its timers belong to them.
afterEach(() => {
  stop();
  jest.useRealTimers();
});

// One poll comes at the start, the second between 7.52 and 8.52 seconds. Twenty seconds more hold
// two rounds, which makes four.
test('the state is read at the start and then once a round, in the slot that was drawn', async () => {
  wake();
  await seconds(0.02);
  expect(told('state')).toBe(1);
  await seconds(7.5);
  expect(told('state')).toBe(1);
  await seconds(1);
  expect(told('state')).toBe(2);
  await seconds(20);
  expect(told('state')).toBe(4);
});

test('with nothing new to start it, the loop starts by itself after a round', async () => {
  await seconds(9.9);
  expect(told('state')).toBe(0);
  await seconds(0.2);
  expect(told('state')).toBe(1);
});

const file = (n: object | undefined, c = {}) => ({ c: { s: 5, c: 3, o: 304, ...c }, n });
const onStage = () => store.getState().app.state.current.onStage;

// The device is two minutes ahead of the server. The plan is due 4.3 seconds from now in server
// time, so 305 isn't there after 4.2 seconds but is after 4.4. By the device's clock, it would
// seem long overdue.
test('the next state comes when the server says so, whatever the clock of the device', async () => {
  dispatch(updateTS(Date.now() - 120_000));
  await seconds(0.5);
  dispatch(getStateSuccess(file({ o: 305, ts: Date.now() - 120_000 + 4300 })));
  await seconds(4.2);
  expect(onStage()).toBe(304);
  await seconds(0.2);
  expect(onStage()).toBe(305);
});

// The first plan is due after 0.9 seconds, but the second replaces it after 0.5. Its own time is a
// minute away, so 304 must stay.
test('a plan that a poll has replaced is not followed', async () => {
  dispatch(updateTS(Date.now()));
  await seconds(0.5);
  dispatch(getStateSuccess(file({ o: 305, ts: Date.now() + 900 })));
  await seconds(0.5);
  dispatch(getStateSuccess(file({ o: 306, ts: Date.now() + 60_000 })));
  await seconds(5);
  expect(onStage()).toBe(304);
});

const vote = { entry: 304, vote: 1, type: 'v', round: 1 };
const pipe = () => store.getState().votes.votePipe.lo;

const give = () => dispatch(registerVote(304, 'lo', undefined, 1, 'v'));

// The mocked `sendVotes` never empties the pipe, which looks to the loop like a service that keeps
// failing. Hence the second call, one round later.
test('votes wait for their slot, and go again with each poll while the service fails', async () => {
  wake();
  give();
  await seconds(2.5);
  expect(pipe()).toBeUndefined();
  await seconds(1);
  expect(pipe()).toEqual([vote]);
  expect(told('votes')).toBe(1);
  await seconds(10);
  expect(told('votes')).toBe(2);
});

// No time passes between leaving and the checks, so the loop must send within the dispatch itself.
// At second 1 the hearts' own slot hasn't come yet.
test('in the background nothing is asked, but what was voted or predicted leaves at once', async () => {
  wake();
  give();
  await seconds(1);
  expect(told('predictions')).toBe(1);
  dispatch(startStopLife(false));
  expect(pipe()).toEqual([vote]);
  expect([told('votes'), told('predictions')]).toEqual([1, 2]);
  const polls = told('state');
  await seconds(30);
  expect(told('state')).toBe(polls);
  dispatch(startStopLife(true));
  await seconds(0.1);
  expect(told('state')).toBe(polls + 1);
});

// Nothing advances the clock here, so `startMainLoop` must move and send these hearts before it
// returns.
test('what an earlier run has left goes with the very first call', async () => {
  start({ lo: [vote] });
  expect(pipe()).toEqual([vote]);
  expect(told('votes')).toBe(1);
});

test('votes leave as soon as the connection is back', async () => {
  dispatch(connectionState(false));
  await seconds(1);
  give();
  expect(told('votes')).toBe(0);
  dispatch(connectionState(true));
  expect(pipe()).toEqual([vote]);
  expect(told('votes')).toBe(1);
});

// Twelve seconds of ordinary rounds bring no ping, only the return does. Once the restriction is
// lifted, a new connection adds none.
test('whoever seemed to be abroad is looked for again at each return', async () => {
  dispatch(getGeoRestriction(true));
  wake();
  await seconds(12);
  expect(told('ping')).toBe(0);
  dispatch(startStopLife(false));
  dispatch(startStopLife(true));
  expect(told('ping')).toBe(1);
  dispatch(getGeoRestriction(false));
  dispatch(connectionState(false));
  dispatch(connectionState(true));
  expect(told('ping')).toBe(1);
});

// The poll says round 1, but its plan for round 2 was due three seconds ago. The loop must apply
// it within a millisecond, not wait for the next round.
test('a poll that brings back an old state is put right at once', async () => {
  dispatch(updateTS(Date.now()));
  wake();
  await seconds(0.5);
  dispatch(getStateSuccess(file({ r: '2:', ts: Date.now() - 3000 }, { r: '1:' })));
  await seconds(0.001);
  expect(store.getState().app.state.current.round).toBe(2);
});
