export interface Size {
  width: number;
  height: number;
}

/** The room that the app stands in: a phone's whole screen, or a column in a wide window. */
export interface Column {
  /** As it is now. */
  size(): Size;
  /** Its upper left corner in the window. */
  corner(): { x: number; y: number };
  subscribe(listener: () => void): () => void;
}
