export interface Size {
  width: number;
  height: number;
}

/** The area of the app in the window: a phone's whole screen, or a column in a wide window. */
export interface Column {
  /** The size changes when the phone is turned or the window is resized. */
  size(): Size;
  /** Its upper left corner in the window. */
  corner(): { x: number; y: number };
  subscribe(listener: () => void): () => void;
}
