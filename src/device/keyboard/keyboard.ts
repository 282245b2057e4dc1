import { Keyboard, Platform } from 'react-native';
import { KeyboardController, KeyboardEvents } from 'react-native-keyboard-controller';

import type { Unsubscribe } from '../createListeners';

// On an iPhone, listeners hear of the keyboard before it moves, on Android only afterwards.
const moment = Platform.OS === 'ios' ? 'Will' : 'Did';

/**
 * The height counts from the lower edge of the screen, and is 0 while the keyboard is hidden. React
 * Native's own `Keyboard` leaves out Android's navigation bar, which the keyboard covers too.
 */
export const keyboard = {
  height: (): number => KeyboardController.state().height,

  subscribe(listener: (height: number) => void): Unsubscribe {
    const subscriptions = [
      KeyboardEvents.addListener(`keyboard${moment}Show`, ({ height }) => listener(height)),
      KeyboardEvents.addListener(`keyboard${moment}Hide`, () => listener(0)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  },

  /** Whether somebody is writing. */
  isInUse: (): boolean => keyboard.height() > 0,

  dismiss: (): void => Keyboard.dismiss(),
};
