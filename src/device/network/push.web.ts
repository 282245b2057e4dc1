import { keepRecent } from '../keepRecent';
import type {
  LocalNotification,
  NotificationChannel,
  Push,
  PushArrival,
  PushListener,
  PushMessage,
  PushPermission,
} from './push.types';
import { storage } from '../storage/storage';

const PERMISSION = 'browser.push-permission';

let listener: PushListener | undefined;
const shown: LocalNotification[] = [];
const channels: NotificationChannel[] = [];

async function permission(): Promise<PushPermission> {
  const kept = (await storage.read(PERMISSION))[PERMISSION];
  return kept === 'granted' || kept === 'denied' ? kept : 'undetermined';
}

/** Browsers get no push messages. Browser tests play them with `deliver`. */
export const push: Push & {
  setPermission(answer: PushPermission): Promise<void>;
  deliver(message: PushMessage, arrival: PushArrival): Promise<void>;
  shown: LocalNotification[];
  channels: NotificationChannel[];
} = {
  permission,
  requestPermission: permission,
  token: async () => 'browser-push-token',
  onNewToken: () => () => {},
  listen(taker) {
    listener = taker;
  },
  show: async (notification) => keepRecent(shown, notification),
  async makeChannel(channel) {
    if (!channels.some(({ id }) => id === channel.id)) channels.push(channel);
  },

  /** Test handle: what the person answered in the system's dialog. It is kept over a reload. */
  setPermission: async (answer) => void (await storage.write({ [PERMISSION]: answer })),
  /** Test handle: a message arrives, or is tapped. */
  async deliver(message, arrival) {
    await listener?.(message, arrival);
  },
  /** Test handles: the notifications that the app has shown, and the channels that it has made. */
  shown,
  channels,
};
