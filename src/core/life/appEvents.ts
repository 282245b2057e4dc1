import { createListeners, type Unsubscribe } from '@/device/createListeners';

/** What concerns parts of the app that don't know each other. */
export interface AppEvents {
  /** Every video player stops, save the one whose number this is. */
  NewVideoStarting: { comp: number };
}

const listeners: {
  [Name in keyof AppEvents]: ReturnType<typeof createListeners<AppEvents[Name]>>;
} = {
  NewVideoStarting: createListeners(),
};

export const appEvents = {
  /** Gives what ends the listening. */
  on: <Name extends keyof AppEvents>(
    name: Name,
    listener: (event: AppEvents[Name]) => void,
  ): Unsubscribe => listeners[name].add(listener),

  /** Shows a listener that was left behind. */
  count: (name: keyof AppEvents): number => listeners[name].count(),

  send<Name extends keyof AppEvents>(name: Name, event: AppEvents[Name]): void {
    listeners[name].tell(event);
  },
};

/** No player has this number. */
export const NOBODY = -1000;

export const stopAllVideos = () => appEvents.send('NewVideoStarting', { comp: NOBODY });
