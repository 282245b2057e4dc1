/* eslint-disable @typescript-eslint/no-require-imports -- `import` runs the code only once */
import { userLoggedIn } from '@/backend/user/userEvents';
import { setPushToken } from '@/core/contest/appActions';
import { setAppLoading } from '@/core/life/lifeActions';
import { playedCipher } from '../testing/phone/crypto';
import { changeLife, playedLife } from '../testing/phone/life';
import { playedFiles } from '../testing/phone/fileSystem';
import { leaveOlderRecord, playedOlderStore } from '../testing/phone/olderStore';
import { endCode, isAndroid, phoneRests, takeNewPhone } from '../testing/phone/phone';
import { playedSecrets } from '../testing/phone/secureStore';
import { playedDatabase } from '../testing/phone/sqlite';
import { heldBack, pass } from '../testing/waiting';

/** Starts the app's code anew, but only the part that stores the state. */
function startCode() {
  endCode();
  // From here each `require` evaluates its module again, and they all share the new registry. So
  // the storage returned below is the very one that this run's persistence uses.
  jest.resetModules();
  const { storeOf } =
    require('@/core/store/globalStore') as typeof import('@/core/store/globalStore');
  const { restorable, startPersistence } =
    require('./persistence') as typeof import('./persistence');
  const { rootReducer } = require('./rootReducer') as typeof import('./rootReducer');
  const { restart } =
    require('@/device/system/restart') as typeof import('@/device/system/restart');
  const { storage } =
    require('@/device/storage/storage') as typeof import('@/device/storage/storage');
  const store = storeOf(restorable(rootReducer));
  const persistence = startPersistence(store);
  const { foreground } =
    require('@/device/system/foreground') as typeof import('@/device/system/foreground');
  // Any state other than `active` triggers a flush, so `changeLife('background')` in a test also
  // starts a write. Nobody awaits that write here.
  foreground.subscribe((now) => void (now !== 'active' && persistence.flush()));
  return { store, storage, ...persistence, restart };
}

/**
 * Looks first, then moves the fake clock by 100 ms and lets the simulated phone answer, until the
 * condition holds. It has no limit of its own: a condition that never comes true ends only with
 * Jest's timeout.
 */
async function passUntil(isSo: () => boolean) {
  for (; !isSo(); await phoneRests()) await pass(100);
}

/**
 * Without an argument this starts new code, because the default is evaluated at each call. Pass a
 * run from `startCode` if something has to happen while it is still restoring. Awaiting `restored`
 * alone wouldn't do, as nobody would move the fake clock meanwhile.
 */
async function start(run = startCode()) {
  let isRestored = false;
  void run.restored.then(() => (isRestored = true));
  await passUntil(() => isRestored);
  return run;
}

type Run = Awaited<ReturnType<typeof start>>;
/**
 * Null when nobody is signed in.
 */
const viewerOf = (run: Run) => run.store.getState().user.currentUserId;

async function signIn(run: Run, userId: string) {
  run.store.dispatch(userLoggedIn({ userId, accessToken: 'token' }));
  await run.flush();
}

/**
 * Checks the change by starting the app once more, and `startCode` ends the code that ran before.
 * So after this call `run` is no longer the newest run, and a test that goes on needs another
 * `start`.
 */
async function change(run: Run, pushToken: string) {
  run.store.dispatch(setPushToken(pushToken));
  await run.flush();
  expect((await start()).store.getState().app.pushToken).toBe(pushToken);
}

beforeEach(async () => {
  // The simulated phone answers in real time, by these functions. So don't fake them.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  // The order matters: the sign-in goes to the new phone. So each test outside the `describe`
  // below begins with a stored record whose viewer is `lo`.
  takeNewPhone();
  await signIn(await start(), 'lo');
});

afterEach(() => jest.useRealTimers());

if (isAndroid())
  test('up to Android 9, a viewer stays signed in too', async () => {
    // The record was already stored by `beforeEach`, so this is about opening an existing record,
    // not about writing one.
    playedCipher.isOld = true;
    expect(viewerOf(await start())).toBe('lo');
  });

test('a start during which the app leaves the front loses nothing', async () => {
  const run = startCode();
  // The run hasn't restored anything yet, so the flush that this triggers meets a store in its
  // initial state. Writing that would replace Lo's record.
  changeLife('background');
  await start(run);
  expect(viewerOf(run)).toBe('lo');
  await change(run, 'new');
  expect(viewerOf(await start())).toBe('lo');
});

test('what an answer changes in the background is stored, though no timer runs there', async () => {
  const run = await start();
  run.store.dispatch(setAppLoading(false));
  changeLife('background');
  // Empties the queue first, so that the next change is made entirely in the background.
  await run.flush();
  run.store.dispatch(setPushToken('late'));
  // Gives the code 100 turns of the event loop but never moves the clock. If the write waited for
  // a timer, it wouldn't happen, and the next start wouldn't find `late`.
  for (let turn = 0; turn < 100; turn++) await new Promise(setImmediate);
  expect((await start()).store.getState().app.pushToken).toBe('late');
});

