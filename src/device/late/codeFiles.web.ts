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
 * Late modules are those that aren't loaded at the start (`late.ts`). This fetches the script with
 * the code that several of them share, and without which none can run. The page has only the
 * address of this script, in a `meta` element (`scripts/hastenStart.ts`).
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
 * A release reaches one server after the other. Meanwhile, one may still give the old page, and
 * another may already lack that page's files. So the tab could load the page anew again and again.
 * To prevent that, it notes two things under this key: how often in a row it has done so, and until
 * when it ignores new releases.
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
  /** Calls its listeners when the server has a newer release and the page must be loaded anew. */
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
