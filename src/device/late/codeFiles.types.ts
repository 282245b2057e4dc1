/** Loads the code that the app doesn't need at its start (see `late`). */
export interface CodeFiles {
  /** true on phones, which have all code from the start. A browser has to fetch it. */
  areAtHand: boolean;
  fetch<Module>(importIt: () => Promise<Module>): Promise<Module>;
  /** The module, if a phone can load it at once. Always `undefined` in a browser. */
  atOnce<Module>(importIt: () => Promise<Module>): Module | undefined;
  /**
   * Whether the failure means that a file couldn't be fetched. Otherwise its code has thrown an
   * error.
   */
  isMissing(failure: unknown): boolean;
  /**
   * Asks the server whether there is a new release. If so, the page is loaded anew as soon as that
   * doesn't disturb the viewer. Does nothing on phones.
   */
  lookForRelease(): void;
  /**
   * Resolves after a pause. In a browser it resolves earlier if the connection comes back, or if
   * the app comes to the front.
   */
  nextChance(pause: number): Promise<void>;
  /** Runs `work`, which fetches code, when a browser is idle. Does nothing on phones. */
  whenIdle(work: () => void): void;
}
