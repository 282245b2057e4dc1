import { AccessibilityInfo } from 'react-native';

import type { Unsubscribe } from '../createListeners';

/** The phone's screen reader. */
export const screenReader = {
  isOn: (): Promise<boolean> => AccessibilityInfo.isScreenReaderEnabled(),
  subscribe(tell: (isOn: boolean) => void): Unsubscribe {
    const listener = AccessibilityInfo.addEventListener('screenReaderChanged', tell);
    return () => listener.remove();
  },
  say: (text: string) => AccessibilityInfo.announceForAccessibility(text),
};
