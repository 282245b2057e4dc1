/* eslint-disable @typescript-eslint/no-require-imports -- each start runs the code anew */
import { userLoggedIn } from '@/backend/user/userEvents';
import { setPushToken } from '@/core/contest/appActions';
import { setAppLoading } from '@/core/life/lifeActions';
import { keepingPhone as mockPhone } from '../testing/keepingPhone';
import { pass } from '../testing/waiting';

jest.mock('expo', () => mockPhone.expo);
jest.mock('expo-sqlite', () => mockPhone.sqlite);
jest.mock('expo-secure-store', () => mockPhone.secureStore);
jest.mock('expo-crypto', () => mockPhone.crypto);
jest.mock('@/device/system/foreground', () => ({ foreground: mockPhone.foreground }));

/** Runs the app's code from its first line, as far as it keeps the state. */
function startCode() {
  jest.resetModules();
  const { storeOf } =
    require('@/core/store/globalStore') as typeof import('@/core/store/globalStore');
  const { restorable, startPersistence } =
    require('./persistence') as typeof import('./persistence');
  const { rootReducer } = require('./rootReducer') as typeof import('./rootReducer');
  const { restart } =
    require('@/device/system/restart') as typeof import('@/device/system/restart');
  const store = storeOf(restorable(rootReducer));
  const persistence = startPersistence(store);
  mockPhone.foreground.subscribe((now) => void (now !== 'active' && persistence.flush()));
  return { store, ...persistence, restart };
}

/** Lets time go by until it is so. */
async function passUntil(isSo: () => boolean) {
  while (!isSo()) await pass(100);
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
  mockPhone.erase();
  await signIn(await start(), 'lo');
});

afterEach(() => jest.useRealTimers());

test('up to Android 9, a viewer stays signed in too', async () => {
  mockPhone.state.hasOldCipher = true;
  expect(viewerOf(await start())).toBe('lo');
});

test('a start during which the app leaves the front loses nothing', async () => {
  const run = startCode();
  mockPhone.foreground.set('background');
  await start(run);
  expect(viewerOf(run)).toBe('lo');
  await change(run, 'new');
  expect(viewerOf(await start())).toBe('lo');
});

test('what an answer changes in the background is stored, though no timer runs there', async () => {
  const run = await start();
  run.store.dispatch(setAppLoading(false));
  mockPhone.foreground.set('background');
  await run.flush();
  run.store.dispatch(setPushToken('late'));
  for (let turn = 0; turn < 100; turn++) await new Promise(setImmediate);
  expect((await start()).store.getState().app.pushToken).toBe('late');
});

test('code that was restarted while the old one had something to store can store', async () => {
  const old = await start();
  old.store.dispatch(setPushToken('old'));
  void old.restart();
  await passUntil(() => mockPhone.state.restarts === 1);
  await change(await start(), 'new');
});

test('code that was restarted while a write stood still can store', async () => {
  const old = await start();
  mockPhone.state.isStalled = true;
  old.store.dispatch(setPushToken('old'));
  void old.flush();
  await passUntil(() => mockPhone.isWriting());
  void old.restart();
  await passUntil(() => mockPhone.state.restarts === 1);
  mockPhone.state.isStalled = false;
  await change(await start(), 'new');
});

test.each([
  ['without a window', { hasWindow: false }],
  ['in the background', { foreground: 'background' as const }],
])('an app %s is not restarted, and goes on storing', async (_where, state) => {
  const run = await start();
  Object.assign(mockPhone.state, state);
  const restart = run.restart();
  run.store.dispatch(setPushToken('meanwhile'));
  await Promise.all([run.flush(), restart]);
  expect(mockPhone.state.restarts).toBe(0);
  await change(run, 'new');
});

test('a phone that has lost the key takes a new one for the next viewer', async () => {
  mockPhone.state.lostService = 'usual';
  const run = await start();
  expect(viewerOf(run)).toBeNull();
  // Until then the old key may come back.
  run.store.dispatch(setPushToken('nobody'));
  await run.flush();
  mockPhone.state.lostService = '';
  expect(viewerOf(await start())).toBe('lo');

  mockPhone.state.lostService = 'usual';
  await signIn(await start(), 'otto');
  expect(viewerOf(await start())).toBe('otto');
});

test('a phone that was never unlocked gives the key once the app is in front', async () => {
  mockPhone.state.isLocked = true;
  mockPhone.state.foreground = 'background';
  const run = startCode();
  await pass(5000);
  mockPhone.state.isLocked = false;
  mockPhone.foreground.set('active');
  await start(run);
  expect(viewerOf(run)).toBe('lo');
});

test('a phone that has lost the key starts no later when it first calls the app hidden, as Android does', async () => {
  mockPhone.state.lostService = 'usual';
  mockPhone.state.foreground = 'background';
  const begun = Date.now();
  const run = startCode();
  mockPhone.foreground.set('active');
  await start(run);
  expect(Date.now() - begun).toBeLessThan(3000);
});
