export const randomBytes = (count: number): Uint8Array =>
  window.crypto.getRandomValues(new Uint8Array(count));

/** A random UUID, made by hand: browsers have `crypto.randomUUID` only on secure pages. */
export function randomUuid(): string {
  const bytes = randomBytes(16);
  bytes[6] = (bytes[6] & 0x0f) | 0x40;
  bytes[8] = (bytes[8] & 0x3f) | 0x80;
  const digits = [...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
