/** The part of the app's history that is needed here. */
interface Steps {
  readonly index: number;
  /** "PUSH" if a link has just led to the current page, or the history has just begun anew. */
  readonly action: string;
  go(delta: number): void;
  listen(listener: () => void): () => void;
}

export interface WayBack {
  /**
   * Lets Android's back button and gesture, or the browser's Back and Forward, lead through the
   * app's history. On the first page, Back leaves the app. Call it once, before anything is drawn.
   */
  leadThrough(history: Steps): void;
}

/**
 * While `isActive`, Android's or the browser's Back calls `leave`, as the page's own button does.
 * If a modal layer is open above the page, Back closes that first.
 */
export type UseWayBack = (isActive: boolean, leave: () => void) => void;
