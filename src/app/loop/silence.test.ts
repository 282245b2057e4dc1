/*
 * Counts the calls that the main loop makes while services are silent, dead, refusing or slow, and
 * checks that hearts still arrive. `start` signs in, runs the loop with the given answers and
 * returns a function that counts the calls so far; the tests move the fake clock and compare two
 * counts. Answers are looked up at each request, so a test can let a service fail or come back by
 * replacing its entry. `afterEach` needs the `stop` that `start` has set, and cancels waiting
 * votes before the real clock returns.
 */
import { getGeoRestriction } from '@/core/contest/appActions';
import { setAppReady, startStopLife } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { voteTries } from '@/voting/state/sending/voteTries';
import { registerVote } from '@/voting/state/voteActions';
import { STATIC_checkGeoRestriction } from '../start/staticActions';
import { signIn, startFakeServices } from '../testing/fakeServices';
import { startMainLoop } from './mainLoop';

jest.mock('@/friends/state/getFriends', () => ({ getFriends: () => async () => {} }));
jest.mock('@/cards/state/getCardTrades', () => ({ lookForTrades: () => async () => {} }));
// The mock replaces the whole module, so it needs each function that other code takes from it, not
// just the one that the loop calls.
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: () => async () => {},
  goOnWithTrophies: () => async () => {},
}));

/**
 * A function that answers a request, not the answer itself.
 */
type Answer = Parameters<typeof startFakeServices>[0];

/**
 * Never settles, so such a call ends only if the app gives it up.
 */
const silent: Answer = () => new Promise(() => {});
const dead: Answer = () => new TypeError('Failed to fetch');
const state: Answer = () => ({ body: { c: { l: 1 }, sv: -1, fv: -1, pv: -1 } });
const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);

let stop: () => void;

/**
 * `answers` has what the services answer, by the last word of the path. `slot` replaces the random
 * number by which the main loop chooses the seconds of its calls.
 */
function start(answers: Record<string, Answer>, slot = 0.7) {
  const wordOf = (url: string) => url.split('/').at(-1)!;
  const sent = startFakeServices((request) => (answers[wordOf(request.url)] ?? dead)(request));
  signIn();
  stop = startMainLoop(globalStore, () => slot);
  globalStore.dispatch(setAppReady(true));
  return (word: string) => sent.filter(({ url }) => wordOf(url) === word).length;
}

beforeEach(() => {
  jest.useFakeTimers();
  // Some pauses depend on chance. Here they are always equally long.
  jest.spyOn(Math, 'random').mockReturnValue(0.5);
});
afterEach(async () => {
  stop();
  await seconds(30);
  // `voteTries` is shared by all tests here, so a try left waiting could reach into the next one.
  voteTries.cancel();
  jest.useRealTimers();
});

test('while the state file is silent no polls pile up, and failed hearts still leave', async () => {
  const polls: number[] = [];
  const answers: Record<string, Answer> = {
    state: (request) => (polls.push(Date.now()), silent(request)),
  };
  start(answers);
  globalStore.dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  // `set` has no entry yet, so each call with the heart fails, and the heart must stay in the
  // pipe.
  await seconds(45);
  expect(globalStore.getState().votes.votePipe.lo).toHaveLength(1);
  answers.set = () => ({ sealed: { status: 'success' } });
  await seconds(10);
  expect(globalStore.getState().votes.votePipe.lo).toEqual([]);
  const gaps = polls.slice(1).map((at, index) => at - polls[index]);
  // The loop polls at the start and comes to second 7 eight seconds later. A gap of at least ten
  // shows that this turn was left out, as the first poll was still open. At most twenty shows that
  // a silent poll is given up in time for a later turn.
  expect(Math.min(...gaps)).toBeGreaterThanOrEqual(10_000);
  expect(Math.max(...gaps)).toBeLessThanOrEqual(20_000);
});

test('an idle viewer asks for the state six times a minute, and no more for the ping', async () => {
  const asked = start({ state, ping: () => ({ body: { status: 'ok' } }) });
  await globalStore.dispatch(STATIC_checkGeoRestriction());
  // Lets the poll at the start go by, which would otherwise make a seventh.
  await seconds(5);
  const before = asked('state');
  await seconds(60);
  expect([asked('state') - before, asked('ping')]).toEqual([6, 1]);
});

test('a silent features file is asked for once at a time, and holds up no poll', async () => {
  const asked = start({
    state: () => ({ body: { c: {}, sv: -1, fv: 2, pv: -1 } }),
    features: silent,
  });
  await seconds(29);
  // Polls leave about 0, 8, 18 and 28 seconds after the start. Each answer has `fv: 2`, yet the
  // open call for the features isn't repeated.
  expect([asked('state'), asked('features')]).toEqual([4, 1]);
});

