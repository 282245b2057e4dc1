/*
 * Plays through what happens to a viewer's prediction between a press and the service's last word.
 * A pick shows at once, a complete list of seven leaves with `set`, and a `get` asks what is
 * registered when `set` leaves that in doubt. Each test fills `answers`, picks songs in
 * competition 3, moves the fake clock with `pass`, and compares the calls in `sent` with what the
 * store shows. All tests share one store, so each ends by signing out.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { itemQueued } from '@/backend/unfinished/unfinishedSlice';
import { changeLife } from '@/app/testing/phone/life';
import { userLoggedOut } from '@/backend/user/userEvents';
import { getStateSuccess } from '@/core/contest/appActions';
import { serverTime } from '@/core/contest/serverTime';
import { CLEAN_UP } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import { checkForAchievements } from '@/rewards/state/achievements';
import { changeOnItsWay } from './changes';
import { getUserHistory, getUserPrediction as fetchOwn } from './fetchPredictions';
import { getUserPredictionsSuccess, savePrediction } from './predictionActions';
import { pickSong, saveLocalPrediction, sendWaitingPredictions } from './saveLocalPrediction';
import { getUserPrediction, isBeingSent } from './selectors';
import { CHANGES } from './slice';
import { placesOf } from './slots';
import { heatState, PICKS } from './testHeat';

// Jest moves this above the imports, so the code under test gets the mock too. The mock returns a
// thunk, because its result is dispatched.
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: jest.fn(() => async () => null),
}));

const { dispatch, getState } = globalStore;
const SUCCESS = { sealed: { status: 'success' } };
const COMPLETE = placesOf(PICKS);
/** What is left of `PICKS` when the first song moves to the last place. */
const UNFINISHED: (number | false)[] = [false, 303, 302, 304, 305, 306, 301];
const CLOSED: [object] = [{ status: 400, body: { type: 'VOTING_CLOSED' } }];

let sent: SentRequest[];
/** By the name of a call: its answer, and after how many milliseconds the answer comes. */
let answers: Record<string, [answer: object, delay?: number]>;

const nameOf = ({ url }: SentRequest) => url.split('/').at(-1) ?? '';
const calls = () => sent.map(nameOf);
const stored = () => Object.values(getUserPrediction(getState(), 3));
const pick = (place: number, song: number) => void dispatch(pickSong(3, place, song));
/**
 * With nothing in `p`, no competition is open any more.
 */
const closes = () => dispatch(getStateSuccess({ c: { p: [] } }));
const has = (picks: number[]) => dispatch(getUserPredictionsSuccess('lo', { 3: placesOf(picks) }));

beforeEach(() => {
  jest.useFakeTimers();
  answers = {};
  sent = startFakeServices(async (request) => {
    // Answer and delay are read when the call leaves. A test that changes `answers` later affects
    // only later calls, not one that is already on its way.
    const [answer, delay = 0] = answers[nameOf(request)] ?? [SUCCESS];
    await new Promise((resolve) => setTimeout(resolve, delay));
    return answer;
  }, heatState());
  signIn('lo');
});

afterEach(async () => {
  // One test puts the phone in the background, and the life state would otherwise carry over.
  changeLife('active');
  dispatch(userLoggedOut());
  // A prediction that still waits to be sent takes some time to notice that its viewer has signed
  // out. It mustn't disturb the next test.
  await pass(60_000);
  jest.useRealTimers();
});

test('a list with holes is no complete prediction', async () => {
  const picks: number[] = [];
  // This makes an array of length 7 with six holes. Methods such as `every` skip holes, so a check
  // that relies on them would take the list for complete.
  picks[6] = 307;
  await dispatch(saveLocalPrediction(3, picks));
  expect(await dispatch(saveLocalPrediction(99, PICKS))).toBeNull();
  expect([stored()[6], calls()]).toEqual([307, []]);
});

