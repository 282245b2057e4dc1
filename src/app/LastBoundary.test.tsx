/* eslint-disable @typescript-eslint/no-require-imports -- a restart ends the app's code, so each test loads it anew */
import type { Answer } from './testing/fakeServices';
import { playedLife } from './testing/phone/life';
import { endCode, phoneRests, takeNewPhone } from './testing/phone/phone';
import { playedDatabase } from './testing/phone/sqlite';
import { heldBack, pass } from './testing/waiting';

/**
 * Ends the previous run and empties the module registry, so that state kept in modules, such as a
 * restart under way, doesn't leak into the next test. Everything below must be required after the
 * reset: `LastBoundary` and `restartApp` work together only if they share the same fresh modules.
 */
function startCode() {
  endCode();
  jest.resetModules();
  const library =
    require('@testing-library/react-native/pure') as typeof import('@testing-library/react-native/pure');
  const { Text } = require('react-native') as typeof import('react-native');
  const { LastBoundary } = require('./LastBoundary') as typeof import('./LastBoundary');
  return {
    act: library.act,
    press: (text: string) => library.fireEvent.press(library.screen.getByText(text)),
    ...(require('./start/restartApp') as typeof import('./start/restartApp')),
    ...(require('./testing/fakeServices') as typeof import('./testing/fakeServices')),
    ...(require('@/backend/http/renewal') as typeof import('@/backend/http/renewal')),
    show: (keep: () => Promise<void>, content = <Text>app</Text>) =>
      library.render(<LastBoundary keep={keep}>{content}</LastBoundary>),
    isShown: () => !!library.screen.queryByText('app'),
    async pass(seconds: number) {
      // Goes in steps of 100 ms, so 3 seconds are 30 steps. A timer that is set only after an
      // earlier one has fired still gets its turn.
      for (let step = 0; step < seconds * 10; step++) {
        await library.act(() => pass(100).then(phoneRests));
      }
    },
  };
}

beforeEach(() => {
  takeNewPhone();
  // These three stay real, so work queued with them goes on while the clock stands still.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
});
afterEach(() => jest.useRealTimers());

test('the code restarts below an empty screen', async () => {
  const app = startCode();
  // The check runs inside `keep`, which proves the order: the screen is emptied before the state
  // is stored.
  const keep = jest.fn(async () => expect(app.isShown()).toBe(false));
  app.show(keep);
  // The second call comes while the first is still running, and must not store or restart again.
  app.act(() => {
    void app.restartApp(keep);
    void app.restartApp(keep);
  });
  await app.pass(3);
  expect([keep.mock.calls.length, playedLife.restarts, app.isShown()]).toEqual([1, 1, false]);
});

test('an app that can not be restarted fills the screen again', async () => {
  // The played phone now refuses to restart, so the count stays at 0 and the content has to
  // return.
  playedLife.hasWindow = false;
  const app = startCode();
  const keep = jest.fn(async () => expect(app.isShown()).toBe(false));
  app.show(keep);
  app.act(() => void app.restartApp(keep));
  await app.pass(3);
  expect([keep.mock.calls.length, playedLife.restarts, app.isShown()]).toEqual([1, 0, true]);
});

test('after a fault above every screen, the app can be restarted though its storage is silent', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  playedDatabase.isStalled = true;
  const app = startCode();
  const Broken = () => {
    throw new Error('Broken.');
  };
  // This `keep` never settles, so the restart comes only if the wait for it has a limit.
  app.show(() => new Promise(() => {}), <Broken />);
  app.press('Starta om');
  await app.pass(20);
  expect(playedLife.restarts).toBe(1);
});

test('a restart waits for new tokens, because the old ones have ended, and the screen stays', async () => {
  const app = startCode();
  // The renewal stays open until `release`. After 28 seconds there is still no restart, and it
  // follows within 3 seconds of the answer.
  const renewal = heldBack<Answer>();
  app.startFakeServices(() => renewal.answer);
  app.signIn();
  void app.refreshToken().catch(() => {});
  app.show(async () => {});
  void app.restartApp(async () => {});
  await app.pass(28);
  expect([playedLife.restarts, app.isShown()]).toEqual([0, true]);
  renewal.release({ body: { accessToken: 'a', refreshToken: 'b' } });
  await app.pass(3);
  expect(playedLife.restarts).toBe(1);
});
