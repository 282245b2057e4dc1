export type StoredValue = string | Uint8Array;

/** The app's private data, which stays when the app ends. */
export interface Storage {
  /** All records whose key begins with `prefix`. */
  read(prefix?: string): Promise<Record<string, StoredValue>>;
  /**
   * Stores all changes or none; `null` removes a record. Calls take effect in their order. On a
   * phone, resolves with how often the storage was damaged since the start, and had to begin anew
   * without any records.
   */
  write(changes: Record<string, StoredValue | null>): Promise<number | void>;
}
