import { growingPause } from '../growingPause';
import { codeFiles } from './codeFiles';

/** A module that isn't loaded when the app starts, but later. */
export interface Late<Module> {
  /** Loads the module once. Rejects if that fails; a later call tries again. */
  (): Promise<Module>;
  /** The module, or `undefined` if the caller would have to wait for it. */
  now(): Module | undefined;
  /** Tries until the module is loaded. Rejects only if the module itself throws. */
  insist(): Promise<Module>;
}

export interface LateOptions {
  /** false for code that few viewers need. It is then fetched only when it is needed. */
  prefetch?: boolean;
}

let allowPrefetch: () => void;
const prefetchAllowed = new Promise<void>((resolve) => (allowPrefetch = resolve));

/**
 * Call it when the first screen is shown. While a browser is idle, it then fetches the late
 * modules, except those with `prefetch: false`.
 */
export const startPrefetching = (): void => codeFiles.whenIdle(allowPrefetch);

/**
 * Await it before work that the first screen doesn't need. A browser would have to fetch code for
 * that work, so it waits until the screen is shown. A phone goes on at once.
 */
export const afterFirstScreen = async (): Promise<void> =>
  codeFiles.areAtHand ? undefined : prefetchAllowed;

/**
 * Pauses after a failure stay short, because somebody may be waiting for the view that couldn't be
 * fetched.
 */
const PACE = { longest: 30_000 };

let failures = 0;
/**
 * When the pause after a failed download of code ends. All files share this pause, because they
 * come from one server.
 */
let restsUntil = 0;

let endRest = () => {};

const isResting = () => Date.now() < restsUntil;

async function fetchFile<Module>(importIt: () => Promise<Module>): Promise<Module> {
  try {
    const module = await codeFiles.fetch(importIt);
    failures = restsUntil = 0;
    endRest();
    return module;
  } catch (failure) {
    // If many files fail at once, they count as one failure.
    if (isResting()) throw failure;
    if (codeFiles.isMissing(failure)) {
      failures += 1;
      restsUntil = Date.now() + growingPause(failures, PACE);
    }
    // The file may be missing because a new release has replaced it.
    codeFiles.lookForRelease();
    throw failure;
  }
}

let line: Promise<unknown> = Promise.resolve();

/**
 * Loads the waiting files one after the other, with a pause after each failure. So a server that is
 * down gets one call after each pause, not one for every file.
 */
function inLine<Module>(load: () => Promise<Module>): Promise<Module> {
  const turn = line.then(async () => {
    if (isResting()) {
      const worksAgain = new Promise<void>((resolve) => (endRest = resolve));
      await Promise.race([worksAgain, codeFiles.nextChance(restsUntil - Date.now())]);
    }
    restsUntil = 0;
    return load();
  });
  line = turn.catch(() => {});
  return turn;
}

/**
 * Loads a module after the app's start. Write `const loadZip = late(() => import('fflate'))` at the
 * top of a file. In a browser the module gets a file of its own. For a view, take `lateView`.
 */
export function late<Module>(
  importIt: () => Promise<Module>,
  { prefetch = true }: LateOptions = {},
): Late<Module> {
  let loaded: Module | undefined;
  let waiting: Promise<Module> | undefined;
  let refusal: { failure: unknown; until: number } | undefined;

  /**
   * Fetches the module at once, even during a pause, because somebody may need it now. But once
   * this module has failed, further calls throw its error again until the pause ends.
   */
  async function load(): Promise<Module> {
    if (loaded) return loaded;
    if (isResting() && refusal?.until === restsUntil) throw refusal.failure;
    try {
      return (loaded = await fetchFile(importIt));
    } catch (failure) {
      refusal = { failure, until: restsUntil };
      throw failure;
    }
  }

  async function waitInLine(): Promise<Module> {
    for (;;) {
      try {
        return await inLine(load);
      } catch (failure) {
        if (!codeFiles.isMissing(failure)) throw failure;
      }
    }
  }

  async function insist(): Promise<Module> {
    try {
      return await load();
    } catch (failure) {
      if (!codeFiles.isMissing(failure)) throw failure;
      return (waiting ??= waitInLine());
    }
  }

  const fetchAhead = () => (isResting() ? (waiting ??= waitInLine()) : insist());
  // If the module throws, ignore that here: it throws again for whoever needs it.
  if (prefetch)
    void prefetchAllowed.then(() => codeFiles.whenIdle(() => fetchAhead().catch(() => {})));

  const now = () => (loaded ??= codeFiles.atOnce(importIt));

  return Object.assign(load, { now, insist });
}
