/*
 * Runs the real main loop on a fake clock against a fake state file, and checks when, and how
 * often, the contest's state changes on screen. `begins` publishes a state and a plan, `answerOf`
 * serves what `published` holds at that moment, and `look` adds each new state to `seen`. The
 * tests then move the clock with `seconds` and compare `seen`, the calls in `sent` or the store.
 * They share these variables, so `beforeEach` resets them before a test calls `begins`, and
 * `afterEach` ends the loop.
 */
import { currentUser } from '@/backend/user/currentUser';
import { profileUpdated } from '@/backend/user/userEvents';
import { updateTS } from '@/core/contest/appActions';
import type { ContestState } from '@/core/contest/contestState';
import { setAppReady, startStopLife } from '@/core/life/lifeActions';
import { setHistory } from '@/core/navigation/globalHistory';
import { createGlobalStore, globalStore, storeOf } from '@/core/store/globalStore';
import { unchecked } from '@/core/values/unchecked';
import { wait } from '@/core/values/wait';
import { lineupFile } from '@/lineup/state/testSeason';
import { rootReducer } from '../store/rootReducer';
import { signIn, startFakeServices, type Answer } from '../testing/fakeServices';
import { startMainLoop } from './mainLoop';

// The loop's duty to read friends takes any result but `false` as done, so `undefined` is enough
// here.
jest.mock('@/friends/state/getFriends', () => ({ getFriends: () => async () => {} }));
jest.mock('@/cards/state/getCardTrades', () => ({ lookForTrades: () => async () => {} }));

/*
 * A planned change of the contest. Each phone makes it by itself at the planned second, though the
 * state file may still have the old state for a while.
 */

const { dispatch, getState } = globalStore;
const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);
/**
 * A plan may name just the fields that change: `{ v: 0, r: '1:a' }` ends the round and leaves the
 * rest of `SHOW` as it is.
 */
const SHOW = { l: 1, v: 1, s: 5, c: 3, p: [3], pr: 2, o: 304, vc: [301], r: '1:' };

/** What is published, and how long an answer takes. */
let published: { c: object; n?: object };
let takes: number;
let isDown: boolean;
let sent: ReturnType<typeof startFakeServices>;
let end = () => {};
const navigate = jest.fn();

