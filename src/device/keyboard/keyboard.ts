import { Keyboard, Platform } from 'react-native';

import type { Unsubscribe } from '../createListeners';

// Android reports the keyboard only after it has moved.
const moment = Platform.OS === 'ios' ? 'Will' : 'Did';

/** The phone's keyboard. Its height is 0 while it is hidden. */
export const keyboard = {
  height: (): number => Keyboard.metrics()?.height ?? 0,

  subscribe(listener: (height: number) => void): Unsubscribe {
    const subscriptions = [
      Keyboard.addListener(`keyboard${moment}Show`, (end) => listener(end.endCoordinates.height)),
      Keyboard.addListener(`keyboard${moment}Hide`, () => listener(0)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  },

  dismiss: (): void => Keyboard.dismiss(),
};
