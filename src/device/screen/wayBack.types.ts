/** What the app's history tells and takes. */
interface Steps {
  readonly index: number;
  /**
   * "PUSH" with another index is a new page, which ends the way forward. With index 0 it also ends
   * the way back.
   */
  readonly action: string;
  go(delta: number): void;
  listen(listener: () => void): () => void;
}

export interface WayBack {
  /**
   * Lets Android's back button and gesture, or the browser's Back and Forward, lead through the
   * app's history. On the first page they leave the app. Call it once, before anything is drawn.
   */
  leadThrough(history: Steps): void;
}

/**
 * While `isActive`, they call `leave` instead, as the page's own button does. A modal layer above
 * comes first.
 */
export type UseWayBack = (isActive: boolean, leave: () => void) => void;
