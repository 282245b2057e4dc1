import type { Unsubscribe } from '../createListeners';

export type PushPermission = 'undetermined' | 'granted' | 'denied';

/** Whether the viewer has tapped the message. If not, whether the app was in front when it came. */
export type PushArrival = 'tapped' | 'foreground' | 'background';

export interface PushMessage {
  id?: string;
  /** Milliseconds since the epoch. */
  sentTime?: number;
  title?: string;
  body?: string;
  data?: Record<string, unknown>;
  /** The title and the text that the phone itself shows while the app isn't in front. */
  notification?: { title?: string; body?: string };
}

export type PushListener = (message: PushMessage, arrival: PushArrival) => void | Promise<void>;

export interface LocalNotification {
  /** The id of its message. A second notification with the same id replaces the first. */
  id?: string;
  title: string;
  body: string;
  /** Stands in place of the body when the notification is unfolded. */
  longText?: string;
  /** Milliseconds since the epoch. */
  sentTime?: number;
  data: Record<string, string>;
  channelId: string;
}

export interface NotificationChannel {
  id: string;
  name: string;
  description: string;
}

export interface Push {
  permission(): Promise<PushPermission>;
  requestPermission(): Promise<PushPermission>;
  /** The device's token, by which Firebase knows it. */
  token(): Promise<string>;
  /** Tells the token when there is a new one. iPhones also tell it at each start. */
  onNewToken(listener: (token: string) => void): Unsubscribe;
  /**
   * Sets the function that takes the messages. Call it once, while the app loads: a message may
   * start the app without any view.
   */
  listen(listener: PushListener): void;
  show(notification: LocalNotification): Promise<void>;
  /** Android only; elsewhere nothing happens. */
  makeChannel(channel: NotificationChannel): Promise<void>;
}
