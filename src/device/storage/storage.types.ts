export type StoredValue = string | Uint8Array;

/** The app's private records, which outlive its process. */
export interface Storage {
  /** All records whose key begins with `prefix`. */
  read(prefix?: string): Promise<Record<string, StoredValue>>;
  /**
   * Stores every change or none; `null` removes a record. Calls take effect in the order in which
   * they are made.
   */
  write(changes: Record<string, StoredValue | null>): Promise<void>;
}
