import { membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { storage } from '@/device/storage/storage';
import type { StoredValue } from '@/device/storage/storage.types';
import { vault } from '@/device/storage/vault';
import { migrate, SCHEMA_VERSION, type StoredRecord } from './migrations';
import { readSlice } from './readSlice';

/** Rows to write. null removes a row. */
export type Changes = Record<string, StoredValue | null>;

/** The row with this key is the index: the names of the stored slices, and the version. */
export const KEY = 'k19';

/** Each slice has its own row, so that a vote doesn't write the line-up again. */
export const rowOf = (slice: string) => `${KEY}.${slice}`;

export interface Found {
  /** The slices that could be read. */
  record: StoredRecord;
  /** Slices whose rows needn't be written until they change. */
  current: string[];
  /** Copies of damaged rows. Write them together with the first changes. */
  aside: Changes;
}

/** Moves rows to other keys, where they are kept, and frees their own. */
export function setAside(rows: Record<string, StoredValue>, keys = Object.keys(rows)): Changes {
  const moves = keys.filter((key) => key in rows);
  return Object.fromEntries(
    moves.flatMap((key) => [
      [key, null],
      [`damaged.${key}`, rows[key]],
    ]),
  );
}

/** Rejects if the storage or its key can't be reached. The rows may still be fine then. */
export async function readRows(): Promise<Record<string, StoredValue>> {
  const rows = await storage.read(KEY);
  if (Object.keys(rows).length) await vault.seal('');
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

function soundSlices(record: StoredRecord, version: number): StoredRecord {
  const read = Object.entries(migrated(record, version)).map(
    ([slice, value]) => [slice, readSlice(slice, value)] as const,
  );
  return Object.fromEntries(read.filter(([, value]) => value !== undefined));
}

/** Older versions of the app stored everything as one plain text. */
async function readPlain({ _persist, version, ...slices }: Record<string, unknown>) {
  const stored = membersOf(fromJson(_persist)).version ?? version ?? -1;
  const given = Object.entries(slices).map(([slice, value]) => [slice, fromJson(value)]);
  const record = soundSlices(Object.fromEntries(given), Number(stored));
  const aside: Changes = {};
  for (const slice of Object.keys(slices).filter((one) => !(one in record))) {
    aside[`damaged.${rowOf(slice)}`] = await vault.seal(JSON.stringify(slices[slice]));
  }
  return { record, current: [], aside };
}

async function readSealed(slices: string[], version: number, rows: Record<string, StoredValue>) {
  const opened: StoredRecord = {};
  await Promise.allSettled(
    slices.map(async (slice) => {
      opened[slice] = JSON.parse(await vault.open(rows[rowOf(slice)] as Uint8Array));
    }),
  );
  const record = soundSlices(opened, version);
  const sound = slices.filter((slice) => slice in opened && slice in record);
  const damaged = slices.filter((slice) => !sound.includes(slice)).map(rowOf);
  return { record, current: version < SCHEMA_VERSION ? [] : sound, aside: setAside(rows, damaged) };
}

/** Reads the stored state. A damaged slice is lost, but the others aren't. */
export async function readRecord(): Promise<Found> {
  const rows = await readRows();
  const index = membersOf(fromJson(rows[KEY]));
  if (Array.isArray(index.sealed)) {
    return readSealed(index.sealed.map(String), Number(index.version) || SCHEMA_VERSION, rows);
  }
  if (Object.keys(index).length && !Array.isArray(index)) return readPlain(index);
  // Without an index, take all rows, and let their shapes decide whether they are valid.
  const slices = Object.keys(rows).flatMap((key) => key.split(rowOf('')).slice(1));
  const { record, aside } = await readSealed(slices, SCHEMA_VERSION, rows);
  return { record, current: [], aside: { ...aside, ...setAside(rows, [KEY]) } };
}
