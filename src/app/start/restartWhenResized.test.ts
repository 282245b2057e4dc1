import { renderHook } from '@testing-library/react-native';
// eslint-disable-next-line no-restricted-imports -- turns the tablet
import { Dimensions } from 'react-native';

import {
  closeChatOverlay,
  openChatOverlay,
  setInGameRound,
  setVideoFullscreen,
} from '@/core/life/lifeActions';
import { refreshToken } from '@/backend/http/renewal';
import { useUnsaved } from '@/core/life/unsaved';
import { globalStore } from '@/core/store/globalStore';
import { restart } from '@/device/system/restart';
import { fingers } from '@/device/touch/fingers';
import { unchecked } from '@/core/values/unchecked';
import { signIn, startFakeServices, type Answer } from '../testing/fakeServices';
import { heldBack, pass } from '../testing/waiting';
import { restartWhenResized } from './restartWhenResized';

jest.mock('@/device/system/restart', () => ({ restart: jest.fn() }));
jest.mock('@/device/keyboard/keyboard', () => ({ keyboard: { isInUse: () => false } }));
jest.mock('@/device/system/facts', () => ({
  facts: { os: 'android', systemName: 'Android', systemVersion: '16', isTablet: true },
}));
jest.mock('@/device/system/foreground', () => ({
  foreground: { state: () => 'active', subscribe: () => () => {} },
}));

const STANDING = Dimensions.get('window');
const LYING = { ...STANDING, width: STANDING.height, height: STANDING.width };

const turn = (window: typeof STANDING) => Dimensions.set({ window, screen: window });
const start = () =>
  restartWhenResized(unchecked({ restored: Promise.resolve(), flush: () => Promise.resolve() }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a tablet that turns gets the right sizes, but not while one watches, plays, writes or touches it, or the tokens are renewed', async () => {
  const renewal = heldBack<Answer>();
  startFakeServices(() => renewal.answer);
  const stop = start();
  turn(LYING);
  await pass(6000);
  turn(STANDING);
  await pass(6000);
  expect(restart).not.toHaveBeenCalled();

  globalStore.dispatch(openChatOverlay());
  turn(LYING);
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

test.each([
  [
    'live TV',
    () => globalStore.dispatch(openChatOverlay()),
    () => globalStore.dispatch(closeChatOverlay()),
  ],
  [
    'a clip in full screen',
    () => globalStore.dispatch(setVideoFullscreen(true)),
    () => globalStore.dispatch(setVideoFullscreen(false)),
  ],
])(
  'a tablet stays where it is after %s, though it turns back only later',
  async (_, open, close) => {
    jest.mocked(restart).mockClear();
    turn(STANDING);
    const stop = start();
    await pass(6000);
    for (let watched = 3000; watched < 4000; watched += 100) {
      open();
      await pass(300);
      turn(LYING);
      await pass(watched);
      close();
      await pass(600);
      turn(STANDING);
      await pass(3000);
    }
    expect(restart).not.toHaveBeenCalled();
    stop();
  },
);
