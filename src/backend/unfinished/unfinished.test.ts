/*
 * Runs `doOnce` and outboxes from `createOutbox` on the global store, with fake timers, and checks
 * what gets sent, what still waits and when. Before the tests, `dispatchKept` is replaced by a
 * version that copies the whole state into `device` as JSON. `reopen` builds the store from that
 * copy, so a restart brings back the state of the last kept dispatch and nothing newer. The
 * services' side is played by plain functions inside the tests, which note their calls in arrays
 * and fail as the case needs.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { noteReconnection } from '@/core/life/reconnections';
import { createGlobalStore, globalStore, storeOf } from '@/core/store/globalStore';
import { Failure } from '@/core/values/failures';
import { rootReducer } from '@/app/store/rootReducer';
import { handDown, handedDown } from '../handedDown';
import { viewerId } from '../user/currentUser';
import { createOutbox } from './createOutbox';
import { doOnce } from './doOnce';

/**
 * Taken once, but used after `reopen` too, so both must reach the state of the rebuilt store.
 */
const { dispatch, getState } = globalStore;
const { dispatchKept } = handedDown;
const A_DAY = 24 * 60 * 60 * 1000;

/** What is on the device: only what was written before the app closed. */
let device = '';

/** Restarts the app, which loses whatever isn't on the device. */
const reopen = () => createGlobalStore(storeOf(rootReducer, JSON.parse(device)));

beforeEach(() => {
  // The fake clock also sets `Date.now`, by which `isFresh` judges the age of a begun change.
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  signIn();
  handDown({
    async dispatchKept(...actions) {
      actions.forEach((one) => dispatch(one));
      // `doOnce` dispatches `changeBegun` first and then calls this without actions. The loop then
      // does nothing, but the begun change is saved before `make` runs.
      device = JSON.stringify(getState());
    },
  });
});
afterEach(() => {
  jest.useRealTimers();
  handDown({ dispatchKept });
});

describe('a change whose answer is lost, and that is wished again', () => {
  const made: string[] = [];
  const wish = (isLost = false) =>
    dispatch(
      doOnce('gift', {
        before: () => made.length,
        find: async (before) => (made.length > before ? 'found' : undefined),
        async make() {
          made.push(viewerId(getState()));
          // A lost answer resolves with `undefined` here instead of throwing. So `doOnce` skips
          // its `catch`, doesn't call `find` yet, and leaves the change begun for the next press.
          return isLost ? undefined : 'made';
        },
      }),
    );

  // After the first press, lo has a begun change whose `before` is 0, and `made` has one entry. At
  // once or after a restart, `find` sees 1 > 0 and `make` isn't called. Tuva has nothing begun
  // under her own id, and after two days the entry isn't fresh, so there `make` runs again.
  test.each<[string, () => unknown, string, string[]]>([
    ['at once', () => {}, 'found', ['lo']],
    ['after a restart', reopen, 'found', ['lo']],
    ['by another viewer', () => signIn('tuva'), 'made', ['lo', 'tuva']],
    ['two days later', () => jest.setSystemTime(Date.now() + 2 * A_DAY), 'made', ['lo', 'lo']],
  ])('%s', async (_, meanwhile, outcome, all) => {
    // The rows share this array, and `find` counts its entries.
    made.length = 0;
    expect(await wish(true)).toBeUndefined();
    meanwhile();
    expect(await wish()).toBe(outcome);
    expect(made).toEqual(all);
    // The latest change is confirmed, so the same call now asks for a new one.
    expect(await wish()).toBe('made');
  });
});

test('a change that is wished again while it is on its way is made once', async () => {
  const calls: ReturnType<typeof heldBack<string>>[] = [];
  const wish = () =>
    dispatch(
      doOnce('party', {
        before: () => null,
        find: async () => undefined,
        make() {
          calls.push(heldBack<string>());
          return calls.at(-1)!.answer;
        },
      }),
    );
  // The second call finds the promise of the first in `underWay` and gets the same one, so one
  // release answers both.
  const both = Promise.all([wish(), wish()]);
  await pass(1000);
  expect(calls).toHaveLength(1);
  calls[0].release('made');
  expect(await both).toEqual(['made', 'made']);
  // The first change is confirmed, so the same call now asks for a second change.
  void wish();
  await pass(1000);
  expect(calls).toHaveLength(2);
});

test('what waits leaves in its order, after a restart too, and only for its viewer', async () => {
  const sent: string[] = [];
  let isConnected = false;
  const outbox = createOutbox<string>('letters', (letter) => async () => {
    if (!isConnected) throw new Error('down');
    sent.push(letter);
  });
  for (const letter of ['a', 'b', 'c']) void dispatch(outbox.put(letter));
  await pass(5000);
  signIn('tuva');
  isConnected = true;
  // The connection works for a whole minute, but the letters belong to lo, so nothing may leave
  // while tuva is signed in.
  await pass(60_000);
  expect([sent, outbox.waitingIn(getState(), 'lo')]).toEqual([[], ['a', 'b', 'c']]);
  // The last save was made while lo was signed in, so the restart brings back lo along with the
  // three letters.
  reopen();
  expect(viewerId(getState())).toBe('lo');
  await dispatch(outbox.sendWaiting());
  // With an empty queue, `sendWaiting` gives `undefined` at once, not a promise.
  expect([sent, dispatch(outbox.sendWaiting())]).toEqual([['a', 'b', 'c'], undefined]);
});

