import { isRenewing } from '@/backend/http/tokenPairs';
import { android, fitsRoom, ios, width } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import { isPageThere } from '@/device/network/isPageThere';
import { column } from '@/device/screen/column';
import { foreground } from '@/device/system/foreground';
import { areHandsFull } from '@/frame/autopilot/busy';
import type { Persistence } from '../store/persistence';
import { restartOnSamePage } from './samePage';

/**
 * How long the window must have kept its new size before the app restarts, in milliseconds. After
 * live TV, after a clip in full screen, or when the app comes back, the screen may need 0.6 s to
 * turn upright. That mustn't restart the app.
 */
const TURN = 1000;
/**
 * How long after the start the installed app ignores a new size, in milliseconds. The screen may
 * still be turning upright then. If that restarted the app, it could happen again after each
 * restart. A page turns nothing, so it needn't wait.
 */
const START = 5000;
/** If the page can't be loaded now, how long to wait before asking again, in milliseconds. */
const PAUSE = 10_000;

/**
 * The views read the size of the window only once. If it changes, as on a split screen, an unfolded
 * phone or a tablet that turns, this restarts the app on the same page. It first waits until the
 * viewer isn't writing, holding a heart, watching something in full screen or answering the quiz.
 */
export function restartWhenResized(persistence: Persistence): () => void {
  const begun = Date.now();
  let timer: ReturnType<typeof setTimeout> | undefined;

  // Until the stored state is back, nobody knows which page to open after another restart.
  let isRestored = false;
  void persistence.restored.catch(() => {}).then(() => (isRestored = true));

  const isBusy = () => {
    const { chatoverlay, videoFullscreen, inGameRound } = globalStore.getState().life;
    const isPlaying = !!chatoverlay || videoFullscreen || inGameRound;
    return !isRestored || isPlaying || areHandsFull() || isRenewing();
  };

  const isDue = () => foreground.state() === 'active' && !fitsRoom();

  function fit(pause = TURN) {
    clearTimeout(timer);
    const wasBusy = isBusy();
    const mine = setTimeout(async () => {
      if (!isDue()) return;
      if (wasBusy || isBusy()) return fit();
      const isThere = await isPageThere();
      // The answer may have taken long. `fit` has set another timer if the size has changed again.
      if (timer !== mine || !isDue()) return;
      if (isBusy()) fit();
      else if (!isThere) fit(PAUSE);
      else void restartOnSamePage(persistence);
    }, pause);
    timer = mine;
  }

  function follow() {
    // A page looks only at its width, because a keyboard changes the height.
    const mayDiffer = ios || android ? Date.now() - begun > START : column.size().width !== width;
    if (mayDiffer) fit();
  }

  // The tablet may have been turned while the page was loading.
  follow();

  const ends = [
    () => {
      clearTimeout(timer);
      timer = undefined;
    },
    foreground.subscribe((now) => void (now === 'active' && fit())),
    column.subscribe(follow),
  ];
  return () => ends.forEach((end) => end());
}
