import type { TokenPair, TokenRecord } from '@/backend/user/userEvents';
import { withoutTokens, type UserState } from '@/backend/user/userSlice';
import { sameJson } from '@/core/values/compare';
import { membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { olderRecord } from '@/device/storage/olderRecord';
import { storage } from '@/device/storage/storage';
import type { StoredValue } from '@/device/storage/storage.types';
import { vault } from '@/device/storage/vault';
import { migrate, SCHEMA_VERSION, type StoredRecord } from './migrations';
import { readSlice, vitalPart } from './readSlice';

/** Rows to write. null removes a row. */
export type Changes = Record<string, StoredValue | null>;

/** The row with this key is the index: the names of the stored slices, and the version. */
export const KEY = 'k19';

/** The row that counts how many runs have crashed, one after the other. */
export const CRASHES = `${KEY}:crashes`;

/**
 * After so many crashes in a row, stored data may be the reason. Then the app keeps only what no
 * service could bring back.
 */
const TOO_MANY_CRASHES = 2;

/** Each slice has its own row. So a new vote can be stored without writing the line-up again. */
export const rowOf = (slice: string) => `${KEY}.${slice}`;

export interface Found {
  /** The slices that could be read. */
  record: StoredRecord;
  /**
   * Slices whose rows are stored just as the app would write them. Write all others again: they
   * come from an older version of the app, or were repaired while they were read.
   */
  current: string[];
  /** The next write must make these changes, so that new rows don't overwrite old data. */
  aside: Changes;
  /** How many times in a row the app has crashed before this start. */
  crashes?: number;
}

export const copyOf = (key: string) => `damaged.${key}`;

/** The changes that move rows to other keys, so that new rows don't overwrite them. */
export function setAside(rows: Record<string, StoredValue>, keys = Object.keys(rows)): Changes {
  const moves = keys.filter((key) => key in rows);
  return Object.fromEntries(
    moves.flatMap((key) => [
      [key, null],
      [copyOf(key), rows[key]],
    ]),
  );
}

/**
 * Reads all stored rows. Rejects if the phone gives no access to them, or to the key that decrypts
 * them. The rows may still be fine then, so don't remove them.
 */
export async function readRows(): Promise<Record<string, StoredValue>> {
  // That takes a phone a while, so it begins before the rows are read.
  const key = vault.fetchKey();
  key.catch(() => {});
  const rows = await storage.read(KEY);
  if (Object.keys(rows).length) await key;
  return rows;
}

function migrated(record: StoredRecord, version: number): StoredRecord {
  try {
    return migrate(record, version);
  } catch {
    const slices = Object.keys(record);
    if (slices.length === 1) return {};
    const alone = (slice: string) => migrated({ [slice]: record[slice] }, version)[slice];
    return Object.fromEntries(slices.map((slice) => [slice, alone(slice)]));
  }
}

function readEach(record: StoredRecord, read: typeof readSlice): StoredRecord {
  const slices = Object.entries(record).map(([slice, value]) => [slice, read(slice, value)]);
  return Object.fromEntries(slices.filter(([, value]) => value !== undefined));
}

/** Of a damaged slice, this keeps only what can't be loaded again. */
const soundSlices = (record: StoredRecord, version: number): StoredRecord =>
  readEach(
    migrated(record, version),
    (slice, value) => readSlice(slice, value) ?? vitalPart(slice, value),
  );

/**
 * Older versions of the app stored some files just as they came from a service, which may write
 * null for a missing field.
 */
function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutNulls);
  if (!value || typeof value !== 'object') return value;
  const members = Object.entries(value).filter(([, member]) => member !== null);
  return Object.fromEntries(members.map(([name, member]) => [name, withoutNulls(member)]));
}

/** Removes the tokens of viewers who have signed out. Older versions kept them. */
function withoutOldTokens({ users, ...ids }: UserState): UserState {
  const present = Object.values(ids);
  const records = Object.entries(users).map(([userId, record]) => [
    userId,
    present.includes(userId) ? record : withoutTokens(record),
  ]);
  return { ...ids, users: Object.fromEntries(records) };
}

