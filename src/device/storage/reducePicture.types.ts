export interface Reduction {
  width: number;
  height: number;
  /** From 0 to 1. */
  quality: number;
}

/**
 * Replaces a picture in the documents folder by a JPEG with the size and quality in `to`. If that
 * fails, the picture stays as it was.
 */
export type ReducePicture = (path: string, to: Reduction) => Promise<void>;
