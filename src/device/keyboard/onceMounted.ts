import { Platform } from 'react-native';

/**
 * For an effect that gives the focus to a field that was mounted together with it. Calls back once
 * the system has the field. The returned function cancels the call.
 *
 * Android sets the focus before it adds new views, and then opens no keyboard. After two frames the
 * field is there for sure. Browsers open their keyboard only if the focus is set at once.
 */
export function onceMounted(call: () => void): (() => void) | undefined {
  if (Platform.OS !== 'android') {
    call();
    return undefined;
  }
  let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(call)));
  return () => cancelAnimationFrame(frame);
}
