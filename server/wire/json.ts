export type JsonRecord = Record<string, unknown>;

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/**
 * Parses a text as JSON, and returns `undefined` if that fails. A value that isn't a text is
 * returned unchanged.
 */
export function readJson(text: unknown): unknown {
  try {
    return typeof text === 'string' ? JSON.parse(text) : text;
  } catch {
    return undefined;
  }
}

/** Parses the JSON text of a record. Any other text gives an empty record. */
export function readRecord(text: string): JsonRecord {
  const value = readJson(text);
  return isRecord(value) ? value : {};
}

/** Merges two records field by field. A list replaces the old one, and null removes a field. */
export function merge(base: unknown, changes: JsonRecord): JsonRecord {
  const merged = new Map(isRecord(base) ? Object.entries(base) : []);
  for (const [member, value] of Object.entries(changes)) {
    if (value === null) merged.delete(member);
    else merged.set(member, isRecord(value) ? merge(merged.get(member), value) : value);
  }
  return Object.fromEntries(merged);
}
