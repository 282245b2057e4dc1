import type { Notification, NotificationTaskPayload } from 'expo-notifications';
import { defineTask } from 'expo-task-manager';

import { facts } from '../system/facts';
import { foreground } from '../system/foreground';
import type { Push, PushListener, PushMessage, PushPermission } from './push.types';

const BACKGROUND_TASK = 'kvintora.push';
const COLOUR = '#ff00ff';
const VIBRATION = 300;

const load = () => import('expo-notifications');

const toPermission = ({ status }: { status: string }): PushPermission =>
  status === 'granted' || status === 'denied' ? status : 'undetermined';

function toMessage({ date, request }: Notification): PushMessage {
  const { title, body, data } = request.content;
  // On iOS the fields of a remote message are in its trigger.
  const remote = request.trigger && 'payload' in request.trigger && request.trigger.payload;
  return {
    id: request.identifier,
    sentTime: date,
    title: title ?? undefined,
    body: body ?? undefined,
    data: remote || data,
  };
}

async function listenInFront(listener: PushListener) {
  const notifications = await load();
  notifications.addNotificationReceivedListener((notification) => {
    void listener(toMessage(notification), 'foreground');
  });

  // The tap that starts the app may be reported twice.
  let lastTapped = '';
  const tap = (notification: Notification) => {
    const tapped = `${notification.request.identifier} ${notification.date}`;
    if (tapped === lastTapped) return;
    lastTapped = tapped;
    notifications.clearLastNotificationResponse();
    void listener(toMessage(notification), 'tapped');
  };
  notifications.addNotificationResponseReceivedListener((response) => tap(response.notification));
  const starting = notifications.getLastNotificationResponse();
  if (starting) tap(starting.notification);
}

/** What Firebase passes to the background task. */
type RemoteMessage = Omit<PushMessage, 'id'> & { messageId?: string };

function listenBehind(listener: PushListener) {
  defineTask<NotificationTaskPayload>(BACKGROUND_TASK, async ({ data: payload }) => {
    if (foreground.state() === 'active' || 'actionIdentifier' in payload) return;
    const { messageId, sentTime, data, notification } = payload as RemoteMessage;
    // The system shows the message under this id. Ours has the same id, and so replaces it.
    const id = (data?.tag as string | undefined) ?? messageId;
    await listener({ id, sentTime, data, notification: notification ?? undefined }, 'background');
  });
  load()
    .then((notifications) => notifications.registerTaskAsync(BACKGROUND_TASK))
    .catch(() => {});
}

export const push: Push = {
  permission: async () => toPermission(await (await load()).getPermissionsAsync()),

  async requestPermission() {
    const { requestPermissionsAsync } = await load();
    const ios = { allowAlert: true, allowSound: true };
    return toPermission(await requestPermissionsAsync({ ios }));
  },

  token: async () => String((await (await load()).getDevicePushTokenAsync()).data),

  listen(listener) {
    void listenInFront(listener);
    if (facts.os === 'android') listenBehind(listener);
  },

  async show({ id, title, body, longText, sentTime, data, channelId }) {
    const { scheduleNotificationAsync } = await load();
    await scheduleNotificationAsync({
      identifier: id,
      content: {
        title,
        body,
        // The package knows no long text and no time of sending: PushMessages.kt reads them here.
        data: { ...data, longText, sentTime },
        color: COLOUR,
        priority: 'high',
        sound: 'default',
        vibrate: [0, VIBRATION],
      },
      trigger: { channelId },
    });
  },

  async makeChannel({ id, name, description }) {
    if (facts.os !== 'android') return;
    const { AndroidImportance, setNotificationChannelAsync } = await load();
    await setNotificationChannelAsync(id, {
      name,
      description,
      importance: AndroidImportance.MAX,
      sound: 'default',
      enableVibrate: true,
    });
  },
};
