import { action, afterRestore, PERSIST, type Action } from '@/core/store/actions';
import type { AppStore } from '@/core/store/globalStore';
import type { Reducer } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { membersOf } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { olderRecord } from '@/device/storage/olderRecord';
import { storage } from '@/device/storage/storage';
import { vault } from '@/device/storage/vault';
import { foreground } from '@/device/system/foreground';
import { SCHEMA_VERSION, type StoredRecord } from './migrations';
import { rootReducer } from './rootReducer';
import {
  copyOf,
  CRASHES,
  KEY,
  readRecord,
  readRows,
  RENEWED,
  rowOf,
  setAside,
  type Changes,
  type Found,
} from './storedRecord';

type Slice = keyof RootState;

const NOT_KEPT = new Set<string>(['life', 'avatar', 'notice', 'expertsChat', 'feed', 'chat']);
const WRITE_DELAY = 100;
const READING_PAUSES = [100, 400, 1500];
/** Calls that need new tokens must not wait longer for a storage that doesn't answer. */
const LONGEST_WAIT_FOR_WRITE = 3000;
/** After a run of this length without a crash, earlier crashes no longer count. */
const CALM = 60_000;

const WITH_TOKENS = [KEY, rowOf('user'), rowOf('tmpUser')];

const restored = action<StoredRecord>('persist/RESTORED');

const comesToFront = () =>
  new Promise<void>((resolve) => {
    const stop = foreground.subscribe((state) => {
      if (state !== 'active') return;
      stop();
      resolve();
    });
  });

/** Resolves with null if the storage can't be read. The app then starts without a stored state. */
async function readPatiently(): Promise<Found | null> {
  for (const pause of READING_PAUSES) {
    try {
      return await readRecord();
    } catch {
      await wait(pause);
    }
  }
  // A phone gives nobody the key until it has been unlocked once since it was switched on. A
  // message may start the app before that, so wait for the viewer.
  if (foreground.state() === 'background') return comesToFront().then(readPatiently);
  return readRecord().catch(() => null);
}

const hasViewer = ({ user }: RootState) => !!(user.currentUserId || user.lastUserId);

/** Lets a reducer take the stored state. Each stored slice replaces the whole current one. */
export const restorable =
  (reducer: Reducer<RootState>): Reducer<RootState> =>
  (state, sent) => {
    if (sent.type !== restored.type || !state) return reducer(state, sent);
    const record = Object.entries(membersOf(sent.data));
    const kept = record.filter(([slice]) => slice in state && !NOT_KEPT.has(slice));
    const back: RootState = { ...state, ...Object.fromEntries(kept) };
    return reducer(back, afterRestore(back.user.currentUserId ?? back.user.lastUserId));
  };

export interface Persistence {
  /** Resolves when the stored state is back, or there is none. */
  restored: Promise<void>;
  /** Writes all changes at once. Resolves when they are on the device. */
  flush(): Promise<void>;
  /** Dispatches actions after their result is stored on the device, or after that has failed. */
  dispatchKept(...actions: Action[]): Promise<void>;
  /** Stores nothing any more: what is on the device is newer. */
  end(): void;
  /** Notes on the device that this run has crashed. Its stored state may be the reason. */
  noteCrash(): Promise<void>;
}

