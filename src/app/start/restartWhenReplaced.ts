import type { Persistence } from '../store/persistence';

/** Does nothing on phones. Only a page in a browser may lack code files after a new release. */
export const restartWhenReplaced =
  (_persistence: Persistence): (() => void) =>
  () => {};
