import { isAndroid, part } from './phone';

const EVENTS = ['focus', 'windowStateChange', 'click', 'viewHoverEnter'];

export const playedReader = part('screenReader', () => ({
  /** All that the app has let the screen reader say. */
  said: new Array<string>(),
  /** React's record of the control to which the app has led the screen reader. */
  at: null as object | null,
}));

export const announceForAccessibility = (text: string): void => void playedReader.said.push(text);

/** Of all events, only one moves the screen reader, and each system has its own. */
export function sendAccessibilityEvent(control: object, event: string): void {
  if (isAndroid() && !EVENTS.includes(event))
    throw new Error(`sendAccessibilityEventFromJS: invalid eventType ${event}`);
  if (event === (isAndroid() ? 'viewHoverEnter' : 'focus')) playedReader.at = control;
}
