/** Encrypts what is stored on the device, with a key that the system protects. */
export interface Vault {
  seal(text: string): Promise<Uint8Array>;
  /** Rejects when the bytes were changed or the key is gone. */
  open(sealed: Uint8Array): Promise<string>;
}