test.each([11, 26])('a database with fault %d gives way to a new one', async (fault) => {
  const running = await start();
  playedDatabase.fault = fault;
  // The running app still has the whole state in memory, and writes it to the new database.
  running.store.dispatch(setPushToken('kept'));
  // Only `app` has changed, but the new database is empty. So the other slices must be written
  // again too, or the next start would find no viewer.
  await running.flush();
  const next = await start();
  expect([viewerOf(next), next.store.getState().app.pushToken]).toEqual(['lo', 'kept']);

  // This time the fault meets an app that is just starting and has nothing in memory. The old
  // record is lost, and what counts is that the next viewer can be stored.
  playedDatabase.fault = fault;
  const anew = await start();
  expect(viewerOf(anew)).toBeNull();
  await signIn(anew, 'otto');
  expect(viewerOf(await start())).toBe('otto');
});

test('a running app stores all that it knows again, whoever has found the database damaged', async () => {
  const running = await start();
  playedDatabase.fault = 11;
  // Here a plain read meets the fault, not the persistence. The persistence must still learn of
  // it: if it wrote just the changed `app`, the viewer would be missing at the last start.
  await running.storage.read('anything');
  await change(running, 'kept');
  expect(viewerOf(await start())).toBe('lo');
});

test('a database that is only busy stays', async () => {
  // With this fault the start finds no viewer, as with a damaged database. The difference shows
  // afterwards: once the fault is over, the old record is still there, so the database wasn't
  // replaced.
  playedDatabase.fault = 5;
  expect(viewerOf(await start())).toBeNull();
  playedDatabase.fault = 0;
  expect(viewerOf(await start())).toBe('lo');
});

test('code that was restarted while the old one had something to store can store', async () => {
  const old = await start();
  old.store.dispatch(setPushToken('old'));
  // Not awaited, because only `passUntil` moves the clock that the restart may need. The same
  // holds for the restart in the next test.
  void old.restart();
  await passUntil(() => playedLife.restarts === 1);
  await change(await start(), 'new');
});

test('code that was restarted while a write stood still can store', async () => {
  const old = await start();
  playedDatabase.isStalled = true;
  old.store.dispatch(setPushToken('old'));
  void old.flush();
  // A writer shows that the write has begun and now stands still. The restart must come about all
  // the same, as the database is released only after it was counted.
  await passUntil(() => !!playedDatabase.writer);
  void old.restart();
  await passUntil(() => playedLife.restarts === 1);
  playedDatabase.isStalled = false;
  await change(await start(), 'new');
});

test.each([
  ['without a window', () => (playedLife.hasWindow = false)],
  ['in the background', () => changeLife('background')],
])('an app %s is not restarted, and goes on storing', async (_where, bring) => {
  const run = await start();
  bring();
  // The restart is still pending while the token changes, so the flush has to work beside it.
  // Afterwards the same run must go on storing, as if no restart had been asked for.
  const restart = run.restart();
  run.store.dispatch(setPushToken('meanwhile'));
  await Promise.all([run.flush(), restart]);
  expect(playedLife.restarts).toBe(0);
  await change(run, 'new');
});

if (isAndroid())
  test('a phone that has lost the key takes a new one for the next viewer', async () => {
    playedSecrets.hasLostKey = true;
    const run = await start();
    expect(viewerOf(run)).toBeNull();
    // Nobody is signed in, so the app mustn't store this change. Storing it would take a new key,
    // and Lo's record would be lost, even if the phone finds the old key again.
    run.store.dispatch(setPushToken('nobody'));
    await run.flush();
    // The key is back and so is Lo, which proves that the run without a viewer neither took a new
    // key nor touched the record.
    playedSecrets.hasLostKey = false;
    expect(viewerOf(await start())).toBe('lo');

    playedSecrets.hasLostKey = true;
    // Signing in is what makes the app take a new key. Lo's record can't be opened from then on,
    // and Otto's replaces it.
    await signIn(await start(), 'otto');
    expect(viewerOf(await start())).toBe('otto');
  });

test('a new phone with the old one’s files, but not its key, starts without a viewer and keeps the next one', async () => {
  // Only the entries of the secure store go. The rows of the database stay, so the app finds a
  // record that it can't open.
  playedSecrets.entries.clear();
  const run = await start();
  expect(viewerOf(run)).toBeNull();
  await signIn(run, 'otto');
  expect(viewerOf(await start())).toBe('otto');
});

