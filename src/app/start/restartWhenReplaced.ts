import type { Persistence } from '../store/persistence';

/** Does nothing on phones, where the app has all its code, even after a new release. */
export const restartWhenReplaced =
  (_persistence: Persistence): (() => void) =>
  () => {};
