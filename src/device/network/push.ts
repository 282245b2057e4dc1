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
} from 'react-native-notify-kit';

import { storage } from '../storage/storage';
import { facts } from '../system/facts';
import { foreground } from '../system/foreground';
import type { Push, PushListener, PushMessage, PushPermission } from './push.types';

const COLOUR = '#ff00ff';
const VIBRATION = 300;
const STARTER = 'push.starter';

/**
 * Only Android leaves some messages to the app, which `notifee` shows. `package.json` keeps it out of
 * the iPhone's app, where it would stand in Firebase's way.
 */
const isAndroid = facts.os === 'android';

/** A build without Firebase's files gets no messages, and can't call its functions. */
const hasFirebase = () => getApps().length > 0;

/** Both packages use the same numbers. */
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

/** Messages that the system has shown by itself, and that were tapped. */
function listenForTaps(listener: PushListener) {
  const messaging = getMessaging();
  // One tap may be reported as an event and as what has opened the app.
  let lastTapped: string | undefined;
  const tap = (message: RemoteMessage) => {
    if (message.messageId === lastTapped) return;
    lastTapped = message.messageId;
    void listener(toMessage(message), 'tapped');
  };
  onNotificationOpenedApp(messaging, tap);

  async function findStarter() {
    const message = await getInitialNotification(messaging);
    if (!message?.messageId || message.messageId === lastTapped) return;
    // Android names it again when the app's code restarts, or when the app is opened from the list
    // of recent ones.
    const { [STARTER]: known } = await storage.read(STARTER);
    if (known === message.messageId) return;
    await storage.write({ [STARTER]: message.messageId });
    tap(message);
  }
  const look = () => void findStarter().catch(() => {});
  look();
  // A message may have started the app without a screen, which a tap on another then opens.
  foreground.subscribe((state) => state === 'active' && look());
}

/** Messages that the app has shown, and that were tapped. */
function listenForOwnTaps(listener: PushListener) {
  const take = async ({ type, detail: { notification } }: Event) => {
    if (type !== EventType.PRESS || !notification) return;
    await listener({ id: notification.id, data: notification.data }, 'tapped');
  };
  notifee.onForegroundEvent((event) => void take(event));
  notifee.onBackgroundEvent(take);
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
      await listener(toMessage(message), 'background');
    });
    listenForTaps(listener);
    if (isAndroid) listenForOwnTaps(listener);
  },

  async show({ id, title, body, longText, sentTime = Date.now(), data, channelId }) {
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
        timestamp: sentTime,
        visibility: AndroidVisibility.PUBLIC,
        // Android 7 has no channels, and reads these instead.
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
