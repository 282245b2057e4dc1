import { createListeners } from '../createListeners';
import { loadOnce } from '../storage/loadOnce';
import type { CodeFiles } from './codeFiles.types';

/** Expo's name for the error of a script that can't be fetched. */
const MISSING = 'AsyncRequireError';

const BUSY_AT_MOST = 500;

/**
 * The bundler puts code that two late files share into one more file. `hastenStart` removes that
 * file from the page's scripts and leaves its address, so it must be fetched before the first late
 * file runs.
 */
const fetchShared = loadOnce(
  () =>
    new Promise<void>((resolve, reject) => {
      const src = document.querySelector<HTMLMetaElement>('meta[name="shared-script"]')?.content;
      if (!src) return resolve();
      const script = Object.assign(document.createElement('script'), { src });
      script.onload = () => resolve();
      script.onerror = () => {
        script.remove();
        reject(Object.assign(new Error(`Loading ${src} failed.`), { name: MISSING }));
      };
      document.head.append(script);
    }),
);

const releaseOf = (page: Document) =>
  page.querySelector<HTMLMetaElement>('meta[name="release"]')?.content;

const replaced = createListeners<void>();

/** A release for which this tab was loaded anew. If it still has the old one, it stays with that. */
const SOUGHT = 'soughtRelease';

async function compareReleases(): Promise<void> {
  const answer = await fetch('/', { cache: 'no-store' });
  const page = new DOMParser().parseFromString(await answer.text(), 'text/html');
  const newest = releaseOf(page);
  if (!newest || newest === releaseOf(document) || newest === sessionStorage.getItem(SOUGHT))
    return;
  sessionStorage.setItem(SOUGHT, newest);
  replaced.tell();
}

export const codeFiles: CodeFiles & { replaced: typeof replaced } = {
  areAtHand: false,
  /** Tells that the server has a newer release, which this page needs. */
  replaced,
  lookForRelease: () => void compareReleases().catch(() => {}),

  async fetch(importIt) {
    try {
      await fetchShared();
      return await importIt();
    } catch (failure) {
      // A new release may have taken its place.
      codeFiles.lookForRelease();
      throw failure;
    }
  },

  atOnce: () => undefined,
  isMissing: (failure) => failure instanceof Error && failure.name === MISSING,

  nextChance: (pause) =>
    new Promise((resolve) => {
      const go = () => {
        window.removeEventListener('online', go);
        resolve();
      };
      window.addEventListener('online', go);
      setTimeout(go, pause);
    }),

  whenIdle(work) {
    // Safari has no `requestIdleCallback`.
    if (typeof requestIdleCallback === 'undefined') setTimeout(work, BUSY_AT_MOST);
    else requestIdleCallback(work, { timeout: BUSY_AT_MOST });
  },
};
