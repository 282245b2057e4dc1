import type { RemoteMessage } from '@react-native-firebase/messaging';

import { changeLife, playedLife, startTask } from './life';
import { beneath, isAndroid, part, tellCode, turn } from './phone';

/** The native halves of Firebase's packages and, on Android, of the one that shows messages. */

const GRANTED = 1;
const PRESS = 1;
const DELIVERED = 3;

/** A message that the app itself has shown. */
interface Own {
  id?: string;
  data?: object;
}

export const playedMessages = part('messages', () => ({
  /** 1 when granted, 0 when denied, -1 before anybody has asked. */
  permission: GRANTED as number,
  /** A phone without Play services has none, nor an iPhone until Apple has answered. */
  token: 'push token' as string | undefined,
  /** The message that has opened the app. On Android, code that was restarted finds it again. */
  opener: undefined as RemoteMessage | undefined,
  ownOpener: undefined as Own | undefined,
  /** The message that was tapped last. The phone names it once more, though the app knows it. */
  tapped: undefined as RemoteMessage | undefined,
  shown: [] as Own[],
  /** The phone tells what has opened the app only after this. */
  telling: Promise.resolve(),
}));

/** How many milliseconds the viewer thinks about the question. */
const DIALOG = 1000;

/** Counts the requests. An Android phone answers only the last one. */
let requests = 0;

/** While the system asks, the app isn't in front. */
async function askForPermission() {
  const request = ++requests;
  await turn();
  if (playedMessages.permission >= 0) return playedMessages.permission;
  changeLife(isAndroid() ? 'background' : 'inactive');
  await new Promise((resolve) => beneath('setTimeout')(resolve, DIALOG));
  playedMessages.permission = GRANTED;
  changeLife('active');
  if (isAndroid() && request !== requests) await new Promise(() => {});
  return playedMessages.permission;
}

let hasToldOpener = false;

const listening = { addListener() {}, removeListeners() {} };

export const NativeRNFBTurboApp = {
  ...listening,
  getConstants: () => ({
    NATIVE_FIREBASE_APPS: [{ appConfig: { name: '[DEFAULT]' }, options: {} }],
    FIREBASE_RAW_JSON: '{}',
  }),
  eventsNotifyReady() {},
  /** At a start, an iPhone has two events that wait until somebody listens. */
  async eventsAddListener(name: string) {
    const { opener, token } = playedMessages;
    await turn();
    if (isAndroid()) return;
    if (name === 'messaging_notification_opened' && opener) tellCode(`rnfb_${name}`, opener);
    if (name === 'messaging_token_refresh' && token) tellCode(`rnfb_${name}`, { token });
  },
  eventsRemoveListener() {},
};

export const NativeRNFBTurboMessaging = {
  async getToken() {
    await turn();
    if (playedMessages.token) return playedMessages.token;
    throw new Error('No token: the service is not available');
  },
  async hasPermission() {
    await turn();
    return playedMessages.permission;
  },
  requestPermission: askForPermission,
  async getInitialNotification() {
    await turn();
    const { tapped, opener, telling } = playedMessages;
    if (isAndroid() && !playedLife.hasWindow) return null;
    playedMessages.tapped = undefined;
    await telling;
    if (tapped || hasToldOpener) return tapped;
    hasToldOpener = true;
    if (!isAndroid()) playedMessages.opener = undefined;
    return opener;
  },
  signalBackgroundMessageHandlerSet() {},
};

/** Tells what has happened to a message of the app's own. Behind other apps, that starts a task. */
function tellOwn(type: number, notification: Own): void {
  const name = 'app.notifee.notification-event';
  const event = { type, detail: { notification } };
  if (playedLife.state === 'active') tellCode(name, event);
  else startTask(name, event);
}

export const NotifeeApiModule = {
  ...listening,
  getConstants: () => ({ ANDROID_API_LEVEL: 35 }),
  async getNotificationSettings() {
    await turn();
    return { authorizationStatus: playedMessages.permission };
  },
  async requestPermission() {
    return { authorizationStatus: await askForPermission() };
  },
  createChannel: turn,
  async displayNotification(message: Own) {
    await turn();
    if (playedMessages.permission !== GRANTED) throw new Error('Notifications are not permitted');
    playedMessages.shown.push(message);
    tellOwn(DELIVERED, message);
  },
  async getInitialNotification() {
    await turn();
    const { ownOpener: notification } = playedMessages;
    return notification ? { notification, pressAction: { id: 'default' } } : null;
  },
};

/** A message that has only data comes while an Android app is behind others, and starts a task. */
export function receive(message: RemoteMessage): void {
  startTask('ReactNativeFirebaseMessagingHeadlessTask', message);
}

/** The viewer taps a message that the system has shown, and the app comes to the front. */
export function tapMessage(message: RemoteMessage): void {
  playedMessages.tapped = message;
  tellCode('rnfb_messaging_notification_opened', message);
  changeLife('active');
}

/** The viewer taps a message that the app has shown, and the app comes to the front. */
export function tapOwnMessage(notification: Own): void {
  tellOwn(PRESS, notification);
  changeLife('active');
}
