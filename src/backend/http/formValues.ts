/** A record as the body of a form. */
export const toParam = (record: Record<string, unknown>): string =>
  new URLSearchParams(
    Object.entries(record).map(([key, value]): [string, string] => [key, String(value)]),
  ).toString();

/** The contest's backend stores true and false in the profile data as "1" and "0". */
export function convertBoolean(value: unknown): unknown {
  const text = typeof value === 'boolean' ? String(value) : value;
  if (text === 'true') return '1';
  return text === 'false' ? '0' : value;
}
