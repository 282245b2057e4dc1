import type { Unsubscribe } from '../createListeners';

/** The app may be open in several tabs of a browser. They share what is stored, but no state. */
export interface BrowserTabs {
  /**
   * Waits until no other tab runs work with the same name, and then runs `work`. If another tab
   * takes too long, `work` runs all the same.
   */
  alone<Result>(name: string, work: () => Promise<Result>): Promise<Result>;
  /**
   * Sends a report to the other tabs. One of them may run another version of the app, so whoever
   * hears a report must check its shape.
   */
  tell(report: unknown): void;
  subscribe(hear: (report: unknown) => void): Unsubscribe;
}
