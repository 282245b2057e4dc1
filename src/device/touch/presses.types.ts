import type { GestureResponderEvent } from 'react-native';

type OnPress = (event: GestureResponderEvent) => void;

/** Ignores presses on what has just appeared under the finger. */
export interface Presses {
  /** For the outermost view of the app, which hears of every touch that begins. */
  hearTouch: () => void;
  /** The handler of a control, without the presses that come too soon. */
  notTooSoon: <Given extends OnPress | null | undefined>(onPress: Given) => Given | OnPress;
}