async function answerOf(url: string): Promise<Answer> {
  if (isDown) return new TypeError('Failed to fetch');
  if (/\/6\//.test(url)) return { body: { lineup: lineupFile({ seasonId: 6 }), current: false } };
  if (!url.endsWith('/state')) return { sealed: { status: 'success' } };
  // The copy is made before the wait, so a slow answer has what was published when the app asked,
  // not what is published when it arrives.
  const body = { ...published, sv: -1, fv: -1, pv: -1 };
  await wait(takes);
  return { body };
}

/** Every state of the contest that a screen could see. */
const seen: ContestState[] = [];
/**
 * Leaves out `ts`, so that a state which differs in nothing else doesn't count as a change.
 */
function look() {
  const { ts: _, ...current } = getState().app.state.current;
  if (JSON.stringify(current) !== JSON.stringify(seen.at(-1))) seen.push(current);
}

/**
 * With 0.3 the loop polls in second 3 of each round. Together with the poll at the start, the file
 * is read about 0, 4, 14 and 24 seconds after the beginning.
 */
function begin() {
  // Subscribe `look` before the main loop, because screens also hear of a change before the loop
  // does.
  const ends = [globalStore.subscribe(look), startMainLoop(globalStore, () => 0.3)];
  end = () => ends.forEach((one) => one());
  dispatch(setAppReady(true));
}

/** Lo opens the app. The state file has `c` now, and plans the change to `n` in `later` seconds. */
async function begins(later: number, n: object, c: object = SHOW) {
  published = { c, n: { ...n, ts: Date.now() + later * 1000 } };
  begin();
  await seconds(5);
  // Keep just the latest state, so that `seen[0]` is the one before the change. Five seconds have
  // passed by now: a change planned for 20 is 15 away.
  seen.splice(0, seen.length - 1);
}

beforeEach(() => {
  jest.useFakeTimers({ now: 1_800_000_000_000 });
  seen.length = 0;
  setHistory(unchecked({ location: { pathname: '/vote' }, navigate }));
  navigate.mockClear();
  [takes, isDown] = [0, false];
  sent = startFakeServices(({ url }) => answerOf(url));
  signIn();
});
// End the loop first, or it would go on polling during these 30 seconds, in which open calls and
// pauses run out on the fake clock.
afterEach(async () => {
  end();
  await seconds(30);
  jest.useRealTimers();
});

const BEFORE_SHOW = { ...SHOW, l: 0, v: 0, r: '1:b' };

// The last column has just the fields that may differ afterwards. All others must stay as they
// were.
test.each<[string, object, object, ContestState]>([
  ['the show begins', BEFORE_SHOW, SHOW, { live: true, voting: true, roundMode: null }],
  ['the vote opens', { ...SHOW, v: 0 }, { v: 1 }, { voting: true }],
  ['the next song is on stage', SHOW, { o: 305 }, { onStage: 305 }],
  ['the vote for a song closes', SHOW, { vc: '[301,302]' }, { votingClosed: [301, 302] }],
  ['a round is over', SHOW, { v: 0, r: '1:a' }, { voting: false, roundMode: 'a' }],
  ['the second round begins', { ...SHOW, r: '1:a' }, { r: '2:' }, { round: 2, roundMode: null }],
  ['the predictions close', SHOW, { p: [4] }, { availPredictions: [4] }],
  ['the predictions are judged', SHOW, { pr: 3 }, { predictionResults: 3 }],
  ['the show ends', SHOW, { l: 0, c: 4 }, { live: false, competitionNr: 4 }],
])('%s once, though the file comes late and answers are slow', async (_what, c, n, after) => {
  takes = 2500;
  await begins(20, n, c);
  await seconds(14.9);
  expect(seen).toHaveLength(1);
  await seconds(0.2);
  expect(seen).toHaveLength(2);
  expect(seen[1]).toEqual({ ...seen[0], ...after });
  // The file still has the old state and a plan that is now in the past. Reading it again mustn't
  // take the change back.
  await seconds(25);
  published = { c: { ...c, ...n } };
  await seconds(25);
  expect(seen).toHaveLength(2);
});

test('a change that a newer file postpones is taken back', async () => {
  await begins(10, { o: 305 });
  // This is second 11, one after the change. The poll at about 14 reads the old song with a plan
  // for second 31, so 304 returns until then.
  await seconds(6);
  published.n = { o: 305, ts: Date.now() + 20_000 };
  await seconds(25);
  expect(seen.map(({ onStage }) => onStage)).toEqual([304, 305, 304, 305]);
});

test('a new season opens its screen once, and has its line-up before the file names it', async () => {
  // Without a favorite now, the null at the end would prove nothing.
  dispatch(profileUpdated({ favoriteThisYear: 31 }));
  await begins(10, { s: 6, c: 1 });
  await seconds(40);
  // The mocked `navigate` leaves the path at `/vote`, so the check of the path in
  // `leadToNewSeason` can't hide a second call.
  expect(navigate.mock.calls).toEqual([['/seasonschange']]);
  expect(getState().lineup.version).toEqual({ 6: 10 });
  const asked = (end: string) => sent.filter(({ url }) => url.endsWith(end)).length;
  // The app mustn't log in now. The login service may still have the hearts of the last season, and
  // they would count for the new songs.
  expect([asked('6/combined'), asked('/login')]).toEqual([1, 0]);
  expect(currentUser(getState())?.favoriteThisYear).toBeNull();
});

test('whoever takes the phone out of a pocket sees what has begun, before any answer', async () => {
  await begins(20, SHOW, BEFORE_SHOW);
  dispatch(startStopLife(false));
  isDown = true;
  await seconds(60);
  // No time passes between this and the check, so the change must be made within the dispatch, by
  // `followPlan` in `update`.
  dispatch(startStopLife(true));
  expect(getState().app.state.current.live).toBe(true);
});

test('so does whoever opens the app anew, or has needed long to sign in', async () => {
  await begins(20, SHOW, BEFORE_SHOW);
  end();
  isDown = true;
  await seconds(60);
  // A new store with the old state stands for another run of the app. `startMainLoop` has to make
  // the overdue change itself, as no answer can come.
  createGlobalStore(storeOf(rootReducer, getState()));
  begin();
  expect(getState().app.state.current.live).toBe(true);
});

test('a phone whose clock is fast goes on with the others, once a login has told the time', async () => {
  await begins(300, SHOW, BEFORE_SHOW);
  // This moves the clock without running timers. The plan, 295 seconds away, now seems long
  // overdue.
  jest.setSystemTime(Date.now() + 600_000);
  await seconds(10);
  expect(getState().app.state.current.live).toBe(true);
  dispatch(updateTS(Date.now() - 600_000));
  await seconds(0.1);
  expect(getState().app.state.current.live).toBe(false);
  // About 305 seconds have really passed since the beginning, so the change planned for 300 is due
  // by the right clock too.
  await seconds(290);
  expect(getState().app.state.current.live).toBe(true);
});
