import type { Persistence } from '../store/persistence';

/** An app on a phone has all its code, also when there is a newer one. */
export const restartWhenReplaced =
  (_persistence: Persistence): (() => void) =>
  () => {};
