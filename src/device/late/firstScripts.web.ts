import { growingPause } from '../growingPause';
import { isPageThere } from '../network/isPageThere.web';

/**
 * `hastenStart` writes this code into the page itself, where it runs before all other code. If one
 * of the app's first scripts were missing, the page would stay black. So this code then loads the
 * page anew, until all of them have come.
 */

declare global {
  interface Window {
    /** One of the first scripts is missing, so the app must not start. */
    lacksScript?: boolean;
  }
}

const FAILED = 'failedStarts';
/**
 * How long to wait for the next script before the page is loaded anew. All scripts load at once, so
 * on a weak connection even the first to arrive may need most of a minute.
 */
const PATIENCE = { first: 60_000, longest: 4 * 60_000 };

let failures = Number(sessionStorage.getItem(FAILED));
let timer: ReturnType<typeof setTimeout> | undefined;

const tellViewer = (isWaiting: boolean) =>
  document.getElementById('retrying')?.toggleAttribute('hidden', !isWaiting);

function tryAgain(): void {
  clearTimeout(timer);
  failures += 1;
  sessionStorage.setItem(FAILED, String(failures));
  tellViewer(true);
  const mine = setTimeout(async () => {
    const isUp = await isPageThere();
    // If a script has come meanwhile, `waitForNext` has set another timer.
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

// When this event comes, the first scripts have all run or failed. Scripts that are loaded later
// needn't be watched here: if one fails, `late.ts` loads it again.
document.addEventListener('DOMContentLoaded', () => {
  document.removeEventListener('load', hear, true);
  document.removeEventListener('error', hear, true);
  if (window.lacksScript) return tryAgain();
  clearTimeout(timer);
  timer = undefined;
  sessionStorage.removeItem(FAILED);
  tellViewer(false);
});
