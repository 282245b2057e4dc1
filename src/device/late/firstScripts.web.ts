import { growingPause } from '../growingPause';

/**
 * `hastenStart` writes this code into the page itself, where it runs before all other code. Without
 * one of the first scripts the page would stay black, so the page is loaded anew until all of them
 * have come.
 */

declare global {
  interface Window {
    /** One of the first scripts is missing, so the app must not start. */
    lacksScript?: boolean;
  }
}

/** How often this tab has started in vain. */
const FAILED = 'failedStarts';
/**
 * How long each script may take at first, and at most. A weak connection needs most of a minute for
 * all of them, so each further start may take twice as long.
 */
const PATIENCE = { first: 60_000, longest: 4 * 60_000 };
const ANSWER = 30_000;

let failures = Number(sessionStorage.getItem(FAILED));
let timer: ReturnType<typeof setTimeout> | undefined;

const tellViewer = (isWaiting: boolean) =>
  document.getElementById('retrying')?.toggleAttribute('hidden', !isWaiting);

/** Asks before the page is loaded anew: an error page in its place would never try again. */
function isPageThere(): Promise<boolean> {
  // Older browsers know no `AbortSignal.timeout`.
  const abort = new AbortController();
  setTimeout(() => abort.abort(), ANSWER);
  return fetch('/', { cache: 'no-store', signal: abort.signal }).then(
    ({ ok }) => ok,
    () => false,
  );
}

function tryAgain(): void {
  clearTimeout(timer);
  failures += 1;
  sessionStorage.setItem(FAILED, String(failures));
  tellViewer(true);
  const mine = setTimeout(async () => {
    const isUp = await isPageThere();
    // A script may have come meanwhile.
    if (timer !== mine) return;
    if (isUp) window.location.reload();
    else tryAgain();
  }, growingPause(failures));
  timer = mine;
}

/**
 * Restarts the wait at each script. As long as scripts come, the connection is only slow, and
 * loading the page anew would take longer still.
 */
function waitForNext(): void {
  clearTimeout(timer);
  tellViewer(false);
  timer = setTimeout(tryAgain, Math.min(PATIENCE.first * 2 ** failures, PATIENCE.longest));
}
waitForNext();

const hear = ({ type, target }: Event) => {
  if (!(target instanceof HTMLScriptElement)) return;
  if (type === 'error') window.lacksScript = true;
  waitForNext();
};
document.addEventListener('load', hear, true);
document.addEventListener('error', hear, true);

// By now, the first scripts have all run or failed. Those that come later have their own tries.
document.addEventListener('DOMContentLoaded', () => {
  document.removeEventListener('load', hear, true);
  document.removeEventListener('error', hear, true);
  if (window.lacksScript) return tryAgain();
  clearTimeout(timer);
  timer = undefined;
  sessionStorage.removeItem(FAILED);
  tellViewer(false);
});
