/** The part of the app's history that is needed here. */
interface Steps {
  readonly index: number;
  /**
   * How the viewer has reached the current page. If it is "PUSH" and `index` has changed, the page
   * is new, so there is none to go forward to. If `index` is then 0, the history has begun anew, so
   * there is none to go back to either. `index` stays the same after a link to the page that is
   * already open.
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
 * While `isActive`, Android's or the browser's Back calls `leave`, as the page's own button does.
 * If a modal layer is open above the page, Back closes that first.
 */
export type UseWayBack = (isActive: boolean, leave: () => void) => void;