test.each([
  ['is taken', SUCCESS, 307],
  ['is refused', CLOSED[0], undefined],
  ['is taken with a plain text', { body: 'OK' }, 307],
])('the last pick that %s', async (_, answer, kept) => {
  answers.set = [answer];
  // The mock keeps its calls from one case to the next, and the last expectation compares the
  // whole list.
  jest.mocked(checkForAchievements).mockClear();
  has(PICKS.slice(0, 6));
  pick(7, 307);
  // The new pick shows at once, before the service has answered.
  expect([stored()[6], isBeingSent(getState(), 3)]).toEqual([307, true]);
  await pass(10);
  // After a refusal only the six registered picks are left, so there is no seventh value. In
  // either case nothing goes on waiting.
  expect([stored()[6], changeOnItsWay(getState(), 3)]).toEqual([kept, undefined]);
  expect(getState().life.prompt).toBeFalsy();
  expect(jest.mocked(checkForAchievements).mock.calls).toEqual(
    kept ? [[{ cid: 3 }, 'prediction']] : [],
  );
});

test.each<[string, object]>([
  ['without an answer', new Error('gone')],
  ['that a busy service turns away', { status: 503 }],
])('a pick %s stays, also after a restart, until the service has it', async (_, answer) => {
  answers.set = [answer];
  has(PICKS.slice(0, 6));
  pick(7, 307);
  await pass(10);
  dispatch(CLEAN_UP());
  // The service still reports six picks, so the seventh can come only from the change that was
  // kept on the device.
  has(PICKS.slice(0, 6));
  expect(stored()).toEqual(PICKS);
  answers = {};
  await pass(2000);
  expect([calls(), stored()]).toEqual([['set', 'set'], PICKS]);
  expect(changeOnItsWay(getState(), 3)).toBeUndefined();
});

test('an unfinished prediction that an earlier version was about to withdraw is only kept', async () => {
  has(PICKS);
  // Place 1 is empty, so this can't be registered. Its places must move to the unfinished
  // prediction and the waiting item must go, without any call.
  const item = { cid: 3, places: placesOf(UNFINISHED), isComplete: false, at: Date.now() };
  dispatch(itemQueued({ userId: 'lo', name: CHANGES, item }));
  void dispatch(sendWaitingPredictions());
  await pass(100);
  expect([calls(), stored(), changeOnItsWay(getState(), 3)]).toEqual([[], UNFINISHED, undefined]);
});

test('what an earlier version has kept of a finished prediction never hides the whole', async () => {
  const item = { cid: 3, places: COMPLETE, at: Date.now() };
  dispatch(itemQueued({ userId: 'lo', name: CHANGES, item }));
  // Now an unfinished list without place 7 is stored beside the complete change. The complete one
  // has to win, both while it waits and after it is accepted.
  dispatch(savePrediction('lo', 3, placesOf([...PICKS.slice(0, 6), false])));
  expect([stored(), isBeingSent(getState(), 3)]).toEqual([PICKS, true]);
  void dispatch(sendWaitingPredictions());
  await pass(100);
  expect([calls(), stored(), isBeingSent(getState(), 3)]).toEqual([['set'], PICKS, false]);
  // A new pick makes an unfinished list again, and this one does show: 301 moves from place 1 to
  // 7, which empties place 1 and pushes out 307.
  pick(7, 301);
  expect(stored()).toEqual(UNFINISHED);
});

test('an unfinished prediction outlives the next sign-in, and is nobody else’s', async () => {
  pick(2, 303);
  dispatch(CLEAN_UP());
  dispatch(getUserPredictionsSuccess('lo', { 3: false }));
  expect(stored()[1]).toBe(303);
  dispatch(userLoggedOut());
  signIn('otto');
  // Even when asked for lo by name, the selector gives nothing while otto is signed in.
  expect([stored(), Object.values(getUserPrediction(getState(), 3, 'lo'))]).toEqual([[], []]);
  signIn('lo');
  // Another device has registered a complete prediction. Until the competition closes, the
  // unfinished one still shows here.
  has(PICKS);
  expect(stored()[1]).toBe(303);
  closes();
  expect(stored()).toEqual(PICKS);
});

