/**
 * The whole state as releases before this storage have kept it, in plain text. A browser never had
 * one.
 */
export interface OlderRecord {
  /**
   * Resolves with null if there is none that can be read, and with `undefined` if the phone hasn't told
   * within five seconds. Whoever asks again meanwhile doesn't wait longer.
   */
  read(): Promise<string | null | undefined>;
  /** Removes it with everything that was copied from it. Does nothing once that is done. */
  remove(): Promise<void>;
}
