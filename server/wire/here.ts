/**
 * Stands for this backend's address in files and posts. Not all phones and browsers reach the
 * backend by the same address, so each answer gets the address that its caller has used.
 */
export const HERE = '{here}';

/** Puts `HERE` in place of this backend's address in what a viewer sends. */
export const withoutAddresses = <Value extends object>(value: Value, origin: string): Value =>
  JSON.parse(JSON.stringify(value).replaceAll(`${origin}/`, `${HERE}/`));

export function withAddresses<Value extends object>(value: Value, origin: string): Value {
  const escaped = JSON.stringify(origin).slice(1, -1);
  return JSON.parse(JSON.stringify(value).replaceAll(`${HERE}/`, () => `${escaped}/`));
}
