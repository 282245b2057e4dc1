import { setAppReady } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { registerVote } from '@/voting/state/voteActions';
import { STATIC_checkGeoRestriction } from '../start/staticActions';
import { signIn, startFakeServices } from '../testing/fakeServices';
import { startMainLoop } from './mainLoop';

jest.mock('@/friends/state/getFriends', () => ({ getFriends: () => async () => {} }));
jest.mock('@/cards/state/getCardTrades', () => ({ lookForTrades: () => async () => {} }));
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: () => async () => {},
  goOnWithTrophies: () => async () => {},
}));

type Answer = Parameters<typeof startFakeServices>[0];

const silent: Answer = () => new Promise(() => {});
const dead: Answer = () => new TypeError('Failed to fetch');
const state: Answer = () => ({ body: { c: { l: 1 }, sv: -1, fv: -1, pv: -1 } });
const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);

let stop: () => void;

/** The real loop, with services that answer by the last word of their path. */
function start(answers: Record<string, Answer>) {
  const wordOf = (url: string) => url.split('/').at(-1)!;
  const sent = startFakeServices((request) => (answers[wordOf(request.url)] ?? dead)(request));
  signIn();
  stop = startMainLoop(globalStore, () => 0.7);
  globalStore.dispatch(setAppReady(true));
  return (word: string) => sent.filter(({ url }) => wordOf(url) === word).length;
}

beforeEach(() => {
  jest.useFakeTimers();
  // Chance makes some pauses longer than others.
  jest.spyOn(Math, 'random').mockReturnValue(0.5);
});
afterEach(async () => {
  stop();
  await seconds(30);
  jest.useRealTimers();
});

test('while the state file is silent no polls pile up, and failed hearts still leave', async () => {
  const polls: number[] = [];
  const answers: Record<string, Answer> = {
    state: (request) => (polls.push(Date.now()), silent(request)),
  };
  start(answers);
  globalStore.dispatch(registerVote(301, 'lo', 3, 1, 'v'));
  await seconds(45);
  expect(globalStore.getState().votes.votePipe.lo).toHaveLength(1);
  answers.set = () => ({ sealed: { status: 'success' } });
  await seconds(10);
  expect(globalStore.getState().votes.votePipe.lo).toEqual([]);
  const gaps = polls.slice(1).map((at, index) => at - polls[index]);
  expect(Math.min(...gaps)).toBeGreaterThanOrEqual(10_000);
  expect(Math.max(...gaps)).toBeLessThanOrEqual(20_000);
});

test('an idle viewer asks for the state six times a minute, and no more for the ping', async () => {
  const asked = start({ state, ping: () => ({ body: { status: 'ok' } }) });
  await globalStore.dispatch(STATIC_checkGeoRestriction());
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
  expect([asked('state'), asked('features')]).toEqual([4, 1]);
});

test.each<[string, Answer, boolean]>([
  ['a dead network', dead, false],
  ['silence', silent, false],
  ['status 503', () => ({ status: 503 }), false],
  ['status 403', () => ({ status: 403 }), true],
  ['an answer without a status', () => ({ body: {} }), true],
])('a ping that meets %s', async (_what, ping, staysClosed) => {
  const answers = { state, ping };
  const asked = start(answers);
  void globalStore.dispatch(STATIC_checkGeoRestriction());
  await seconds(10);
  expect(globalStore.getState().app.geoRestricted).toBe(true);
  answers.ping = () => ({ body: { status: 'ok' } });
  await seconds(10);
  expect(globalStore.getState().app.geoRestricted).toBe(staysClosed);
  const before = asked('ping');
  await seconds(60);
  expect(asked('ping')).toBe(before);
});
