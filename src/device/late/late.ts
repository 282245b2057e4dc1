import { codeFiles } from './codeFiles';

const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 8000;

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

/**
 * Loads a module when it is first needed. Write `const loadZip = late(() => import('fflate'))` at
 * the top of a file. In a browser the module gets a file of its own. For a view, take `lateView`.
 */
export function late<Module>(
  importIt: () => Promise<Module>,
  { prefetch = true }: LateOptions = {},
): Late<Module> {
  let loaded: Module | undefined;
  let insisting: Promise<Module> | undefined;

  const load = async () => (loaded ??= await codeFiles.fetch(importIt));

  async function loadAgainAndAgain(): Promise<Module> {
    for (let pause = FIRST_PAUSE; ; pause = Math.min(2 * pause, LONGEST_PAUSE)) {
      try {
        return await load();
      } catch (failure) {
        if (!codeFiles.isMissing(failure)) throw failure;
        await codeFiles.nextChance(pause);
      }
    }
  }
  const insist = () => (insisting ??= loadAgainAndAgain());

  // If the module throws, it will throw again for whoever needs it.
  if (prefetch) void prefetchAllowed.then(() => codeFiles.whenIdle(() => insist().catch(() => {})));

  const now = () => (loaded ??= codeFiles.atOnce(importIt));

  return Object.assign(load, { now, insist });
}
