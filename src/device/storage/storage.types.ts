export type StoredValue = string | Uint8Array;

/** The app's private data, which stays when the app ends. */
export interface Storage {
  /** All records whose key begins with `prefix`. */
  read(prefix?: string): Promise<Record<string, StoredValue>>;
  /**
   * Stores all changes or none; `null` removes a record. Calls take effect in their order. Resolves
   * with how often the storage was lost since the start, and had to begin anew without any records:
   * on a phone because it was damaged, in a private window because the browser has ended the process
   * that kept it.
   */
  write(changes: Record<string, StoredValue | null>): Promise<number>;
}
