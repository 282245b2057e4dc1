/** Encrypts what is stored on the device, with a key that the system protects. */
export interface Vault {
  /**
   * Loads the key, or makes one. Rejects while the phone gives no access to it, as before it is
   * first unlocked.
   */
  fetchKey(): Promise<unknown>;
  seal(text: string): Promise<Uint8Array>;
  /** Rejects when the bytes were changed or the key is gone. */
  open(sealed: Uint8Array): Promise<string>;
  /**
   * Makes a new key if the present one can't be read. What was sealed with the old key can't be
   * opened any more, even if that key was only out of reach for a while, as before a phone is first
   * unlocked. So call this only when there is nothing left to lose.
   */
  replaceLostKey(): Promise<void>;
}
