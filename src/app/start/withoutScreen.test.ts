import { playedMessages, receive } from '../testing/phone/messages';
import { phoneRests } from '../testing/phone/phone';
import { changeLife, playedLife } from '../testing/phone/life';
import { pass } from '../testing/waiting';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a push message to a closed Android app is shown and asks no service, until the app is opened', async () => {
  changeLife('background');
  global.fetch = jest.fn(() => new Promise<never>(() => {}));
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- must load after the phone is prepared
  require('./withoutScreen');
  const data = { title: 'Nu börjar det', link: '/vote' };
  receive({ messageId: '1', data, fcmOptions: {} });
  await phoneRests();
  expect(playedMessages.shown).toMatchObject([{ title: 'Nu börjar det' }]);
  // While the app is in the background, Android's timers run only during a task. So begin a task
  // that never ends. Then the test also notices a call that waits for a timer.
  playedLife.tasks.add(0);
  await pass(60 * 60_000);
  expect(fetch).not.toHaveBeenCalled();
  changeLife('active');
  await phoneRests();
  await pass(0);
  expect(fetch).toHaveBeenCalledWith(expect.stringContaining('settings'), expect.anything());
});
