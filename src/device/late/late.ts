import { growingPause } from '../growingPause';
import { codeFiles } from './codeFiles';

/** A module that the start doesn't load. */
export interface Late<Module> {
  /** Loads it once. Rejects if its file can't be fetched; the next call tries again. */
  (): Promise<Module>;
  /** The module, if it is there without waiting. */
  now(): Module | undefined;
  /** Tries until the file comes. Rejects only if the module itself throws. */
  insist(): Promise<Module>;
}

export interface LateOptions {
  /** false for code that few viewers need, so that the others don't fetch it. */
  prefetch?: boolean;
}

let allowPrefetch: () => void;
const prefetchAllowed = new Promise<void>((resolve) => (allowPrefetch = resolve));

/**
 * Call it when the first screen is shown. A browser then fetches every late module while it is
 * idle.
 */
export const startPrefetching = (): void => codeFiles.whenIdle(allowPrefetch);

/**
 * Await it before work that the first screen doesn't need. A browser would have to fetch code for
 * that work, so it waits until the screen is shown. A phone goes on at once.
 */
export const afterFirstScreen = async (): Promise<void> =>
  codeFiles.areAtHand ? undefined : prefetchAllowed;

/** How often the server has failed in a row. Of many files that fail at once, one counts. */
let failures = 0;

async function fetchFile<Module>(
  importIt: () => Promise<Module>,
  isInLine: boolean,
): Promise<Module> {
  try {
    const module = await codeFiles.fetch(importIt);
    failures = 0;
    return module;
  } catch (failure) {
    if (isInLine || !failures) {
      if (codeFiles.isMissing(failure)) failures += 1;
      // A new release may have taken its place.
      codeFiles.lookForRelease();
    }
    throw failure;
  }
}

let line: Promise<unknown> = Promise.resolve();

/**
 * All files come from one server. Those that it didn't give stand in one line, and after each pause
 * only the first of them is asked for.
 */
function inLine<Module>(ask: () => Promise<Module>): Promise<Module> {
  const turn = line.then(async () => {
    if (failures) await codeFiles.nextChance(growingPause(failures));
    return ask();
  });
  line = turn.catch(() => {});
  return turn;
}

/**
 * Loads a module when it is first needed. Write `const loadZip = late(() => import('fflate'))` at
 * the top of a file. In a browser the module gets a file of its own. For a view, take `lateView`.
 */
export function late<Module>(
  importIt: () => Promise<Module>,
  { prefetch = true }: LateOptions = {},
): Late<Module> {
  let loaded: Module | undefined;
  let waiting: Promise<Module> | undefined;

  const load = async (isInLine = false) => (loaded ??= await fetchFile(importIt, isInLine));

  async function waitInLine(): Promise<Module> {
    for (;;) {
      try {
        return await inLine(() => load(true));
      } catch (failure) {
        if (!codeFiles.isMissing(failure)) throw failure;
      }
    }
  }

  /** Whoever needs it now gets one try at once. */
  async function insist(): Promise<Module> {
    try {
      return await load();
    } catch (failure) {
      if (!codeFiles.isMissing(failure)) throw failure;
      return (waiting ??= waitInLine());
    }
  }

  const fetchAhead = () => (failures ? (waiting ??= waitInLine()) : insist());
  // If the module throws, it will throw again for whoever needs it.
  if (prefetch)
    void prefetchAllowed.then(() => codeFiles.whenIdle(() => fetchAhead().catch(() => {})));

  const now = () => (loaded ??= codeFiles.atOnce(importIt));

  return Object.assign(() => load(), { now, insist });
}
