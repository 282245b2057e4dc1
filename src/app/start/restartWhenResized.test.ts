/* eslint-disable @typescript-eslint/no-require-imports -- a restart ends the app's code, so each test loads it anew */
import type { Answer } from '../testing/fakeServices';
import { playedLife } from '../testing/phone/life';
import { endCode, phoneRests, takeNewPhone } from '../testing/phone/phone';
import { hold, playedScreen, split } from '../testing/phone/screen';
import { pressFullScreen } from '../testing/phone/video';
import { heldBack, pass } from '../testing/waiting';
import { phones } from '../walk/layout/phones';

/** Starts the code on a tablet, and lets it restart the app when the window changes. */
function startCode(answer: () => Answer | Promise<Answer> = () => ({})) {
  endCode();
  // Empties Jest's module registry, so that the `require` calls below load new module state. They
  // must also come after the iPad's size is set, because `deviceMetrics` hands out `width` as a
  // fixed value.
  jest.resetModules();
  takeNewPhone();
  playedScreen.device = { ...playedScreen.device, ...phones.ipad };
  // Take the store and the actions from here, not from an import at the top, which would belong to
  // another registry than `restartWhenResized`. The `pure` entry registers no `afterEach`, which
  // Jest refuses inside a running test.
  const app = {
    ...(require('@testing-library/react-native/pure') as typeof import('@testing-library/react-native/pure')),
    ...(require('@/core/deviceMetrics') as typeof import('@/core/deviceMetrics')),
    ...(require('@/core/life/lifeActions') as typeof import('@/core/life/lifeActions')),
    ...(require('@/core/life/unsaved') as typeof import('@/core/life/unsaved')),
    ...(require('@/core/store/globalStore') as typeof import('@/core/store/globalStore')),
    ...(require('@/core/values/unchecked') as typeof import('@/core/values/unchecked')),
    ...(require('@/backend/http/renewal') as typeof import('@/backend/http/renewal')),
    ...(require('@/device/screen/orientation') as typeof import('@/device/screen/orientation')),
    ...(require('@/device/touch/fingers') as typeof import('@/device/touch/fingers')),
    ...(require('@/livetv/state/openLiveTv') as typeof import('@/livetv/state/openLiveTv')),
    ...(require('../testing/fakeServices') as typeof import('../testing/fakeServices')),
    ...(require('./restartWhenResized') as typeof import('./restartWhenResized')),
  };
  // Load `expo` first. It replaces `fetch`, and would otherwise replace the `fetch` of the fake
  // services.
  require('expo');
  app.startFakeServices(answer);
  const stored = { restored: Promise.resolve(), flush: () => Promise.resolve() };
  return {
    ...app,
    dispatch: app.globalStore.dispatch,
    stop: app.restartWhenResized(app.unchecked(stored)),
  };
}

/**
 * Goes in steps of 100 ms with `phoneRests` after each, so `rest(6)` makes 60 steps.
 */
async function rest(seconds: number) {
  for (let step = 0; step < seconds * 10; step++) await pass(100).then(phoneRests);
}

beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] }));
afterEach(() => jest.useRealTimers());

test('a tablet that turns gets the right sizes, but not while one watches, plays, writes or touches it, or the tokens are renewed', async () => {
  const renewal = heldBack<Answer>();
  const app = startCode(() => renewal.answer);
  const { dispatch } = app;
  playedScreen.ignoresLocks = true;
  // Both turns come within the first 4 s, which is less than `START`, so `follow` sets no timer
  // for either.
  hold('landscape');
  await rest(4);
  hold('portrait');
  await rest(6);
  expect(playedLife.restarts).toBe(0);

  // From here on the window no longer fits. No time passes between the end of one hindrance and
  // the beginning of the next, so `isBusy` holds whenever the timer of `fit` fires.
  dispatch(app.openChatOverlay());
  hold('landscape');
  await rest(6);
  expect(playedLife.restarts).toBe(0);
  dispatch(app.setInGameRound(true));
  dispatch(app.closeChatOverlay());
  await rest(6);
  expect(playedLife.restarts).toBe(0);
  dispatch(app.setInGameRound(false));
  const { unmount: send } = app.renderHook(() => app.useUnsaved(true));
  await rest(6);
  expect(playedLife.restarts).toBe(0);
  const touch = (...touches: object[]) =>
    app.fingers.watcher.onTouchStart?.(app.unchecked({ nativeEvent: { touches }, target: {} }));
  touch({});
  send();
  await rest(6);
  expect(playedLife.restarts).toBe(0);
  // The services hold back their answers until `renewal.release`, so this renewal lasts through
  // the next check.
  app.signIn();
  void app.refreshToken();
  touch();
  await rest(6);
  expect(playedLife.restarts).toBe(0);
  dispatch(app.openChatOverlay());
  renewal.release({ body: { accessToken: 'a', refreshToken: 'b' } });
  await rest(6);
  expect(playedLife.restarts).toBe(0);
  // The timer that was set while busy only sets another one, because `wasBusy` is true. The
  // restart follows after one calm `TURN`.
  dispatch(app.closeChatOverlay());
  await rest(6);
  expect(playedLife.restarts).toBe(1);
});

test('an app that gets another part of a split screen fits it, though it stays as wide', async () => {
  startCode();
  await rest(6);
  // `START` is over after the six seconds above. `TURN` (1 s) and the empty screen of `restartApp`
  // (0.5 s) then fit into the two seconds below.
  split(0.5);
  await rest(2);
  expect(playedLife.restarts).toBe(1);
});

type App = ReturnType<typeof startCode>;
/**
 * Serves both as `open` and as `close` below. The handlers set `videoFullscreen`, which `isBusy`
 * reads.
 */
const pressClip = ({ dispatch, setVideoFullscreen }: App) =>
  pressFullScreen({
    props: {
      onFullscreenEnter: () => dispatch(setVideoFullscreen(true)),
      onFullscreenExit: () => dispatch(setVideoFullscreen(false)),
    },
  });

test.each([
  [
    'live TV',
    ({ dispatch, openLiveTv }: App) => dispatch(openLiveTv()),
    ({ dispatch, leaveLiveTv }: App) => dispatch(leaveLiveTv()),
  ],
  ['a clip in full screen', pressClip, pressClip],
])(
  'a tablet stays where it is after %s, though it turns back only later',
  async (_, open, close) => {
    const app = startCode();
    playedScreen.turnsAfter = 600;
    app.orientation.lock('portrait');
    await rest(6);
    hold('landscape');
    // The ten lengths, 3.0 to 3.9 s, let the closing fall at different points of the one-second
    // timer that `fit` keeps renewing. If 100 ms are left, it fires while the screen, which needs
    // 600 ms, is still turning. As `wasBusy` is true, it only waits another `TURN`, and 1.1 s
    // after the closing the window fits again.
    for (let watched = 3000; watched < 4000; watched += 100) {
      open(app);
      await rest(watched / 1000);
      close(app);
      await rest(3);
      expect(playedScreen.shown).toBe('portrait');
    }
    expect(playedLife.restarts).toBe(0);
    app.stop();
  },
);
