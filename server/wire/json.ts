export type JsonRecord = Record<string, unknown>;

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Records merge member by member, lists are replaced whole, and null removes a member. */
export function merge(base: unknown, changes: JsonRecord): JsonRecord {
  const merged = new Map(isRecord(base) ? Object.entries(base) : []);
  for (const [member, value] of Object.entries(changes)) {
    if (value === null) merged.delete(member);
    else merged.set(member, isRecord(value) ? merge(merged.get(member), value) : value);
  }
  return Object.fromEntries(merged);
}
