export type JsonRecord = Record<string, unknown>;

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** What a text holds, or nothing where it is no JSON. Any other value is taken as read already. */
export function readJson(text: unknown): unknown {
  try {
    return typeof text === 'string' ? JSON.parse(text) : text;
  } catch {
    return undefined;
  }
}

/** The same where only a record will do; an empty one otherwise. */
export function readRecord(text: string): JsonRecord {
  const value = readJson(text);
  return isRecord(value) ? value : {};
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
