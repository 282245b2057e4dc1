import { Platform } from 'react-native';

/**
 * Call it in an effect that gives the focus to a field that has just been mounted. `call` runs as
 * soon as the system has the field. The returned function cancels that.
 *
 * On Android, an effect runs before the system has added the field. If the field got the focus so
 * early, no keyboard would open. So `call` waits for two frames. Elsewhere `call` runs at once: a
 * browser opens its keyboard only while it handles the viewer's press.
 */
export function onceMounted(call: () => void): (() => void) | undefined {
  if (Platform.OS !== 'android') {
    call();
    return undefined;
  }
  let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(call)));
  return () => cancelAnimationFrame(frame);
}