test('two songs that are swapped right before the end leave the registered prediction', async () => {
  has(PICKS);
  pick(7, 301);
  await pass(60_000);
  // A list with an empty place causes no call, however long it waits, so the service still has
  // `PICKS` when the competition closes.
  expect([stored(), calls()]).toEqual([UNFINISHED, []]);
  closes();
  expect(stored()).toEqual(PICKS);
});

test('whoever swaps two songs in vain can go on from there', async () => {
  answers = {
    set: [{ status: 400, body: { type: 'INVALID_INPUT' } }],
    get: [{ sealed: { 3: COMPLETE } }],
  };
  has(PICKS);
  pick(7, 301);
  // The first pick of the swap has emptied place 1 and pushed out 307. This one fills the place,
  // so the list is complete and `set` leaves.
  pick(1, 307);
  await pass(10);
  // After the refusal the viewer is back at the step before the last pick, with place 1 empty, and
  // not at the registered list. That one returns only when the competition closes.
  expect([calls(), stored()]).toEqual([['set', 'get'], UNFINISHED]);
  closes();
  expect(stored()).toEqual(PICKS);
});

test('a first prediction that is changed while it waits, and then refused, gives its picks back', async () => {
  answers.set = [{ status: 400, body: { type: 'INVALID_INPUT' } }, 1000];
  // Six picks are still incomplete and cause no call. The seventh sends the first `set`, whose
  // refusal comes after a second.
  PICKS.slice(0, 6).forEach((song, index) => pick(index + 1, song));
  pick(7, 307);
  await pass(500);
  const changed = [...PICKS].reverse();
  void dispatch(saveLocalPrediction(3, changed));
  expect(stored()).toEqual(changed);
  await pass(5000);
  // Nothing was registered before, so the list falls back to the six picks made before the first
  // `set`, and the reversed list is dropped as well. Place 7 may be left as false, which the
  // filter removes.
  expect(stored().filter(Boolean)).toEqual(PICKS.slice(0, 6));
});

test('who has gone on when a change is refused keeps what is newer', async () => {
  answers = {
    set: [{ status: 400, body: { type: 'INVALID_INPUT' } }, 1000],
    get: [{ sealed: { 3: COMPLETE } }, 1000],
  };
  has(PICKS);
  pick(7, 301);
  pick(1, 307);
  // The refusal has come after 1000 ms, and the `get` that follows it is on its way until about
  // 2000 ms. The next pick falls in between.
  await pass(1500);
  pick(2, 302);
  await pass(5000);
  // 302 has moved from place 3 to place 2 and left place 3 empty. Neither the refusal nor the
  // answer to `get` may undo that.
  expect([calls(), stored()]).toEqual([
    ['set', 'get'],
    [307, 302, false, 304, 305, 306, 301],
  ]);
});

test('a registration got through unheard before the end', async () => {
  const lost: [object] = [new Error('gone')];
  answers = { set: lost, get: lost };
  has(PICKS.slice(0, 6));
  pick(7, 307);
  await pass(2500);
  // The service now says that voting is closed, but an earlier `set` may have arrived although its
  // answer was lost. Only a `get` can tell.
  answers = { set: CLOSED, get: lost };
  await pass(10_000);
  // Nobody knows yet what the service has, so the change must go on waiting.
  expect(changeOnItsWay(getState(), 3)).toBeDefined();
  answers.get = [{ sealed: { 3: COMPLETE } }];
  await pass(60_000);
  expect([stored(), changeOnItsWay(getState(), 3)]).toEqual([PICKS, undefined]);
});

test('a prediction can be changed while its result is empty', async () => {
  // The shape turns an empty result into undefined, so the prediction doesn't count as scored and
  // picks are still accepted.
  answers.get = [{ sealed: { 3: { ...COMPLETE, result: [], orderscore: 0 } } }];
  void dispatch(fetchOwn());
  await pass(10);
  pick(7, 301);
  pick(1, 307);
  expect([stored()[0], isBeingSent(getState(), 3)]).toEqual([307, true]);
  await pass(10);
  expect([calls(), stored()[0]]).toEqual([['get', 'set'], 307]);
});

