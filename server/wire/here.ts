/**
 * A placeholder in files and posts for the address of this backend, which depends on the reader.
 */
export const HERE = '{here}';

export function withAddresses<Value extends object>(value: Value, origin: string): Value {
  const escaped = JSON.stringify(origin).slice(1, -1);
  return JSON.parse(JSON.stringify(value).replaceAll(`${HERE}/`, () => `${escaped}/`));
}
