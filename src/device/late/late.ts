import { codeFiles } from './codeFiles';

const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 8000;

/** A module that the start does without. */
export interface Late<Module> {
  /** Fetches it once. Rejects when its file can't be had; the next call asks again. */
  (): Promise<Module>;
  /** The module, if it can be had without waiting. */
  now(): Module | undefined;
  /** Asks until its file comes. Rejects only when the module itself throws. */
  insist(): Promise<Module>;
}

export interface LateOptions {
  /** false for what few ever need, so that the others don't pay for it. */
  prefetch?: boolean;
}

let allowPrefetch: () => void;
const prefetchAllowed = new Promise<void>((resolve) => (allowPrefetch = resolve));

/** The first screen stands: from now on a browser fetches every late module while it is idle. */
export const startPrefetching = (): void => codeFiles.whenIdle(allowPrefetch);

/**
 * For work that the start begins and the first screen doesn't need. A browser, where it would bring
 * code along, waits with it for that screen; a phone does it behind the loader.
 */
export const afterFirstScreen = async (): Promise<void> =>
  codeFiles.areAtHand ? undefined : prefetchAllowed;

/**
 * `const loadZip = late(() => import('fflate'))`, at the top of a module. In a browser that is a
 * file of its own; on a phone it runs when it is first asked for. A view takes `lateView`.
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

  // A module that throws does so again for whoever needs it.
  if (prefetch) void prefetchAllowed.then(() => codeFiles.whenIdle(() => insist().catch(() => {})));

  const now = () => (loaded ??= codeFiles.atOnce(importIt));

  return Object.assign(load, { now, insist });
}