/** Reads the record of an older version of the app, which stored everything as one plain text. */
async function readPlain({ _persist, version, ...slices }: Record<string, unknown>) {
  const stored = membersOf(fromJson(_persist)).version ?? version ?? -1;
  const given = Object.entries(slices).map(([slice, value]) => [slice, fromJson(value)]);
  const record = soundSlices(membersOf(withoutNulls(Object.fromEntries(given))), Number(stored));
  if (record.user) record.user = withoutOldTokens(record.user as UserState);
  const aside: Changes = {};
  for (const slice of Object.keys(slices).filter((one) => !(one in record))) {
    aside[copyOf(rowOf(slice))] = await vault.seal(JSON.stringify(slices[slice]));
  }
  return { record, current: [], aside };
}

async function readSealed(version: number, rows: Record<string, StoredValue>): Promise<Found> {
  // Take the names of the slices from their rows, because the index may be damaged.
  const slices = Object.keys(rows).flatMap((key) => key.split(rowOf('')).slice(1));
  const opened: StoredRecord = {};
  await Promise.allSettled(
    slices.map(async (slice) => {
      opened[slice] = JSON.parse(await vault.open(rows[rowOf(slice)] as Uint8Array));
    }),
  );
  const record = soundSlices(opened, version);
  const damaged = slices.filter((slice) => !(slice in record)).map(rowOf);
  // If reading has repaired a slice, or added missing fields to it, write the slice again.
  const isCurrent = (slice: string) => slice in record && sameJson(record[slice], opened[slice]);
  const current = version < SCHEMA_VERSION ? [] : slices.filter(isCurrent);
  return { record, current, aside: setAside(rows, damaged) };
}

/**
 * Reads the stored state. Of a damaged slice, at most the vital part is left. After too many
 * crashes in a row, that holds for every slice. Resolves with null if the phone hasn't told in time
 * whether an older version of the app has left a record.
 */
export async function readRecord(): Promise<Found | null> {
  const rows = await readRows();
  const isNew = Object.keys(rows).every((key) => key === CRASHES);
  const text = isNew ? await olderRecord.read() : (rows[KEY] ?? '');
  if (text === undefined) return null;
  const index = membersOf(fromJson(text));
  const { sealed: _list, version: _version, ...plain } = index;
  const isPlain = !!Object.keys(plain).length && !Array.isArray(index);
  const found = isPlain
    ? await readPlain(index)
    : await readSealed(Number(index.version) || SCHEMA_VERSION, rows);
  const crashes = Number(rows[CRASHES]) || 0;
  if (crashes >= TOO_MANY_CRASHES) {
    // The row of an older version (`isPlain`) has the tokens without encryption, so don't copy that
    // row. Set aside only the row `CRASHES`, so that the count begins anew.
    const aside = { ...found.aside, ...setAside(rows, isPlain ? [CRASHES] : undefined) };
    return { record: readEach(found.record, vitalPart), current: [], aside };
  }
  const isSound = isPlain || index.version;
  const aside = isSound ? found.aside : { ...found.aside, ...setAside(rows, [KEY]) };
  return { ...found, aside, crashes };
}

/**
 * The row with the tokens of the latest renewal. Only a renewal writes it, so no older tokens can
 * replace them. The row of the slice `user` may have older ones: in a browser, each tab stores its
 * whole state there.
 */
export const RENEWED = 'renewed';

export const keepTokens = async (tokens: TokenRecord): Promise<unknown> =>
  storage.write({ [RENEWED]: await vault.seal(JSON.stringify(tokens)) });

/**
 * The pairs of tokens that are stored for a user. Another tab may have stored newer ones than this
 * tab has.
 */
export async function storedTokens(userId = ''): Promise<Partial<TokenPair>[]> {
  const read = async (key: string) => {
    const { [key]: row } = await storage.read(key);
    return membersOf(fromJson(await vault.open(row as Uint8Array)));
  };
  const [renewed, user] = await Promise.all(
    [RENEWED, rowOf('user')].map((key) => read(key).catch((): Record<string, unknown> => ({}))),
  );
  const own = membersOf(membersOf(user.users)[userId]);
  return renewed.userId === userId ? [renewed, own] : [own];
}
