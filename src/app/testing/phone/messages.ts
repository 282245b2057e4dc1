import type { RemoteMessage } from '@react-native-firebase/messaging';

import { changeLife, playedLife, startTask } from './life';
import { beneath, isAndroid, part, tellCode, turn } from './phone';

/**
 * Stands in for the native code of Firebase's packages. On Android, also for that of the package
 * with which the app shows messages.
 */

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
  /** Undefined on a phone without Play services, and on an iPhone until Apple has answered. */
  token: 'push token' as string | undefined,
  /**
   * The message whose tap has opened the app. `ownOpener` is the same, for a message that the app
   * itself had shown. On Android, the app hears of them again whenever its code restarts.
   */
  opener: undefined as RemoteMessage | undefined,
  ownOpener: undefined as Own | undefined,
  /**
   * The message from Firebase that was tapped last. An event tells the app of the tap. After that,
   * Firebase's `getInitialNotification` still returns the message once.
   */
  tapped: undefined as RemoteMessage | undefined,
  shown: [] as Own[],
  /** A test may set a promise here, to delay the answer of Firebase's `getInitialNotification`. */
  telling: Promise.resolve(),
}));

/** How many milliseconds the viewer thinks about whether the app may show messages. */
const DIALOG = 1000;

/**
 * If the app asks for permission again before the viewer has answered, an Android phone answers
 * only the last request.
 */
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
  /**
   * At a start, an iPhone keeps two events until somebody listens: the tap that has opened the app,
   * and the token for push messages.
   */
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

/** Tells the app that a message of its own is now shown, or was tapped. */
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

/**
 * An Android phone gets a push message while the app isn't in front. The system doesn't show the
 * message, but starts a task of the app's code with it.
 */
export function receive(message: RemoteMessage): void {
  startTask('ReactNativeFirebaseMessagingHeadlessTask', message);
}

/** The viewer taps a message that the system has shown. */
export function tapMessage(message: RemoteMessage): void {
  playedMessages.tapped = message;
  tellCode('rnfb_messaging_notification_opened', message);
  changeLife('active');
}

/** The viewer taps a message that the app has shown. */
export function tapOwnMessage(notification: Own): void {
  tellOwn(PRESS, notification);
  changeLife('active');
}
