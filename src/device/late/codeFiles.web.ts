import { createListeners } from '../createListeners';
import { growingPause } from '../growingPause';
import { network } from '../network/network.web';
import { loadOnce } from '../storage/loadOnce';
import { foreground } from '../system/foreground.web';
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

/**
 * The tab's record of how often it was loaded anew in a row, and until when it must not be again.
 * While a release reaches one server after the other, one may still give the old page, and another
 * may already lack the files of that page.
 */
const RENEWED = 'renewedForRelease';
const SPREADING = { first: 60_000, longest: 60 * 60_000 };

async function compareReleases(): Promise<void> {
  const answer = await fetch('/', { cache: 'no-store' });
  const page = new DOMParser().parseFromString(await answer.text(), 'text/html');
  const newest = releaseOf(page);
  if (!newest || newest === releaseOf(document)) return;
  const [times, until] = (sessionStorage.getItem(RENEWED) ?? '').split(' ').map(Number);
  if (Date.now() < until) return;
  const count = Date.now() < until + SPREADING.longest ? times + 1 : 1;
  const next = Date.now() + growingPause(count, SPREADING);
  sessionStorage.setItem(RENEWED, [count, next].join(' '));
  replaced.tell();
}

export const codeFiles: CodeFiles & { replaced: typeof replaced } = {
  areAtHand: false,
  /** Calls its listeners when the server has a newer release, which this page needs. */
  replaced,
  lookForRelease: () => void compareReleases().catch(() => {}),

  async fetch(importIt) {
    await fetchShared();
    return importIt();
  },

  atOnce: () => undefined,
  isMissing: (failure) => failure instanceof Error && failure.name === MISSING,

  nextChance: (pause) =>
    new Promise((resolve) => {
      const go = () => {
        clearTimeout(timer);
        ends.forEach((end) => end());
        resolve();
      };
      const timer = setTimeout(go, pause);
      const ends = [
        network.subscribe((isConnected) => isConnected && go()),
        foreground.subscribe((state) => state === 'active' && go()),
      ];
    }),

  whenIdle(work) {
    // Safari has no `requestIdleCallback`.
    if (typeof requestIdleCallback === 'undefined') setTimeout(work, BUSY_AT_MOST);
    else requestIdleCallback(work, { timeout: BUSY_AT_MOST });
  },
};
