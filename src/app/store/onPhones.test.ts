/* eslint-disable @typescript-eslint/no-require-imports -- each start runs the code anew */
import { userLoggedIn } from '@/backend/user/userEvents';
import { setPushToken } from '@/core/contest/appActions';
import { setAppLoading } from '@/core/life/lifeActions';
import { playedCipher } from '../testing/phone/crypto';
import { changeLife, playedLife } from '../testing/phone/life';
import { endCode, isAndroid, phoneRests, takeNewPhone } from '../testing/phone/phone';
import { playedSecrets } from '../testing/phone/secureStore';
import { playedDatabase } from '../testing/phone/sqlite';
import { pass } from '../testing/waiting';

/** Runs the app's code from its first line, as far as it keeps the state. */
function startCode() {
  endCode();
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
  foreground.subscribe((now) => void (now !== 'active' && persistence.flush()));
  return { store, storage, ...persistence, restart };
}

/** Lets time go by until it is so. */
async function passUntil(isSo: () => boolean) {
  for (; !isSo(); await phoneRests()) await pass(100);
}

async function start(run = startCode()) {
  let isRestored = false;
  void run.restored.then(() => (isRestored = true));
  await passUntil(() => isRestored);
  return run;
}

type Run = Awaited<ReturnType<typeof start>>;
const viewerOf = (run: Run) => run.store.getState().user.currentUserId;

async function signIn(run: Run, userId: string) {
  run.store.dispatch(userLoggedIn({ userId, accessToken: 'token' }));
  await run.flush();
}

async function change(run: Run, pushToken: string) {
  run.store.dispatch(setPushToken(pushToken));
  await run.flush();
  expect((await start()).store.getState().app.pushToken).toBe(pushToken);
}

beforeEach(async () => {
  // The phone's packages answer in real time.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  takeNewPhone();
  await signIn(await start(), 'lo');
});

afterEach(() => jest.useRealTimers());

if (isAndroid())
  test('up to Android 9, a viewer stays signed in too', async () => {
    playedCipher.isOld = true;
    expect(viewerOf(await start())).toBe('lo');
  });

test('a start during which the app leaves the front loses nothing', async () => {
  const run = startCode();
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
  await run.flush();
  run.store.dispatch(setPushToken('late'));
  for (let turn = 0; turn < 100; turn++) await new Promise(setImmediate);
  expect((await start()).store.getState().app.pushToken).toBe('late');
});

test.each([11, 26])('a database with fault %d gives way to a new one', async (fault) => {
  const running = await start();
  playedDatabase.fault = fault;
  // The state of a running app is all there still.
  running.store.dispatch(setPushToken('kept'));
  await running.flush();
  const next = await start();
  expect([viewerOf(next), next.store.getState().app.pushToken]).toEqual(['lo', 'kept']);

  playedDatabase.fault = fault;
  const anew = await start();
  expect(viewerOf(anew)).toBeNull();
  await signIn(anew, 'otto');
  expect(viewerOf(await start())).toBe('otto');
});

test('a running app stores all that it knows again, whoever has found the database damaged', async () => {
  const running = await start();
  playedDatabase.fault = 11;
  await running.storage.read('anything');
  await change(running, 'kept');
  expect(viewerOf(await start())).toBe('lo');
});

test('a database that is only busy stays', async () => {
  playedDatabase.fault = 5;
  expect(viewerOf(await start())).toBeNull();
  playedDatabase.fault = 0;
  expect(viewerOf(await start())).toBe('lo');
});

test('code that was restarted while the old one had something to store can store', async () => {
  const old = await start();
  old.store.dispatch(setPushToken('old'));
  void old.restart();
  await passUntil(() => playedLife.restarts === 1);
  await change(await start(), 'new');
});

test('code that was restarted while a write stood still can store', async () => {
  const old = await start();
  playedDatabase.isStalled = true;
  old.store.dispatch(setPushToken('old'));
  void old.flush();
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
    // Until then the old key may come back.
    run.store.dispatch(setPushToken('nobody'));
    await run.flush();
    playedSecrets.hasLostKey = false;
    expect(viewerOf(await start())).toBe('lo');

    playedSecrets.hasLostKey = true;
    await signIn(await start(), 'otto');
    expect(viewerOf(await start())).toBe('otto');
  });

test('a new phone with the old one’s files, but not its key, starts without a viewer and keeps the next one', async () => {
  playedSecrets.entries.clear();
  const run = await start();
  expect(viewerOf(run)).toBeNull();
  await signIn(run, 'otto');
  expect(viewerOf(await start())).toBe('otto');
});

if (!isAndroid())
  test('an iPhone that was never unlocked gives the key once the app is in front', async () => {
    playedSecrets.isLocked = true;
    playedLife.state = 'background';
    const run = startCode();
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
    expect(Date.now() - begun).toBeLessThan(3000);
  });

if (!isAndroid())
  test('a locked iPhone whose app is started by a message knows the viewer', async () => {
    playedLife.state = 'background';
    const run = startCode();
    for (let step = 0; step < 20; step++) await pass(100).then(phoneRests);
    expect(viewerOf(run)).toBe('lo');
  });
