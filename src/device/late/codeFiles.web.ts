import { loadOnce } from '../storage/loadOnce';
import type { CodeFiles } from './codeFiles.types';

/** The name that Expo gives the failure of a script. */
const MISSING = 'AsyncRequireError';

const BUSY_AT_MOST = 500;

/**
 * The bundler gathers whatever two late files share in one more. The build takes that out of the
 * page's scripts and leaves its address, so it has to be here before any of them runs.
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
    // Safari doesn't tell when it is idle.
    if (typeof requestIdleCallback === 'undefined') setTimeout(work, BUSY_AT_MOST);
    else requestIdleCallback(work, { timeout: BUSY_AT_MOST });
  },
};
