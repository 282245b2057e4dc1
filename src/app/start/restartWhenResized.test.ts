import { renderHook } from '@testing-library/react-native/pure';

import { fitsRoom } from '@/core/deviceMetrics';
import {
  closeChatOverlay,
  openChatOverlay,
  setInGameRound,
  setVideoFullscreen,
} from '@/core/life/lifeActions';
import { refreshToken } from '@/backend/http/renewal';
import { useUnsaved } from '@/core/life/unsaved';
import { globalStore } from '@/core/store/globalStore';
import { orientation } from '@/device/screen/orientation';
import { restart } from '@/device/system/restart';
import { fingers } from '@/device/touch/fingers';
import { unchecked } from '@/core/values/unchecked';
import { leaveLiveTv, openLiveTv } from '@/livetv/state/openLiveTv';
import { signIn, startFakeServices, type Answer } from '../testing/fakeServices';
import { takeNewPhone } from '../testing/phone/phone';
import { hold, playedScreen } from '../testing/phone/screen';
import { pressFullScreen } from '../testing/phone/video';
import { heldBack, pass } from '../testing/waiting';
import { restartWhenResized } from './restartWhenResized';

jest.mock('@/device/system/restart', () => ({ restart: jest.fn() }));
jest.mock('@/device/keyboard/keyboard', () => ({ keyboard: { isInUse: () => false } }));
jest.mock('../walk/layout/playedPhone', () => ({
  playedPhone: jest.requireActual('../walk/layout/phones').phones.ipad,
}));

const start = () =>
  restartWhenResized(unchecked({ restored: Promise.resolve(), flush: () => Promise.resolve() }));

// The first view measures the window.
beforeAll(() => void renderHook(fitsRoom));
beforeEach(() => {
  takeNewPhone();
  jest.useFakeTimers();
  jest.mocked(restart).mockClear();
});
afterEach(() => jest.useRealTimers());

test('a tablet that turns gets the right sizes, but not while one watches, plays, writes or touches it, or the tokens are renewed', async () => {
  const renewal = heldBack<Answer>();
  startFakeServices(() => renewal.answer);
  playedScreen.ignoresLocks = true;
  const stop = start();
  hold('landscape');
  await pass(4000);
  hold('portrait');
  await pass(6000);
  expect(restart).not.toHaveBeenCalled();

  globalStore.dispatch(openChatOverlay());
  hold('landscape');
  await pass(6000);
  expect(restart).not.toHaveBeenCalled();
  globalStore.dispatch(setInGameRound(true));
  globalStore.dispatch(closeChatOverlay());
  await pass(6000);
  expect(restart).not.toHaveBeenCalled();
  globalStore.dispatch(setInGameRound(false));
  const { unmount: send } = renderHook(() => useUnsaved(true));
  await pass(6000);
  expect(restart).not.toHaveBeenCalled();
  const touch = (...touches: object[]) =>
    fingers.watcher.onTouchStart?.(unchecked({ nativeEvent: { touches }, target: {} }));
  touch({});
  send();
  await pass(6000);
  expect(restart).not.toHaveBeenCalled();
  signIn();
  void refreshToken();
  touch();
  await pass(6000);
  expect(restart).not.toHaveBeenCalled();
  renewal.release({ body: { accessToken: 'a', refreshToken: 'b' } });
  await pass(6000);
  expect(restart).toHaveBeenCalledTimes(1);
  stop();
});

const { dispatch } = globalStore;
const clip = {
  props: {
    onFullscreenEnter: () => dispatch(setVideoFullscreen(true)),
    onFullscreenExit: () => dispatch(setVideoFullscreen(false)),
  },
};

test.each([
  ['live TV', () => dispatch(openLiveTv()), () => dispatch(leaveLiveTv())],
  ['a clip in full screen', () => pressFullScreen(clip), () => pressFullScreen(clip)],
])(
  'a tablet stays where it is after %s, though it turns back only later',
  async (_, open, close) => {
    playedScreen.turnsAfter = 600;
    orientation.lock('portrait');
    const stop = start();
    await pass(6000);
    hold('landscape');
    for (let watched = 3000; watched < 4000; watched += 100) {
      open();
      await pass(watched);
      close();
      await pass(3000);
      expect(playedScreen.shown).toBe('portrait');
    }
    expect(restart).not.toHaveBeenCalled();
    stop();
  },
);