if (!isAndroid())
  test('an iPhone that was never unlocked gives the key once the app is in front', async () => {
    playedSecrets.isLocked = true;
    // Set before the code starts, so the code finds itself in the background from its first
    // moment.
    playedLife.state = 'background';
    const run = startCode();
    // The key can't be had for five seconds. A start that gave up in this time would go on without
    // a viewer.
    await pass(5000);
    playedSecrets.isLocked = false;
    changeLife('active');
    await start(run);
    expect(viewerOf(run)).toBe('lo');
  });

if (isAndroid())
  test('a phone that has lost the key starts no later when it first calls the app hidden, as Android does', async () => {
    playedSecrets.hasLostKey = true;
    playedLife.state = 'background';
    const begun = Date.now();
    const run = startCode();
    changeLife('active');
    await start(run);
    // `Date.now` follows the fake clock, which `start` moves in steps of 100 ms. So this measures
    // how long the code chose to wait, not how fast the computer is.
    expect(Date.now() - begun).toBeLessThan(3000);
  });

if (!isAndroid())
  test('a locked iPhone whose app is started by a message knows the viewer', async () => {
    playedLife.state = 'background';
    const run = startCode();
    // Two seconds pass, and the app never becomes active. Unlike in the test of the iPhone that
    // was never unlocked, the key can be read, so the code mustn't wait for the front.
    for (let step = 0; step < 20; step++) await pass(100).then(phoneRests);
    expect(viewerOf(run)).toBe('lo');
  });