export function startPersistence(store: AppStore): Persistence {
  let written: Partial<RootState> = {};
  let stored: string[] = [];
  /** How often the storage had lost everything when the app last wrote it all again. */
  let knownLosses = 0;
  /** Copies of damaged rows, for the next write. Undefined while the storage couldn't be read. */
  let aside: Changes | undefined;
  let hadViewer = false;
  let hasWritten = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const begun = Date.now();
  let crashesBefore = 0;
  let hasCrashed = false;
  let hasEnded = false;

  const unwritten = (state: RootState) =>
    (Object.keys(state) as Slice[]).filter(
      (slice) => !NOT_KEPT.has(slice) && state[slice] !== written[slice],
    );

  /**
   * If the stored record couldn't be read, it must not be overwritten, so that the next start finds
   * it. Once somebody has signed in since, it is copied aside instead.
   */
  async function makeWay({ user }: RootState): Promise<Changes | undefined> {
    const rows = await readRows();
    const isFree = async () => !Object.keys(rows).length && (await olderRecord.read()) === null;
    return user.currentUserId || (await isFree()) ? setAside(rows) : undefined;
  }

  async function write(state = store.getState()): Promise<void> {
    const slices = unwritten(state);
    if (!slices.length || hasEnded) return;
    // Nothing was restored, perhaps because the phone has lost the key. The viewer has signed in
    // since, so a new key may replace it.
    if (!stored.length && state.user.currentUserId) await vault.replaceLostKey();
    aside ??= await makeWay(state);
    if (!aside) return;
    const rows = { ...aside };
    const endsCrashes = crashesBefore && !hasCrashed && Date.now() - begun > CALM;
    if (endsCrashes) rows[CRASHES] = null;
    if (hadViewer && !hasViewer(state)) {
      // The viewer has signed out, so remove the copies that may have tokens.
      for (const key of WITH_TOKENS) rows[copyOf(key)] = null;
      rows[RENEWED] = null;
    }
    // One after the other. The encryption runs elsewhere, so this thread is free in between.
    for (const slice of slices) rows[rowOf(slice)] = await vault.seal(JSON.stringify(state[slice]));
    const sealed = [...new Set([...stored, ...slices])];
    const index = JSON.stringify({ sealed, version: SCHEMA_VERSION });
    const losses = (await storage.write({ ...rows, [KEY]: index })) ?? 0;
    if (losses !== knownLosses) {
      knownLosses = losses;
      written = {};
      return write(state);
    }
    if (endsCrashes) crashesBefore = 0;
    aside = {};
    hadViewer = hasViewer(state);
    stored = sealed;
    written = { ...written, ...Object.fromEntries(slices.map((slice) => [slice, state[slice]])) };
    // The record of an older version has readable tokens. If it stays, the next start tries again.
    if (!hasWritten) olderRecord.remove().catch(() => undefined);
    hasWritten = true;
  }

  function flush(): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    // If writing fails, the old record stays, and the next change tries again.
    writing = writing.then(() => write()).catch(() => undefined);
    return writing;
  }

  function dispatchKept(...actions: Action[]): Promise<void> {
    const dispatch = () => actions.splice(0).forEach((sent) => store.dispatch(sent));
    const coming = () => actions.reduce<RootState>(rootReducer, store.getState());
    // Dispatch before the next write begins, which would store the old values again.
    writing = writing.then(() => write(coming()).finally(dispatch)).catch(() => undefined);
    return new Promise<void>((resolve) => {
      const patience = setTimeout(resolve, LONGEST_WAIT_FOR_WRITE);
      void writing.then(resolve).then(() => clearTimeout(patience));
    }).then(dispatch);
  }

  async function noteCrash(): Promise<void> {
    if (hasCrashed) return;
    hasCrashed = true;
    await isRestored;
    await storage.write({ [CRASHES]: String(crashesBefore + 1) }).catch(() => undefined);
  }

  async function restore(): Promise<void> {
    store.dispatch(PERSIST());
    const found = await readPatiently();
    if (found) {
      store.dispatch(restored(found.record));
      ({ aside, current: stored, crashes: crashesBefore = 0 } = found);
      const state = store.getState();
      hadViewer = hasViewer(state);
      written = Object.fromEntries(stored.map((slice) => [slice, state[slice as Slice]]));
    }
    store.subscribe(() => {
      const state = store.getState();
      // Wait until the start has loaded all files, and write once.
      if (timer || state.life.appLoading) return;
      if (!unwritten(state).length) return;
      // In the background Android stops the timers, and may end the app.
      if (foreground.state() === 'background') void flush();
      else timer = setTimeout(flush, WRITE_DELAY);
    });
  }

  const isRestored = restore();
  // The app may leave the front at once, and write. It must not overwrite what wasn't read yet.
  let writing = isRestored.catch(() => undefined);
  const end = () => void (hasEnded = true);
  return { restored: isRestored, flush, dispatchKept, end, noteCrash };
}
