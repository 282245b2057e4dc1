import { isRenewing } from '@/backend/http/tokenPairs';
import { getHistory } from '@/core/navigation/globalHistory';
import { addWarning } from '@/core/notices/notices';
import { globalStore } from '@/core/store/globalStore';
import { textsOf } from '@/core/texts/texts';
import { codeFiles } from '@/device/late/codeFiles';
import { areHandsFull, isTimed } from '@/frame/autopilot/busy';
import type { Persistence } from '../store/persistence';
import { restartOnSamePage } from './samePage';

const LOOK = 1000;
/**
 * After this many looks without a calm moment, tells the viewer that the page will restart.
 * Otherwise they might wait in vain for a view whose code is gone.
 */
const PATIENCE = 3;

const FIELDS = 'textarea, input:not([type=checkbox], [type=range])';

const hasTypedText = () =>
  [...document.querySelectorAll<HTMLInputElement>(FIELDS)].some(({ value }) => value);

/** Whether the page can be loaded anew without taking anything from the viewer. */
function isCalm(): boolean {
  const { chatoverlay, isConnected, prompt } = globalStore.getState().life;
  if (isRenewing()) return false;
  // Without a connection the page wouldn't come back.
  if (!isConnected) return false;
  // Below a prompt that can't be closed and has no button, the viewer can do nothing anyway.
  if (prompt && !prompt.closeable && !prompt.children) return true;
  const path = getHistory().location?.pathname ?? '';
  // While the live TV is open (`chatoverlay`), it covers the voting page, so nobody votes there.
  const isPlaying = isTimed(path) && !(chatoverlay && path.startsWith('/vote'));
  return !isPlaying && !hasTypedText() && !areHandsFull();
}

function tell(): void {
  const t = textsOf('messages.notices');
  const body = t('new_release', 'Appen har uppdaterats. Den startar om så snart du är klar här.');
  globalStore.dispatch(addWarning({ body }));
}

/**
 * After a new release, the server may no longer have the code files of a page that is open. This
 * loads the page anew at the next calm moment.
 */
export function restartWhenReplaced(persistence: Persistence): () => void {
  let timer: ReturnType<typeof setInterval> | undefined;
  const end = codeFiles.replaced.add(() => {
    let looks = 0;
    timer ??= setInterval(() => {
      looks += 1;
      if (looks === PATIENCE) tell();
      if (!isCalm()) return;
      clearInterval(timer);
      void restartOnSamePage(persistence);
    }, LOOK);
  });
  return () => {
    end();
    clearInterval(timer);
  };
}
