import type { RemoteMessage } from '@react-native-firebase/messaging';

import { push } from './push';

let mockStarter: RemoteMessage | null = null;
let mockTap: (message: RemoteMessage) => void = () => {};
const mockShown = jest.fn();
const mockRecords = new Map();

jest.mock('@react-native-firebase/app', () => ({ getApps: () => [{}] }));
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  getInitialNotification: async () => mockStarter,
  onNotificationOpenedApp: (_: object, listener: typeof mockTap) => (mockTap = listener),
  onMessage() {},
  setBackgroundMessageHandler() {},
}));
jest.mock('react-native-notify-kit', () => ({
  __esModule: true,
  ...jest.requireActual('react-native-notify-kit/src/types/NotificationAndroid'),
  default: {
    displayNotification: (notification: object) => mockShown(notification),
    onForegroundEvent() {},
    onBackgroundEvent() {},
  },
}));
jest.mock('../storage/storage', () => ({
  storage: {
    read: async () => Object.fromEntries(mockRecords),
    write: async (changes: object) =>
      Object.entries(changes).forEach(([key, value]) => mockRecords.set(key, value)),
  },
}));

const message = (messageId: string) => ({ messageId, data: {}, fcmOptions: {} });

test('a tap counts once, though the phone tells it again', async () => {
  const tapped: (string | undefined)[] = [];
  const start = async () => {
    push.listen(({ id }) => void tapped.push(id));
    await new Promise(setImmediate);
  };
  mockStarter = message('a');
  await start();
  mockTap(message('a'));
  expect(tapped).toEqual(['a']);
  // Only the app's code starts again: Android still names what has opened the app.
  await start();
  mockTap(message('b'));
  expect(tapped).toEqual(['a', 'b']);
});

test('a message keeps its signs and lines, which the package reads as HTML', async () => {
  const text = { title: 'Du & jag <3', body: 'Nu\nröstar vi', longText: 'A < B' };
  await push.show({ ...text, id: '7', data: {}, channelId: 'Kvintora' });
  expect(mockShown).toHaveBeenCalledWith(
    expect.objectContaining({
      title: 'Du &amp; jag &lt;3',
      body: 'Nu<br>röstar vi',
      android: expect.objectContaining({ style: { type: 1, text: 'A &lt; B' } }),
    }),
  );
});