test.each<[string, Answer, boolean]>([
  ['a dead network', dead, false],
  ['silence', silent, false],
  ['status 503', () => ({ status: 503 }), false],
  ['status 403', () => ({ status: 403 }), true],
  ['an answer without a status', () => ({ body: {} }), true],
])('a ping that meets %s', async (_what, ping, isRefusal) => {
  const answers = { state, ping };
  const asked = start(answers);
  void globalStore.dispatch(STATIC_checkGeoRestriction());
  await seconds(10);
  // A refusal, or an answer without a status, counts as being abroad. A lost ping says nothing
  // about the place.
  expect(globalStore.getState().app.geoRestricted).toBe(isRefusal);
  // Set the mark by hand, so that only another ping can clear it. After an answered poll the loop
  // repeats a lost ping, which now succeeds. A refused ping has had its answer, so it isn't
  // repeated and the mark stays.
  globalStore.dispatch(getGeoRestriction(true));
  answers.ping = () => ({ body: { status: 'ok' } });
  await seconds(10);
  expect(globalStore.getState().app.geoRestricted).toBe(isRefusal);
  const before = asked('ping');
  await seconds(60);
  expect(asked('ping')).toBe(before);
});

const heart = () => globalStore.dispatch(registerVote(301, 'lo', 3, 1, 'v'));

// The number is how many seconds the hearts may still take once the service is back. The next song
// needs a poll first, which may be ten seconds away. In the background the loop doesn't run, so
// `update` has to send them at once.
test.each<[string, (answers: Record<string, Answer>) => void, number]>([
  ['another heart', heart, 25],
  [
    'the next song',
    (answers) =>
      (answers.state = () => ({ body: { c: { l: 1, o: 302 }, sv: -1, fv: -1, pv: -1 } })),
    30,
  ],
  ['the viewer leaves the app', () => globalStore.dispatch(startStopLife(false)), 1],
  [
    'a ring was full when they left',
    () => (globalStore.dispatch(startStopLife(false)), heart()),
    1,
  ],
])('hearts wait ever longer for a service in trouble, until %s', async (_what, happens, limit) => {
  const answers: Record<string, Answer> = { state, set: () => ({ status: 503 }) };
  const asked = start(answers);
  heart();
  // Four minutes of failures let the pauses grow. Then at most five tries may fall into two
  // minutes, though these have twelve rounds.
  await seconds(240);
  const before = asked('set');
  await seconds(120);
  const tries = asked('set');
  expect(tries - before).toBeLessThanOrEqual(5);
  // Let the service come back just after another failure, when the next try is farthest away.
  while (asked('set') === tries) await seconds(1);
  answers.set = () => ({ sealed: { status: 'success' } });
  happens(answers);
  await seconds(limit);
  const { votePipe, voteQueue } = globalStore.getState().votes;
  expect([votePipe.lo, voteQueue.lo]).toEqual([[], []]);
});

/** The ways in which an overloaded vote service fails. */
const TROUBLES: [string, Answer][] = [
  ['says so', () => ({ status: 503 })],
  ['resets connections', dead],
  ['says nothing', silent],
];

test.each(TROUBLES)(
  'in the last minute before a planned end, hearts leave often for a service that %s',
  async (_what, set) => {
    const n = { v: 0, ts: Date.now() + 330_000 };
    const asked = start({
      state: () => ({ body: { c: { l: 1 }, n, sv: -1, fv: -1, pv: -1 } }),
      set,
    });
    heart();
    // At second 270 one minute is left until the planned end at 330, and the heart has failed
    // since the start. The pauses must have become short again: at least three calls, but no more
    // than one in five seconds on average.
    await seconds(270);
    const before = asked('set');
    await seconds(60);
    expect(asked('set') - before).toBeGreaterThanOrEqual(3);
    expect(asked('set') - before).toBeLessThanOrEqual(12);
  },
);

test('in the minute after an end they leave as often, as long as the service takes them', async () => {
  let c: object = { l: 1, v: 1, r: '1:' };
  const asked = start({
    state: () => ({ body: { c, sv: -1, fv: -1, pv: -1 } }),
    set: () => ({ status: 503 }),
  });
  await seconds(5);
  heart();
  await seconds(60);
  // This end comes without a plan, so the app learns of it from the next poll, within the ten
  // seconds below.
  c = { l: 1, v: 0, r: '1:a' };
  await seconds(10);
  const before = asked('set');
  await seconds(50);
  expect(asked('set') - before).toBeGreaterThanOrEqual(5);
  // By now more than a minute has passed since the app read of the end, so the pauses may be long
  // again.
  await seconds(30);
  const later = asked('set');
  await seconds(120);
  expect(asked('set') - later).toBeLessThanOrEqual(5);
});

