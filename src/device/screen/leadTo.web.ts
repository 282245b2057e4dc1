import type { View } from 'react-native';

/** The view needs a `tabIndex`. */
export const leadTo = (view: View | null): void =>
  (view as HTMLElement | null)?.focus({ preventScroll: true });
