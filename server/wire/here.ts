/**
 * A placeholder in files and posts for the address of this backend, which depends on the reader.
 */
export const HERE = '{here}';

/**
 * Replaces this backend's address in what a viewer sends, because others may reach the backend by
 * another one.
 */
export const withoutAddresses = <Value extends object>(value: Value, origin: string): Value =>
  JSON.parse(JSON.stringify(value).replaceAll(`${origin}/`, `${HERE}/`));

export function withAddresses<Value extends object>(value: Value, origin: string): Value {
  const escaped = JSON.stringify(origin).slice(1, -1);
  return JSON.parse(JSON.stringify(value).replaceAll(`${HERE}/`, () => `${escaped}/`));
}