test('an item that its service can’t take holds up only those that must follow it', async () => {
  const sent: string[] = [];
  // The last argument tells whether a parcel must follow an earlier one, here if both begin with
  // the same letter. So a2 stays behind a1, which keeps failing, while b1 and b2 may leave.
  const outbox = createOutbox<string>(
    'parcels',
    (parcel) => async () => {
      if (parcel === 'a1') throw new Error('500');
      sent.push(parcel);
    },
    (parcel, earlier) => parcel[0] === earlier[0],
  );
  for (const parcel of ['a1', 'a2', 'b1']) void dispatch(outbox.put(parcel));
  await pass(60_000);
  expect(sent).toEqual(['b1']);
  // By now, the pauses between the tries are long. But a new item is tried at once.
  void dispatch(outbox.put('b2'));
  await pass(0);
  expect([sent, outbox.waitingIn(getState())]).toEqual([
    ['b1', 'b2'],
    ['a1', 'a2'],
  ]);
});

test('while nobody answers, one item asks for all, and one that never gets an answer holds up no other', async () => {
  const calls: string[] = [];
  let isDown = true;
  const outbox = createOutbox<string>('gifts', (gift) => async () => {
    calls.push(gift);
    // A `Failure` without a status stands for a call that got no answer; with a status, the
    // service did answer.
    if (isDown || gift === 'a') throw new Failure();
  });
  for (const gift of ['a', 'b', 'c', 'd']) void dispatch(outbox.put(gift));
  await pass(60_000);
  void dispatch(outbox.put('e'));
  await pass(60_000);
  // Two minutes with up to five waiting items may cost 14 calls at most, so the items can't each
  // keep trying at their own pace.
  expect(calls.length).toBeLessThanOrEqual(14);
  isDown = false;
  await pass(60_000);
  expect(outbox.waitingIn(getState())).toEqual(['a']);
});

test('fifty changes leave a busy service in peace, and soon after it works again all are sent', async () => {
  let calls = 0;
  let isBusy = true;
  const outbox = createOutbox<number>('switches', () => async () => {
    calls += 1;
    if (isBusy) throw new Failure({ status: 503 });
  });
  for (let change = 1; change <= 50; change++) void dispatch(outbox.put(change));
  await pass(60_000);
  expect(calls).toBeLessThanOrEqual(10);
  isBusy = false;
  // The next try and all fifty items must fit into this half minute, which limits how long the
  // pauses may have grown.
  await pass(30_000);
  expect(outbox.waitingIn(getState())).toEqual([]);
});

test('an item that was refused for now still leaves if a later one got no answer meanwhile', async () => {
  const sent: string[] = [];
  const failures: Record<string, Failure[]> = {
    a: [1, 2, 3].map(() => new Failure({ status: 503 })),
    b: [new Failure(), new Failure({ status: 503 })],
  };
  const outbox = createOutbox<string>('notes', (note) => async () => {
    // Once a note's list is empty, `shift` gives `undefined` and the note is sent: a at its fourth
    // try, b at its third.
    const failure = failures[note].shift();
    if (failure) throw failure;
    sent.push(note);
  });
  void dispatch(outbox.put('a'));
  await pass(100);
  void dispatch(outbox.put('b'));
  await pass(60_000);
  // Either note may leave first, so the order is evened out before the comparison.
  expect(sent.sort()).toEqual(['a', 'b']);
});

test('on a bad network, nothing waits because another call was lost', async () => {
  const outbox = createOutbox<string>('hints', (hint) => async () => {
    if (hint === 'lost') throw new Failure();
  });
  for (const hint of ['lost', 'a', 'b']) void dispatch(outbox.put(hint));
  // Ten milliseconds leave no room for a pause: a and b must go out although the call before them
  // was lost.
  await pass(10);
  expect(outbox.waitingIn(getState())).toEqual(['lost']);
});

test('what waits leaves as soon as the connection is back', async () => {
  const calls: boolean[] = [];
  let isConnected = false;
  const outbox = createOutbox<string>('cards', () => async () => {
    calls.push(isConnected);
    if (!isConnected) throw new Error('down');
  });
  void dispatch(outbox.put('a'));
  // Wait until the pauses between the tries are long.
  await pass(95_000);
  isConnected = true;
  noteReconnection();
  await pass(10);
  expect(calls.pop()).toBe(true);
  expect(outbox.waitingIn(getState())).toEqual([]);
});

test.each([
  ['a service that keeps failing', new Failure({ status: 500 }), 1],
  ['a lost connection, which the viewer sees', new Failure(), 0],
])('what waits for %s', async (_, failure, told) => {
  const outbox = createOutbox<string>('names', () => async () => {
    throw failure;
  });
  void dispatch(outbox.put('a'));
  // Four minutes of failures bring no notice in either case. After seven, there is exactly one for
  // status 500, and still none for the lost connection.
  await pass(4 * 60_000);
  expect(getState().notice.stack).toHaveLength(0);
  await pass(3 * 60_000);
  expect(getState().notice.stack).toHaveLength(told);
});
