const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';
const INVALID = 64;

const values = new Uint8Array(128).fill(INVALID);
for (let value = 0; value < ALPHABET.length; value++) values[ALPHABET.charCodeAt(value)] = value;

/*
 * Hermes has no fast Base64, and answers of several hundred kilobytes are common. So these
 * functions are plain loops over numbers.
 */

/** Bytes as URL-safe Base64, with padding. */
export function toBase64(bytes: Uint8Array): string {
  let text = '';
  for (let at = 0; at < bytes.length; at += 3) {
    const group = (bytes[at] << 16) | (bytes[at + 1] << 8) | bytes[at + 2];
    text += ALPHABET[group >> 18] + ALPHABET[(group >> 12) & 63];
    text += at + 1 < bytes.length ? ALPHABET[(group >> 6) & 63] : '=';
    text += at + 2 < bytes.length ? ALPHABET[group & 63] : '=';
  }
  return text;
}

/** The bytes of a URL-safe Base64 text with padding. Throws if it isn't valid. */
export function fromBase64(text: string): Uint8Array {
  const padding = text.endsWith('==') ? 2 : text.endsWith('=') ? 1 : 0;
  const digits = text.length - padding;
  const bytes = new Uint8Array(Math.floor((digits * 3) / 4));
  let seen = 0;
  let bits = 0;
  for (let at = 0, to = 0; at < digits; at++) {
    const code = text.charCodeAt(at);
    const value = code < 128 ? values[code] : INVALID;
    seen |= value;
    bits = (bits << 6) | value;
    // Of four digits, each one after the first completes a byte.
    if (at & 3) bytes[to++] = bits >> (6 - 2 * (at & 3));
  }
  const unused = bits & ((1 << (2 * padding)) - 1);
  if (text.length % 4 || seen >= INVALID || unused) throw new Error('This is no Base64 text.');
  return bytes;
}