test('once the competition is closed, a change that nobody judges hides no result', async () => {
  const result = PICKS.map((id) => ({ [id]: 1 }));
  answers = { set: [{ status: 503 }], get: [{ status: 503 }] };
  has(PICKS.slice(0, 6));
  pick(7, 307);
  await pass(10);
  dispatch(getStateSuccess({ c: { p: [], pr: 3 } }));
  dispatch(getUserPredictionsSuccess('lo', { 3: { ...COMPLETE, result } }));
  expect(getUserPrediction(getState(), 3).result).toEqual(result);
  await pass(60_000);
  // No call was ever answered with a decision, yet the change is given up. Otherwise it would
  // cover the scored prediction for good.
  expect(getState().unfinished.waiting.lo?.predictions).toEqual([]);
});

test('once the competition is closed, what the service has is the prediction', async () => {
  answers = { set: [{ status: 503 }], get: [{ sealed: { 3: COMPLETE } }] };
  has(PICKS);
  pick(6, 307);
  // 307 took place 6 and pushed out 306, which now fills place 7. The list is complete again but
  // differs from the registered one.
  pick(7, 306);
  await pass(10);
  expect(stored()).not.toEqual(PICKS);
  closes();
  await pass(60_000);
  expect([stored(), changeOnItsWay(getState(), 3)]).toEqual([PICKS, undefined]);
});

test.each([
  ['leaves an unfinished one alone', [], ['set'], false],
  ['gives way to a complete one', [307], ['set', 'set', 'set'], 307],
])('an acceptance that comes after a later change %s', async (_, more, expected, first) => {
  answers.set = [SUCCESS, 5000];
  has(PICKS.slice(0, 6));
  pick(7, 307);
  await pass(10);
  pick(7, 301);
  for (const song of more) pick(1, song);
  // The first `set` is answered about 5000 ms after it left, and this stops at 4980 ms, just
  // before. The ten seconds below then let the acceptance arrive.
  await pass(4970);
  expect(stored()[0]).toBe(first);
  await pass(10_000);
  // The acceptance is for a list that starts with 301, so it mustn't replace the later choice. An
  // unfinished choice sends nothing more. A complete one is sent beside the first call and once
  // more after it.
  expect([calls(), stored()[0]]).toEqual([expected, first]);
});

describe('the last choice, made while an earlier one is silent', () => {
  const sets = () =>
    sent.filter((one) => nameOf(one) === 'set').map(({ body }) => membersOf(body).prediction);
  const FIRST = placesOf([306, 303, 302, 304, 305, 307, 301]);

  beforeEach(() => {
    // Ten minutes is longer than any of these tests runs, so the call with `FIRST` stays
    // unanswered.
    answers.set = [SUCCESS, 600_000];
    has(PICKS);
    void dispatch(saveLocalPrediction(3, Object.values(FIRST)));
  });

  it('leaves soon after, and once more after the earlier one, which may arrive last', async () => {
    await pass(5000);
    answers = {};
    void dispatch(saveLocalPrediction(3, PICKS));
    await pass(1600);
    expect(sets()).toEqual([FIRST, COMPLETE]);
    // The clock is now 29.6 seconds past the first call, and the last choice isn't repeated yet.
    // Two seconds later it is, because the silent call might still have reached the service after
    // it.
    await pass(23_000);
    expect(sets()).toHaveLength(2);
    await pass(2000);
    expect([sets().at(-1), sets().length]).toEqual([COMPLETE, 3]);
    expect([stored(), changeOnItsWay(getState(), 3)]).toEqual([PICKS, undefined]);
  });

  it('leaves before the phone is in a pocket', async () => {
    await pass(5000);
    void dispatch(saveLocalPrediction(3, PICKS));
    // In the background the timers may stop, so the call that would otherwise wait a moment has to
    // leave in the same instant.
    changeLife('background');
    await pass(0);
    expect(sets()).toEqual([FIRST, COMPLETE]);
  });

  it('is shown as the service has it once it is too late for another call', async () => {
    await pass(5000);
    void dispatch(saveLocalPrediction(3, PICKS));
    await pass(2000);
    closes();
    // The last choice is refused, and `get` shows that `FIRST` was registered after all. The
    // screen must show that one, although the viewer chose otherwise later.
    answers = { set: CLOSED, get: [{ sealed: { 3: FIRST } }] };
    await pass(60_000);
    expect([stored(), changeOnItsWay(getState(), 3)]).toEqual([Object.values(FIRST), undefined]);
  });
});

