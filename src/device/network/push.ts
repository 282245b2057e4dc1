import { getApps } from '@react-native-firebase/app';
import {
  getInitialNotification,
  getMessaging,
  getToken,
  hasPermission,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  requestPermission,
  setBackgroundMessageHandler,
  type RemoteMessage,
} from '@react-native-firebase/messaging';
import notifee, {
  AndroidDefaults,
  AndroidImportance,
  AndroidStyle,
  AndroidVisibility,
  EventType,
  type Event,
  type Notification,
} from 'react-native-notify-kit';

import { facts } from '../system/facts';
import { foreground } from '../system/foreground';
import type { Push, PushListener, PushMessage, PushPermission } from './push.types';
import { createTaken } from './taken';

const COLOUR = '#ff00ff';
const VIBRATION = 300;

/**
 * On Android, the app itself must show some messages, and does that with `notifee`. On an iPhone
 * the system shows all of them, and `notifee` would get in Firebase's way. So `package.json` leaves
 * its package, `react-native-notify-kit`, out of the iPhone's build.
 */
const isAndroid = facts.os === 'android';

/**
 * Whether this build has Firebase's files. Without them, the app gets no messages, and any call to
 * Firebase would fail.
 */
const hasFirebase = () => getApps().length > 0;

/** Firebase and `notifee` use the same numbers to say whether the app may show messages. */
function toPermission(status: number): PushPermission {
  if (status < 0) return 'undetermined';
  return status > 0 ? 'granted' : 'denied';
}

function toMessage({ messageId: id, sentTime, data, notification }: RemoteMessage): PushMessage {
  return { id, sentTime, data, notification };
}

/** `notifee` reads all texts as HTML. */
const toHtml = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('\n', '<br>');

/**
 * Calls `listener` once for each message that was tapped. Firebase reports the taps on messages
 * that it has shown, `notifee` those on messages that the app has shown. Each of them may report a
 * tap twice: as an event, and later as what has opened the app.
 */
function listenForTaps(listener: PushListener) {
  const messaging = getMessaging();
  const taken = createTaken('push.taken');
  let taps = 0;

  async function tap(message: PushMessage) {
    taps++;
    if (!message.id || taken.take(message.id)) await listener(message, 'tapped');
  }
  const toOwn = ({ id, data }: Notification): PushMessage => ({ id, data });

  onNotificationOpenedApp(messaging, (message) => void tap(toMessage(message)));
  if (isAndroid) {
    const hear = async ({ type, detail: { notification } }: Event) => {
      if (type === EventType.PRESS && notification) await tap(toOwn(notification));
    };
    notifee.onForegroundEvent((event) => void hear(event));
    notifee.onBackgroundEvent(hear);
  }

  async function takeOpener(find: () => Promise<PushMessage | null>) {
    const before = taps;
    const message = await find();
    // Android reports the message again at later starts.
    if (!message?.id || (await taken.has(message.id))) return;
    // Only the last tap counts, and another message may have been tapped meanwhile.
    if (taps === before) await tap(message);
    else taken.take(message.id);
  }
  const findOwn = () =>
    notifee.getInitialNotification().then((one) => one && toOwn(one.notification));
  const openers = [
    () => getInitialNotification(messaging).then((one) => one && toMessage(one)),
    ...(isAndroid ? [findOwn] : []),
  ];
  const look = () => openers.forEach((find) => void takeOpener(find).catch(() => {}));
  look();
  // A message may have started the app's code without a screen. The tap that opens the app then
  // comes later.
  foreground.subscribe((state) => state === 'active' && look());
}

export const push: Push = {
  async permission() {
    if (!isAndroid) return toPermission(await hasPermission(getMessaging()));
    return toPermission((await notifee.getNotificationSettings()).authorizationStatus);
  },

  async requestPermission() {
    const ios = { alert: true, sound: true, badge: false };
    if (!isAndroid) return toPermission(await requestPermission(getMessaging(), ios));
    return toPermission((await notifee.requestPermission()).authorizationStatus);
  },

  token: async () => getToken(getMessaging()),

  onNewToken: (listener) => (hasFirebase() ? onTokenRefresh(getMessaging(), listener) : () => {}),

  listen(listener) {
    if (!hasFirebase()) return;
    const messaging = getMessaging();
    onMessage(messaging, (message) => listener(toMessage(message), 'foreground'));
    setBackgroundMessageHandler(messaging, async (message) => {
      try {
        await listener(toMessage(message), 'background');
      } catch {
        // Ignore the failure, or Android would keep the phone awake for this task. Without
        // permission to show messages, each one fails.
      }
    });
    listenForTaps(listener);
  },

  async show({ id, title, body, longText, sentTime, data, channelId }) {
    await notifee.displayNotification({
      ...(id && { id }),
      title: toHtml(title),
      body: toHtml(body),
      data,
      android: {
        channelId,
        groupId: channelId,
        smallIcon: 'notification_icon',
        color: COLOUR,
        style: longText ? { type: AndroidStyle.BIGTEXT, text: toHtml(longText) } : undefined,
        showTimestamp: true,
        // `sentTime` is 0 if the message doesn't have it, and the package refuses 0.
        timestamp: sentTime || Date.now(),
        visibility: AndroidVisibility.PUBLIC,
        // On newer phones, the channel sets sound and vibration, but Android 7 has no channels.
        importance: AndroidImportance.HIGH,
        defaults: [AndroidDefaults.SOUND],
        vibrationPattern: [1, VIBRATION],
      },
    });
  },

  async makeChannel(channel) {
    if (!isAndroid) return;
    await notifee.createChannel({
      ...channel,
      importance: AndroidImportance.HIGH,
      sound: 'default',
      vibration: true,
    });
  },
};