describe('after an update from an older release', () => {
  const HEARTS = [{ entry: 301, vote: 2, type: 'v', round: 1 }];
  // Finds rows such as `k19`, `k19.app` and `k19:crashes`, but neither the copies under `damaged.`
  // nor `olderRecordGone`.
  const ownRows = () => [...playedDatabase.rows.keys()].filter((key) => key.startsWith('k19'));
  // Joins the database, the files and the older storage as text. Both tokens in `leave` begin with
  // `token-of`, so one search finds a readable copy of either. Encrypted copies don't show up.
  const everything = () =>
    [...playedDatabase.rows.values(), ...playedFiles.entries.values()]
      .map((value) => Buffer.from(value).toString())
      .join() + JSON.stringify(playedOlderStore.rows);

  function leave(key = 'persist:k19', rest = '') {
    const state = {
      app: {
        deviceID: 'old-device',
        settingsVersion: 7,
        // Older releases stored the contest's state unchecked, so some values may be null.
        state: {
          current: { seasonId: 9, votingClosed: null, availPredictions: [1, null] },
          next: {},
        },
      },
      user: {
        currentUserId: 'vera',
        users: {
          vera: { userId: 'vera', accessToken: 'token-of-vera', refreshToken: 'r' },
          nils: { userId: 'nils', username: 'Nils', accessToken: 'token-of-nils' },
        },
      },
      votes: { users: {}, voteQueue: { vera: HEARTS }, votePipe: {}, entriesFetched: [] },
      news: { rest },
      _persist: { version: 40, rehydrated: true },
    };
    // The record is text within text: each slice is turned into JSON on its own, and then the
    // object of these texts once more. That includes `_persist`, whose version 40 makes the
    // migrations from 41 on run.
    const texts = Object.entries(state).map(([slice, value]) => [slice, JSON.stringify(value)]);
    leaveOlderRecord(key, JSON.stringify(Object.fromEntries(texts)));
  }

  function isVeras({ store }: Run) {
    const { app, user, votes } = store.getState();
    expect(user.currentUserId).toBe('vera');
    expect(user.users.vera.accessToken).toBe('token-of-vera');
    expect(votes.voteQueue.vera).toEqual(HEARTS);
    expect(app.deviceID).toBe('old-device');
  }

  /** `flush` doesn't wait until the record of the older release is deleted. */
  const passUntilGone = () => passUntil(() => playedDatabase.rows.has('olderRecordGone'));

  // Runs after the outer `beforeEach` and takes away the phone on which Lo signed in. So these
  // tests have no record but the one they leave.
  beforeEach(() => takeNewPhone());

  test.each(['k19', 'persist:k19'])(
    'the viewer is signed in, and the hearts still wait: %s',
    async (key) => {
      leave(key);
      const run = await start();
      isVeras(run);
      const { app, season, user } = run.store.getState();
      // The older release didn't store the season of the hearts, so the app takes it from the
      // contest's state. Without it, the hearts would count for the next season's songs.
      expect(season.id).toBe(9);
      // The null in `votingClosed` is dropped as a member, while the null inside the list stays.
      expect(app.state.current).toEqual({ seasonId: 9, availPredictions: [1, null] });
      expect(user.users.nils).toEqual({ userId: 'nils', username: 'Nils' });

      await run.flush();
      await passUntilGone();
      expect(everything()).not.toContain('token-of');
      const { calls } = playedOlderStore;
      const next = await start();
      isVeras(next);
      await change(next, 'new');
      // Once the row `olderRecordGone` is written, later starts don't ask the older storage again.
      expect(playedOlderStore.calls).toBe(calls);
    },
  );

  test('wherever the app ends, nothing is lost, and nothing old comes back', async () => {
    leave();
    isVeras(await start());
    const run = await start();
    isVeras(run);
    playedFiles.isFull = true;
    // This flush meets a full file system. Whatever it manages to write, the next start must still
    // find Vera, so the older record can't have been given up for it.
    await run.flush();
    playedFiles.isFull = false;
    const second = await start();
    isVeras(second);
    // From here on the storage of the older release doesn't answer. So `second` can't delete the
    // record in it.
    playedOlderStore.pause = new Promise(() => {});
    await signIn(second, 'otto');
    const third = await start();
    // Now both records exist. The newer one must win, or Vera would come back after Otto has
    // signed in.
    expect(viewerOf(third)).toBe('otto');
    expect(everything()).toContain('token-of');
    playedOlderStore.pause = undefined;
    third.store.dispatch(setPushToken('new'));
    await third.flush();
    await passUntilGone();
    expect(everything()).not.toContain('token-of');
    expect(viewerOf(await start())).toBe('otto');
  });

  test('a record that crashes the app twice leaves only what no service could bring back', async () => {
    leave();
    for (let crashes = 0; crashes < 2; crashes++) {
      const run = await start();
      isVeras(run);
      expect(run.store.getState().app.settingsVersion).toBe(7);
      // Nothing was flushed before either crash, so the older record is still the only source.
      // After the second crash the vital parts must be taken from it, just as from a newer record.
      await run.noteCrash();
    }
    const run = await start();
    isVeras(run);
    expect(run.store.getState().app.settingsVersion).toBe(-1);
    await run.flush();
    expect(ownRows()).not.toContain('k19:crashes');
    isVeras(await start());
  });

  test('a phone that is silent for too long is asked again at the next start, until somebody signs in', async () => {
    leave();
    const { answer, release } = heldBack();
    playedOlderStore.pause = answer;
    const begun = Date.now();
    const silent = await start();
    expect(Date.now() - begun).toBeLessThan(5500);
    expect(viewerOf(silent)).toBeNull();
    const { calls } = playedOlderStore;
    for (const token of ['before it answers', 'after that', 'and again']) {
      silent.store.dispatch(setPushToken(token));
      await silent.flush();
      // Nobody is signed in, and an older record may still be there, so no change is stored, not
      // even after the late answer. Storing would make the next start overlook Vera.
      expect(ownRows()).toEqual([]);
      release();
      await phoneRests();
    }
    // The record of the older release is read again only at the next start, not at each change of
    // the state.
    expect(playedOlderStore.calls).toBe(calls);

    playedOlderStore.pause = undefined;
    isVeras(await start());
    playedOlderStore.pause = new Promise(() => {});
    // A sign-in ends the waiting. Otto is stored although the older storage is silent, and he
    // stays when it answers again.
    await signIn(await start(), 'otto');
    playedOlderStore.pause = undefined;
    expect(viewerOf(await start())).toBe('otto');
  });

  test('a newcomer whose phone has nothing to tell, but does so late, loses nothing', async () => {
    const { answer, release } = heldBack();
    playedOlderStore.pause = answer;
    const run = await start();
    // The late answer says that there is no older record. Unlike in the test before, changes may
    // be stored from now on, though nobody is signed in.
    release();
    await phoneRests();
    await change(run, 'new');
  });

  test('a newcomer’s phone is asked no more once something is stored', async () => {
    await (await start()).flush();
    await passUntilGone();
    const { calls } = playedOlderStore;
    await change(await start(), 'new');
    expect(playedOlderStore.calls).toBe(calls);
  });

  if (isAndroid())
    test('a record that is too large to be read gives way', async () => {
      leave('k19', 'x'.repeat(3_000_000));
      const run = await start();
      expect(viewerOf(run)).toBeNull();
      // Nobody is signed in here either, but a record that can't be read mustn't block storing for
      // good.
      await change(run, 'new');
      const next = await start();
      next.store.dispatch(setPushToken('newer'));
      await next.flush();
      await passUntilGone();
      expect(everything()).not.toContain('token-of');
    });

  if (!isAndroid())
    test('an iPhone that was never unlocked keeps the record until the app is in front', async () => {
      leave();
      playedSecrets.isLocked = true;
      playedLife.state = 'background';
      const run = startCode();
      // Ten seconds pass, longer than the 5.5 that a silent phone is granted above. While the
      // iPhone is locked and the app is in the background, that limit mustn't end the wait.
      for (let step = 0; step < 100; step++) await pass(100).then(phoneRests);
      playedSecrets.isLocked = false;
      changeLife('active');
      isVeras(await start(run));
    });
});
