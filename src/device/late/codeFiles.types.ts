/** Where the code that is imported late comes from. */
export interface CodeFiles {
  /** Nothing has to be fetched. */
  areAtHand: boolean;
  fetch<Module>(importIt: () => Promise<Module>): Promise<Module>;
  /** Runs the module here and now, where nothing has to be fetched for it. */
  atOnce<Module>(importIt: () => Promise<Module>): Module | undefined;
  /** Whether a failure is a file that didn't come, and no fault in it. */
  isMissing(failure: unknown): boolean;
  /** Resolves after a pause, or earlier when the connection is back. */
  nextChance(pause: number): Promise<void>;
  /** Does nothing where there is nothing to fetch ahead. */
  whenIdle(work: () => void): void;
}
