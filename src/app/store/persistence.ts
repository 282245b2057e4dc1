import { action, PERSIST } from '@/core/store/actions';
import type { AppStore } from '@/core/store/globalStore';
import type { Reducer } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { membersOf } from '@/core/values/failures';
import { storage } from '@/device/storage/storage';
import { vault } from '@/device/storage/vault';
import { migrate, SCHEMA_VERSION, type StoredRecord } from './migrations';

type Slice = keyof RootState;
type Rows = Awaited<ReturnType<typeof storage.read>>;

const KEY = 'k19';
const NOT_KEPT = new Set<string>(['life', 'avatar', 'notice', 'expertsChat']);
const WRITE_DELAY = 100;

const restored = action<StoredRecord>('persist/RESTORED');

/** Each slice is a row of its own, so that a vote doesn't write the line-up again. */
const rowOf = (slice: string) => `${KEY}.${slice}`;

/** What stands under the key itself: the slices that make up the record, and its version. */
interface Index {
  sealed: string[];
  version: number;
}

interface Found {
  record: StoredRecord;
  /** Slices whose rows may stay as they are until the state changes. */
  current: string[];
}

const parsed = (value: unknown) => (typeof value === 'string' ? JSON.parse(value) : value);

/** Older versions of the app wrote the whole record as plain text. */
function readPlain({ _persist, version, ...slices }: Record<string, unknown>): Found {
  const stored = parsed(_persist)?.version ?? version ?? -1;
  const record = Object.entries(slices).map(([slice, value]) => [slice, parsed(value)]);
  return { record: migrate(Object.fromEntries(record), Number(stored)), current: [] };
}

async function readSealed({ sealed, version }: Index, rows: Rows): Promise<Found> {
  const slices = sealed.map(async (slice) => {
    const text = await vault.open(rows[rowOf(slice)] as Uint8Array);
    return [slice, JSON.parse(text)] as const;
  });
  const record = Object.fromEntries(await Promise.all(slices));
  return { record: migrate(record, version), current: version < SCHEMA_VERSION ? [] : sealed };
}

/** Makes way for the next record, and keeps the one that can't be read. */
async function setAside(rows: Rows): Promise<void> {
  const moves: Record<string, Rows[string] | null> = {};
  for (const [key, value] of Object.entries(rows)) {
    moves[key] = null;
    moves[`damaged.${key}`] = value;
  }
  await storage.write(moves);
}

async function readRecord(): Promise<Found | null> {
  const rows = await storage.read(KEY);
  if (!(KEY in rows)) return null;
  try {
    const found = JSON.parse(rows[KEY] as string);
    return await (Array.isArray(found.sealed) ? readSealed(found, rows) : readPlain(found));
  } catch {
    await setAside(rows);
    return null;
  }
}

/** Lets a reducer take what was restored: each stored slice replaces its own, whole. */
export const restorable =
  (reducer: Reducer<RootState>): Reducer<RootState> =>
  (state, sent) => {
    if (sent.type !== restored.type || !state) return reducer(state, sent);
    const record = Object.entries(membersOf(sent.data));
    const kept = record.filter(([slice]) => slice in state && !NOT_KEPT.has(slice));
    return { ...state, ...Object.fromEntries(kept) };
  };

export interface Persistence {
  /** Resolves when the state of the last run is back, or there is none to be had. */
  restored: Promise<void>;
  /** Writes at once what has changed; resolves when it is on the device. */
  flush(): Promise<void>;
}

export function startPersistence(store: AppStore): Persistence {
  let written: Partial<RootState> = {};
  let stored: string[] = [];
  let writing: Promise<void> = Promise.resolve();
  let timer: ReturnType<typeof setTimeout> | undefined;

  const unwritten = (state: RootState) =>
    (Object.keys(state) as Slice[]).filter(
      (slice) => !NOT_KEPT.has(slice) && state[slice] !== written[slice],
    );

  async function write(): Promise<void> {
    const state = store.getState();
    const slices = unwritten(state);
    if (!slices.length) return;
    const rows: Rows = {};
    // One after the other: sealing happens elsewhere, and leaves this thread free in between.
    for (const slice of slices) rows[rowOf(slice)] = await vault.seal(JSON.stringify(state[slice]));
    const sealed = [...new Set([...stored, ...slices])];
    await storage.write({ ...rows, [KEY]: JSON.stringify({ sealed, version: SCHEMA_VERSION }) });
    stored = sealed;
    written = { ...written, ...Object.fromEntries(slices.map((slice) => [slice, state[slice]])) };
  }

  function flush(): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    // A failed write leaves the record as it was; the next change tries again.
    writing = writing.then(write).catch(() => undefined);
    return writing;
  }

  async function restore(): Promise<void> {
    store.dispatch(PERSIST());
    const found = await readRecord().catch(() => null);
    if (found) {
      store.dispatch(restored(found.record));
      stored = found.current;
      if (stored.length) written = store.getState();
    }
    store.subscribe(() => {
      if (!timer && unwritten(store.getState()).length) timer = setTimeout(flush, WRITE_DELAY);
    });
  }

  return { restored: restore(), flush };
}