describe('three choices whose calls are on their way for different times', () => {
  /** Returns the predictions in the order in which they have reached the service. */
  async function choosesThrice(...delays: number[]): Promise<unknown[]> {
    const registered: unknown[] = [];
    const ask = fetch;
    global.fetch = async (...call) => {
      const answer = ask(...call);
      // Read before the first `await`, while the newest entry in `sent` still belongs to this
      // call.
      const { body } = sent.at(-1)!;
      // The delay stands for the way to the service, so `registered` is filled in order of
      // arrival, not of departure. Calls beyond the given delays take 500 ms.
      await new Promise((resolve) => setTimeout(resolve, delays.shift() ?? 500));
      registered.push(membersOf(body).prediction);
      return answer;
    };
    for (const last of [305, 306, 307]) {
      void dispatch(saveLocalPrediction(3, [...PICKS.filter((song) => song !== last), last]));
      await pass(4000);
    }
    // The choices are made at 0, 4 and 8 seconds, and this returns at 12. Calls that are still on
    // their way go on adding to the same array, so a test reads it after another `pass`.
    return registered;
  }

  it('end with the last one, even if an older one had left beside another call', async () => {
    // The second call takes 20 seconds and arrives long after the third choice was made. The
    // service keeps what arrives last, so the third choice must arrive once more after it.
    const registered = await choosesThrice(12_000, 20_000);
    await pass(60_000);
    expect([registered.at(-1), changeOnItsWay(getState(), 3)]).toEqual([COMPLETE, undefined]);
  });

  it('are put right at once if an older one arrives last, whatever else is silent', async () => {
    const registered = await choosesThrice(600_000, 15_000);
    await pass(10_000);
    expect(registered.at(-1)).toEqual(COMPLETE);
    // The first call needs ten minutes and hasn't arrived, so the three entries come from later
    // calls. The repair didn't wait for the silent one.
    expect(registered).toHaveLength(3);
  });
});

test('what gets no answer is sent more often in its first and in its last minute only', async () => {
  const end = 10 * 60_000;
  // Competition 3 is open now, and the next state, which begins in ten minutes, has no open
  // competition. That sets the end which the last minute is measured against.
  dispatch(getStateSuccess({ c: { p: [3] }, n: { p: [], ts: serverTime() + end } }));
  answers.set = [SUCCESS, end];
  const loop = setInterval(() => void dispatch(sendWaitingPredictions()), 10_000);
  void dispatch(saveLocalPrediction(3, PICKS));
  const callsAMinute: number[] = [];
  while (callsAMinute.length < 10) {
    const before = sent.length;
    // Ten steps of 59,990 ms make 599,900 ms, so the last count ends just before the competition
    // closes and before the first `set` is answered.
    await pass(59_990);
    callsAMinute.push(
      calls()
        .slice(before)
        .filter((call) => call === 'set').length,
    );
  }
  clearInterval(loop);
  const isOften = callsAMinute.map((count) => count > 3);
  // More than three calls count as often, and that may be so only in minute 0 and minute 9.
  expect(isOften).toEqual(isOften.map((_, minute) => minute === 0 || minute === 9));
});

test('what waits stays when its viewer leaves, and no answer is stored for the next', async () => {
  answers.set = [SUCCESS, 5000];
  has(PICKS);
  pick(7, 301);
  pick(1, 307);
  await pass(10);
  pick(2, 302);
  // This completes a second swap while the first `set` is unanswered, so a newer change is waiting
  // when lo signs out.
  pick(3, 303);
  await pass(10);
  dispatch(userLoggedOut());
  signIn('otto');
  await pass(60_000);
  // The acceptance for lo arrives while otto is signed in. It must not show up as his prediction,
  // and lo's newer change must not leave in his name.
  expect([calls(), stored()]).toEqual([['set'], []]);
  answers = {};
  signIn('lo');
  void dispatch(sendWaitingPredictions());
  await pass(60_000);
  expect([calls(), stored().slice(0, 3)]).toEqual([
    ['set', 'get', 'set'],
    [307, 302, 303],
  ]);
});

