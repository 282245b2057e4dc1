/**
 * The whole state of the app as older releases have stored it, in plain text. A browser never had
 * such a record.
 */
export interface OlderRecord {
  /**
   * Resolves with null if there is no record that can ever be read, and with `undefined` if the
   * phone hasn't answered within five seconds of the first call. Rejects if the record can't be
   * read yet, because nobody has unlocked the phone since it was switched on.
   */
  read(): Promise<string | null | undefined>;
  /** Removes the record and its copies. Does nothing if they are gone already. */
  remove(): Promise<void>;
}
