import type { RemoteMessage } from '@react-native-firebase/messaging';

import type { PushArrival, PushMessage } from './push.types';

/** What the phone names as what has opened the app: a message that it or that the app has shown. */
let mockOpener: Promise<RemoteMessage | null> | null;
let mockOwnOpener: { notification: PushMessage } | null;
let mockTap: (message: RemoteMessage) => void = () => {};
let mockWork: (message: RemoteMessage) => Promise<void>;
const mockShown = jest.fn();
const mockRecords = new Map();
let mockIsBroken = false;

jest.mock('@react-native-firebase/app', () => ({ getApps: () => [{}] }));
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  getInitialNotification: async () => mockOpener,
  onNotificationOpenedApp: (_: object, listener: typeof mockTap) => (mockTap = listener),
  onMessage() {},
  setBackgroundMessageHandler: (_: object, handler: typeof mockWork) => (mockWork = handler),
}));
jest.mock('react-native-notify-kit', () => ({
  __esModule: true,
  ...jest.requireActual('react-native-notify-kit/src/types/NotificationAndroid'),
  default: {
    displayNotification: (notification: object) => mockShown(notification),
    getInitialNotification: async () => mockOwnOpener,
    onForegroundEvent() {},
    onBackgroundEvent() {},
  },
}));
jest.mock('../storage/storage', () => ({
  storage: {
    async read() {
      if (mockIsBroken) throw new Error('The storage can’t be read.');
      return Object.fromEntries(mockRecords);
    },
    write: async (changes: object) =>
      Object.entries(changes).forEach(([key, value]) => mockRecords.set(key, value)),
  },
}));

const message = (messageId: string) => ({ messageId, data: {}, fcmOptions: {} });
const settle = () => new Promise(setImmediate);
let tapped: (string | undefined)[];
/** Brings the app to the front. */
let open: () => void;

/** Runs the app's code from its first line. */
async function start(opener: typeof mockOpener = null, ownOpener: typeof mockOwnOpener = null) {
  [tapped, mockOpener, mockOwnOpener] = [[], opener, ownOpener];
  jest.resetModules();
  const { AppState } = jest.requireActual('react-native');
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_name, listener) => {
    open = () => (listener as (state: string) => void)('active');
    return { remove() {} };
  });
  const { push } = jest.requireActual('./push');
  push.listen(async ({ id }: PushMessage, arrival: PushArrival) => {
    if (arrival === 'background') throw new Error('Notifications are not allowed.');
    tapped.push(id);
  });
  await settle();
  return push;
}

beforeEach(() => {
  mockRecords.clear();
  mockIsBroken = false;
});

test('a tap counts once, though the phone names it again at later starts', async () => {
  const [a, b] = ['a', 'b'].map((id) => Promise.resolve(message(id)));
  await start(a);
  mockTap(message('a'));
  mockTap(message('b'));
  await settle();
  expect(tapped).toEqual(['a', 'b']);
  for (const opener of [a, b, a]) {
    await start(opener);
    expect(tapped).toEqual([]);
  }
});

test('a message that the app has shown, and that has opened it, counts once', async () => {
  const own = { notification: { id: 'own' } };
  await start(null, own);
  expect(tapped).toEqual(['own']);
  await start(null, own);
  expect(tapped).toEqual([]);
});

test('the tap that opens a closed Android app is known only when its window is there', async () => {
  await start();
  mockOpener = Promise.resolve(message('a'));
  open();
  open();
  await settle();
  expect(tapped).toEqual(['a']);
});

test('the last tap counts, though the one that has opened the app is told later', async () => {
  let tell = (_: RemoteMessage) => {};
  await start(new Promise((resolve) => (tell = resolve)));
  mockTap(message('second'));
  tell(message('first'));
  await settle();
  expect(tapped).toEqual(['second']);
});

test('a tap counts on a phone whose storage can’t be read', async () => {
  mockIsBroken = true;
  await start(Promise.resolve(message('a')));
  expect(tapped).toEqual(['a']);
});

test('a message that can’t be shown ends its task, and lets the phone sleep', async () => {
  await start();
  await expect(mockWork(message('a'))).resolves.toBeUndefined();
});

test('a message keeps its signs and lines, which the package reads as HTML', async () => {
  const text = { title: 'Du & jag <3', body: 'Nu\nröstar vi', longText: 'A < B' };
  const push = await start();
  await push.show({ ...text, id: '7', data: {}, channelId: 'Kvintora' });
  expect(mockShown).toHaveBeenCalledWith(
    expect.objectContaining({
      title: 'Du &amp; jag &lt;3',
      body: 'Nu<br>röstar vi',
      android: expect.objectContaining({ style: { type: 1, text: 'A &lt; B' } }),
    }),
  );
});
