export type PushPermission = 'undetermined' | 'granted' | 'denied';

/** How a message came: opened by the person, or by itself while the app was in front or not. */
export type PushArrival = 'tapped' | 'foreground' | 'background';

export interface PushMessage {
  id?: string;
  /** Milliseconds since the epoch. */
  sentTime?: number;
  title?: string;
  body?: string;
  data?: Record<string, unknown>;
  /** The part that the system shows by itself. */
  notification?: { title?: string; body?: string };
}

export type PushListener = (message: PushMessage, arrival: PushArrival) => void | Promise<void>;

export interface LocalNotification {
  /** The message that it stands for: a second notification of the same id replaces the first. */
  id?: string;
  title: string;
  body: string;
  /** More than the body tells. */
  longText?: string;
  data: Record<string, unknown>;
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
  /** Registers the device with its push service, where it isn't yet, and gives its token. */
  token(): Promise<string>;
  /**
   * Names the one who takes the messages. Call it once, while the app loads: a message may start
   * the process without a view.
   */
  listen(listener: PushListener): void;
  show(notification: LocalNotification): Promise<void>;
  /** Android only; elsewhere nothing happens. */
  makeChannel(channel: NotificationChannel): Promise<void>;
}
