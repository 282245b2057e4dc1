/** Loads the code that is imported late. */
export interface CodeFiles {
  /** Whether all code is there, so that nothing has to be fetched. */
  areAtHand: boolean;
  fetch<Module>(importIt: () => Promise<Module>): Promise<Module>;
  /** Runs the module at once, if nothing has to be fetched for it. */
  atOnce<Module>(importIt: () => Promise<Module>): Module | undefined;
  /**
   * Whether the failure means that a file couldn't be fetched. Otherwise its code has thrown an
   * error.
   */
  isMissing(failure: unknown): boolean;
  /** Finds out whether the server has newer code than the app that runs. Does nothing on phones. */
  lookForRelease(): void;
  /** Resolves after a pause, or as soon as the connection or the app is back. */
  nextChance(pause: number): Promise<void>;
  /** Runs `work` when the app is idle. Does nothing where all code is there. */
  whenIdle(work: () => void): void;
}
