/** Bytes fit for keys and secrets. */
export const randomBytes = (count: number): Uint8Array =>
  window.crypto.getRandomValues(new Uint8Array(count));