test.each([
  ['"get" that left before', 'get'],
  ['a login', 'login'],
])('%s does not bring back what is being changed', async (_, by) => {
  // The answer has 301 in place 1 and comes after the pick that emptied this place. Storing it as
  // it is would undo the pick.
  answers.get = [{ sealed: { 3: COMPLETE, score: { total: 5 } } }, 4000];
  has(PICKS);
  if (by === 'get') void dispatch(fetchOwn());
  pick(7, 301);
  if (by === 'login') has(PICKS);
  await pass(5000);
  expect(stored()[0]).toBe(false);
});

test('an answer of the wrong shape is a failed call; the history is kept unread', async () => {
  answers = {
    get: [{ sealed: [{ score: { total: 5 } }] }],
    history: [{ sealed: { any: 1 } }],
  };
  void dispatch(fetchOwn());
  void dispatch(getUserHistory());
  await pass(10);
  expect(getState().predictions).toMatchObject({ history: { lo: { any: 1 } } });
  expect(getState().predictions.scores).toEqual({});
  // `fetchOwn` has failed. No press starts this call, so a banner shows the failure, not a prompt.
  expect([getState().life.prompt, getState().notice.stack.length]).toEqual([null, 1]);
});

const NEWER = [307, 306, 305, 304, 303, 302, 301];

// The number is how many `set` calls may follow once the connection is back. Only a registered
// prediction that differs from the one known before holds the change back; a `get` that keeps
// failing doesn't.
test.each<[string, object, number]>([
  ['a newer one from another device stays', { sealed: { 3: placesOf(NEWER) } }, 0],
  ['the one that was there before is replaced', { sealed: { 3: COMPLETE } }, 1],
  ['one that nobody can read is replaced', { status: 503 }, 1],
  ['one whose service is silent is replaced', new TypeError('Failed to fetch'), 1],
])('after a minute without a connection, %s', async (_, registered, changes) => {
  has(PICKS);
  answers.set = [new TypeError('Failed to fetch')];
  answers.get = [registered];
  // The reversed list gets its old first and last pick back, which gives 301, 306, 305, 304, 302,
  // 303, 307. So it differs from both `PICKS` and `NEWER`, and the last check can tell all three
  // apart.
  const mine = Object.assign([...PICKS].reverse(), { 0: PICKS[0], 6: PICKS[6] });
  void dispatch(saveLocalPrediction(3, mine));
  await pass(10);
  // This moves the clock without running any timers, so the change is suddenly a minute old
  // although nothing was retried in between.
  jest.setSystemTime(Date.now() + 60_000);
  answers.set = [SUCCESS];
  const before = calls().filter((call) => call === 'set').length;
  await pass(60_000);
  expect(calls().filter((call) => call === 'set').length - before).toBe(changes);
  expect(stored()).toEqual(changes ? mine : NEWER);
  expect(changeOnItsWay(getState(), 3)).toBeUndefined();
});

test('a single lost question overwrites nothing that another device has registered', async () => {
  has(PICKS);
  answers.set = [new TypeError('Failed to fetch')];
  answers.get = [new TypeError('Failed to fetch')];
  void dispatch(saveLocalPrediction(3, [...PICKS].reverse()));
  await pass(10);
  jest.setSystemTime(Date.now() + 60_000);
  answers.set = [SUCCESS];
  // Stops as soon as the first `get` has left. That call has already been given its failure, so
  // only the next one finds the newer prediction.
  while (!calls().includes('get')) await pass(100);
  answers.get = [{ sealed: { 3: placesOf(NEWER) } }];
  await pass(60_000);
  expect(stored()).toEqual(NEWER);
  // No `set` follows the answer, although one would be accepted by now.
  expect(calls().at(-1)).toBe('get');
});
