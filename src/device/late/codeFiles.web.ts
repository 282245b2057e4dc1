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

export const codeFiles: CodeFiles = {
  areAtHand: false,
  fetch: (importIt) => fetchShared().then(importIt),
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
