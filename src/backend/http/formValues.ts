/** A record as the body of a form. */
export const toParam = (record: Record<string, unknown>): string =>
  new URLSearchParams(
    Object.entries(record).map(([key, value]): [string, string] => [key, String(value)]),
  ).toString();

/**
 * Turns true and false into "1" and "0". The contest's backend stores them like this in the profile
 * data.
 */
export function convertBoolean(value: unknown): unknown {
  const text = typeof value === 'boolean' ? String(value) : value;
  if (text === 'true') return '1';
  return text === 'false' ? '0' : value;
}
