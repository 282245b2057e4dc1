import type { JsonRecord } from '../../wire/json';

/** Stands in published files for the address under which the reader has reached this backend. */
export const HERE = '{here}';

export function withAddresses(file: JsonRecord, origin: string): JsonRecord {
  return JSON.parse(JSON.stringify(file), (_, value) =>
    typeof value === 'string' && value.startsWith(HERE) ? origin + value.slice(HERE.length) : value,
  );
}
