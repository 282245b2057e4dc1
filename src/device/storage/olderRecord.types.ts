/**
 * The whole state of the app as older releases have stored it, in plain text. A browser never had
 * such a record.
 */
export interface OlderRecord {
  /**
   * Resolves with null if there is no record that can be read, and with `undefined` if the phone
   * hasn't answered within five seconds of the first call.
   */
  read(): Promise<string | null | undefined>;
  /** Removes the record and its copies. Does nothing if they are gone already. */
  remove(): Promise<void>;
}
