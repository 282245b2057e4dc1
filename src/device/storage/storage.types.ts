export type StoredValue = string | Uint8Array;

/** The app's private data, which stays when the app ends. */
export interface Storage {
  /** All records whose key begins with `prefix`. */
  read(prefix?: string): Promise<Record<string, StoredValue>>;
  /**
   * Stores all changes or none; `null` removes a record. Calls take effect in their order. Resolves
   * with "anew" if the storage was damaged and had to begin anew, so that nothing else is left.
   */
  write(changes: Record<string, StoredValue | null>): Promise<'anew' | void>;
}
