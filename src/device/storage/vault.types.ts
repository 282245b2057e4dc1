/** Encrypts what is stored on the device, under a key that the platform guards. */
export interface Vault {
  seal(text: string): Promise<Uint8Array>;
  /** Rejects when the bytes were changed or the key is gone. */
  open(sealed: Uint8Array): Promise<string>;
}
