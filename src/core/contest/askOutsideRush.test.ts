/*
 * Checks on a fake clock when a request leaves. Each test starts from a show whose end is planned
 * five seconds ahead, then moves the clock and counts the calls of one shared mock.
 */
import { startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { globalStore } from '../store/globalStore';
import { askOutsideRush } from './askOutsideRush';
import { getStateSuccess, setNextStateAsCurrent } from './appActions';

const { dispatch } = globalStore;
const ask = jest.fn();

beforeEach(() => {
  jest.useFakeTimers({ now: 1e12 });
  // Makes the random wait 0.7 of ten seconds, the 7000 expected below.
  jest.spyOn(Math, 'random').mockReturnValue(0.7);
  ask.mockClear();
  startFakeServices(() => ({}));
  dispatch(getStateSuccess({ c: { l: 1 }, n: { l: 0, ts: 1e12 + 5000 } }));
});
afterEach(() => jest.useRealTimers());

/** Lets the planned change come, which ends the show. */
async function ends() {
  await pass(5000);
  dispatch(setNextStateAsCurrent());
  // Still within the 2000 ms that count as recent; 3000 more make 3300, which is past them.
  await pass(300);
}

test.each<[string, () => unknown, number]>([
  ['because of a planned change waits for its turn', ends, 7000],
  ['some time after that leaves at once', () => ends().then(() => pass(3000)), 0],
  [
    'after a change that nobody has planned leaves at once',
    () => dispatch(getStateSuccess({ c: { l: 0 } })),
    0,
  ],
])('what a phone asks %s', async (_what, happens, pause) => {
  await happens();
  askOutsideRush(ask);
  // Stops at 6999 of 7000, so a call that comes too early is noticed.
  await pass(Math.max(0, pause - 1));
  expect(ask).toHaveBeenCalledTimes(pause ? 0 : 1);
  await pass(1);
  expect(ask).toHaveBeenCalledTimes(1);
});

test('whoever has nothing to see yet is served at once, and whoever has left asks nothing', async () => {
  await ends();
  askOutsideRush(ask)();
  // Outlasts the wait of 7000, so only a cancelled call stays away.
  await pass(10_000);
  expect(ask).not.toHaveBeenCalled();
  askOutsideRush(ask, true);
  expect(ask).toHaveBeenCalledTimes(1);
});
