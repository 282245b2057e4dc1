import { Platform } from 'react-native';

/**
 * For an effect that gives the focus to a field that has come with it. Calls back once the system has
 * the field. The returned function prevents it.
 *
 * Android draws in frames, and obeys before it mounts: a field that gets the focus too early opens no
 * keyboard. What is drawn now is there for sure when the second frame from now begins. Browsers open
 * their keyboard only at once.
 */
export function onceMounted(call: () => void): (() => void) | undefined {
  if (Platform.OS !== 'android') {
    call();
    return undefined;
  }
  let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(call)));
  return () => cancelAnimationFrame(frame);
}
