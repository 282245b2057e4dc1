import { growingPause } from '../growingPause';

/**
 * `hastenStart` writes this into the page itself, where it runs before all other code. Without one of
 * the first scripts the page would stay black, so this loads it anew until they have all come.
 */

declare global {
  interface Window {
    /** Keeps half an app from starting. */
    lacksScript?: boolean;
  }
}

/** How often this tab has started in vain. */
const FAILED = 'failedStarts';
/** How long the first start may take. Each further one may take twice as long. */
const PATIENCE = 30_000;

let failures = Number(sessionStorage.getItem(FAILED));
let timer = setTimeout(tryAgain, PATIENCE * 2 ** failures);
let isThere = false;

const tellViewer = (isWaiting: boolean) =>
  document.getElementById('retrying')?.toggleAttribute('hidden', !isWaiting);

async function loadAnew(): Promise<void> {
  const page = await fetch('/', { cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) });
  // What a server or the browser shows in its place would never try again.
  if (!page.ok) throw new Error(`The page is answered with ${page.status}.`);
  if (!isThere) window.location.reload();
}

function tryAgain(): void {
  failures += 1;
  sessionStorage.setItem(FAILED, String(failures));
  tellViewer(true);
  timer = setTimeout(() => void loadAnew().catch(tryAgain), growingPause(failures));
}

function hearFailure({ target }: Event): void {
  if (!(target instanceof HTMLScriptElement) || window.lacksScript) return;
  window.lacksScript = true;
  clearTimeout(timer);
  tryAgain();
}
document.addEventListener('error', hearFailure, true);

// By now, the first scripts have all run or failed. Those that come later have their own tries.
document.addEventListener('DOMContentLoaded', () => {
  document.removeEventListener('error', hearFailure, true);
  if (window.lacksScript) return;
  isThere = true;
  clearTimeout(timer);
  sessionStorage.removeItem(FAILED);
  tellViewer(false);
});