/**
 * Gives one heart at each time in `gifts`, in seconds before a planned change. The vote service
 * needs `takes` seconds for each answer. In the result, `left` lists when calls with hearts were
 * sent, and `taken` is when the service had taken all hearts. These times are in seconds after the
 * change, and negative before it.
 */
async function giveBefore(change: object, gifts: number[], slot: number, takes = 0.1) {
  const end = Date.now() + 90_000;
  const sinceEnd = () => Math.round((Date.now() - end) / 100) / 10;
  const c = { l: 1, v: 1, c: 3, r: '1:', o: 301 };
  const left: number[] = [];
  // The plan is in the file until its time has come, and `n` is false from then on.
  const body = () => ({ c, n: Date.now() < end && { ...change, ts: end }, sv: -1, fv: -1, pv: -1 });
  const set: Answer = () => {
    left.push(sinceEnd());
    return wait(takes * 1000).then(() => ({ sealed: { status: 'success' } }));
  };
  start({ state: () => ({ body: body() }), set }, slot);
  await seconds(30);
  for (const [index, gift] of gifts.entries()) {
    // Waits for the difference to the gift before. The change is 60 seconds away at first, so
    // `[10.5, 2.5]` means waits of 49.5 and 8 seconds. The gifts must therefore be in falling
    // order, and below 60.
    await seconds((gifts[index - 1] ?? 60) - gift);
    heart();
  }
  const isWaiting = () => {
    const { voteQueue, votePipe } = globalStore.getState().votes;
    return voteQueue.lo?.length || votePipe.lo?.length;
  };
  // Hearts count as taken when both the queue and the pipe are empty. This loop has no limit of
  // its own.
  while (isWaiting()) await seconds(0.1);
  return { left, taken: sinceEnd() };
}

/**
 * Ten phones, one for each second of a round: 0.05 gives second 0, and 0.95 gives 9.
 */
const SLOTS = [0.05, 0.15, 0.25, 0.35, 0.45, 0.55, 0.65, 0.75, 0.85, 0.95];

test.each([{ v: 0 }, { vc: '[301]' }, { r: '1:a' }, { c: 4 }, { l: 0 }])(
  'the last hearts before %j leave in time, and not all phones’ at once',
  async (change) => {
    const seen = new Set<number>();
    for (const slot of SLOTS) {
      const { left } = await giveBefore(change, [10.5, 2.5], slot);
      // The last heart leaves the moment it is given, without waiting for a turn. The first leaves
      // at least five seconds before the end, at a second that depends on the phone.
      expect(left.at(-1)).toBe(-2.5);
      expect(left[0]).toBeLessThanOrEqual(-5);
      seen.add(Math.round(left[0]));
      // `giveBefore` starts a loop each time, and `afterEach` would end just the last one.
      stop();
    }
    expect(seen.size).toBeGreaterThanOrEqual(5);
  },
);

test('before a new song on stage, hearts wait for their slot as always', async () => {
  // The hearts' second is 5 here, which last comes about four seconds before the change. A heart
  // given 2.5 seconds before has missed it. A new song doesn't end the voting, so nothing hurries
  // it.
  const { left } = await giveBefore({ o: 302 }, [2.5], 0.05);
  expect(left[0]).toBeGreaterThan(0);
});

test('a slow service is given its time: the last hearts are taken when it answers', async () => {
  const { left, taken } = await giveBefore({ v: 0 }, [6], 0.85, 25);
  // The first call leaves at -6 and is answered 25 seconds later, at 19. The call at 2 would be
  // answered at 27, so the late answer to the first must still count.
  expect(left).toEqual([-6, 2]);
  expect(taken).toBeCloseTo(19, 0);
});

test.each(TROUBLES)(
  'a viewer who goes on voting asks a service that %s less often than the polls',
  async (_what, set) => {
    const asked = start({ state, set });
    for (let minute = 0; minute < 3; minute++) {
      const before = asked('set');
      for (let second = 0; second < 60; second += 5) {
        heart();
        await seconds(5);
      }
      // The first minute isn't checked, as the pauses are still growing. Later, twelve hearts a
      // minute may cause at most four calls, while the loop polls six times.
      if (minute) expect(asked('set') - before).toBeLessThanOrEqual(4);
    }
  },
);
