import '../walk/standIns';

import notifee from 'react-native-notify-kit';

import { playAppState } from '../testing/playAppState';
import { pass } from '../testing/waiting';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a push message to a closed Android app is shown and asks no service, until the app is opened', async () => {
  const changeTo = playAppState('background');
  global.fetch = jest.fn(() => new Promise<never>(() => {}));
  const listen = jest.fn();
  jest.requireMock('@react-native-firebase/messaging').setBackgroundMessageHandler = listen;
  const show = jest.spyOn(notifee, 'displayNotification');
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- runs when the phone is prepared
  require('./withoutScreen');
  const data = { title: 'Nu börjar det', link: '/vote' };
  const [, receive] = listen.mock.calls[0];
  await receive({ messageId: '1', data });
  expect(show).toHaveBeenCalledWith(expect.objectContaining({ title: 'Nu börjar det' }));
  await pass(60 * 60_000);
  expect(fetch).not.toHaveBeenCalled();
  changeTo('active');
  await pass(0);
  expect(fetch).toHaveBeenCalledWith(expect.stringContaining('settings'), expect.anything());
});
