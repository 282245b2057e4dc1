import type { GestureResponderEvent } from 'react-native';

type OnPress = (event: GestureResponderEvent) => void;

/** Ignores presses on what has just appeared under the finger. */
export interface Presses {
  /** Call it whenever a touch begins, anywhere in the app. */
  hearTouch: () => void;
  /**
   * On a phone, wraps a control's handler, so that it ignores a press right after the control has
   * appeared. In a browser, a listener on the page drops such presses.
   */
  notTooSoon: <Given extends OnPress | null | undefined>(onPress: Given) => Given | OnPress;
  /**
   * Wraps the handler of a long press, or of a screen reader's action. If it opens a dialog, a
   * phone's screen reader returns to this control afterwards.
   */
  noted: <Event extends Pick<GestureResponderEvent, 'currentTarget'>>(
    handler?: ((event: Event) => void) | null,
  ) => ((event: Event) => void) | undefined;
}
