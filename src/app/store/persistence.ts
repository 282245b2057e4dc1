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
/** A storage that doesn't answer must not hold up calls, a login or a sign-out. */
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
  // After an iPhone is switched on, apps can't get the key to their stored data until somebody has
  // unlocked it. A push message may start the app on a phone that is still locked, so wait until
  // the viewer opens the app.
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
  /** Resolves when the stored state is back, or when the app starts without one. */
  restored: Promise<void>;
  /** Writes all changes without delay. Resolves when they are on the device, or if that fails. */
  flush(): Promise<void>;
  /**
   * Stores on the device what these actions will change, and then dispatches them, even if storing
   * fails or takes too long. Without actions, stores what has changed so far.
   */
  dispatchKept(...actions: Action[]): Promise<void>;
  /**
   * Stops storing. When somebody signs in or out in another browser tab, this tab's state is
   * outdated, and mustn't overwrite what the other tab has stored.
   */
  end(): void;
  /**
   * Stores that this run has crashed. After two crashes in a row, the app drops most of its stored
   * state, because that may be the reason.
   */
  noteCrash(): Promise<void>;
}

export function startPersistence(store: AppStore): Persistence {
  let written: Partial<RootState> = {};
  let stored: string[] = [];
  /**
   * How many times the storage had lost everything when the app last wrote. If the number has
   * changed, write all again.
   */
  let knownLosses = 0;
  /**
   * Changes for the next write. They move old data, such as damaged rows, to other keys, so that
   * new rows don't overwrite it. Undefined if the stored state couldn't be read.
   */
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
   * Decides what happens to the stored rows if the start couldn't read them:
   *
   * - If somebody has signed in since, their state must be stored. Returns the changes that move
   *   the old rows to other keys.
   * - If nothing is stored, there is nothing to move. Returns `{}`.
   * - Otherwise, the next start may be able to read the rows. Returns `undefined`: write nothing.
   */
  async function makeWay({ user }: RootState): Promise<Changes | undefined> {
    const rows = await readRows();
    const isFree = async () => !Object.keys(rows).length && (await olderRecord.read()) === null;
    return user.currentUserId || (await isFree()) ? setAside(rows) : undefined;
  }

  async function write(state = store.getState()): Promise<void> {
    const slices = unwritten(state);
    if (!slices.length || hasEnded) return;
    // Perhaps nothing was restored because the phone can't read its encryption key. To store
    // anything, the phone then needs a new key, which makes the old state unreadable for good. So
    // make a new key only if somebody is signed in: their state must be stored.
    if (!stored.length && state.user.currentUserId) await vault.replaceLostKey();
    aside ??= await makeWay(state);
    if (!aside) return;
    const rows = { ...aside };
    const endsCrashes = crashesBefore && !hasCrashed && Date.now() - begun > CALM;
    if (endsCrashes) rows[CRASHES] = null;
    if (hadViewer && !hasViewer(state)) {
      // The viewer has signed out, so delete the rows that may still have their tokens.
      for (const key of WITH_TOKENS) rows[copyOf(key)] = null;
      rows[RENEWED] = null;
    }
    // Take the slices one by one, because `JSON.stringify` blocks the app. While another thread
    // encrypts a slice, the app can react.
    for (const slice of slices) rows[rowOf(slice)] = await vault.seal(JSON.stringify(state[slice]));
    const sealed = [...new Set([...stored, ...slices])];
    const index = JSON.stringify({ sealed, version: SCHEMA_VERSION });
    const losses = await storage.write({ ...rows, [KEY]: index });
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
    // The record of an older version has the tokens without encryption, so delete it. If that
    // fails, the next start tries again.
    if (!hasWritten) olderRecord.remove().catch(() => undefined);
    hasWritten = true;
  }

  function flush(): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    // If writing fails, the next change in the store tries again.
    writing = writing.then(() => write()).catch(() => undefined);
    return writing;
  }

  function dispatchKept(...actions: Action[]): Promise<void> {
    const dispatch = () => actions.splice(0).forEach((sent) => store.dispatch(sent));
    const coming = () => actions.reduce<RootState>(rootReducer, store.getState());
    // After this write, the device has the new values, but the store still has the old ones. So
    // dispatch at once: the next write would put the old values back on the device.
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
      // While the start still loads files, store nothing. Afterwards everything is written
      // together.
      if (timer || state.life.appLoading) return;
      if (!unwritten(state).length) return;
      // In the background, write at once: Android stops the timers there, and may end the app.
      if (foreground.state() === 'background') void flush();
      else timer = setTimeout(flush, WRITE_DELAY);
    });
  }

  const isRestored = restore();
  // If the viewer leaves the app while it starts, `flush` is called. Its write must wait, or it
  // would overwrite what hasn't been read yet.
  let writing = isRestored.catch(() => undefined);
  const end = () => void (hasEnded = true);
  return { restored: isRestored, flush, dispatchKept, end, noteCrash };
}
