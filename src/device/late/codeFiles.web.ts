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
 * Fetches the script with the code that several late modules share. The script must be there before
 * the first of these modules. `scripts/hastenStart.ts` has put the script's address into the page.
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
 * Under this key, the tab notes how often in a row it has loaded the page anew for another release,
 * and until when it ignores further releases. Otherwise it could load the page again and again
 * while a release spreads: some servers already have the new page, and others still the old one.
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
  /**
   * Calls its listeners when the page must be loaded anew: the server has a newer release, or the
   * page has lost its database.
   */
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
