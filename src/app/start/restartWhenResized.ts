import { isRenewing } from '@/backend/http/tokenPairs';
import { android, fitsRoom, ios, isPhone, width } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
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
 * How long after the start a new size is ignored, in milliseconds. The screen may still be turning
 * upright then. If that restarted the app, it could happen again after each restart.
 */
const START = 5000;

/**
 * The views read the size of the window only once. If it changes, as on a split screen, an unfolded
 * phone or a tablet that turns, this restarts the app on the same page. It first waits until the
 * viewer isn't writing, holding a heart, watching something in full screen or answering the quiz.
 */
export function restartWhenResized(persistence: Persistence): () => void {
  const begun = Date.now();
  let timer: ReturnType<typeof setTimeout> | undefined;

  const isBusy = () => {
    const { chatoverlay, videoFullscreen, inGameRound } = globalStore.getState().life;
    return !!chatoverlay || videoFullscreen || inGameRound || areHandsFull() || isRenewing();
  };

  function fit() {
    clearTimeout(timer);
    const wasBusy = isBusy();
    timer = setTimeout(() => {
      if (foreground.state() !== 'active' || fitsRoom()) return;
      if (wasBusy || isBusy()) fit();
      else void restartOnSamePage(persistence);
    }, TURN);
  }

  const ends = [
    () => clearTimeout(timer),
    foreground.subscribe((now) => void (now === 'active' && fit())),
    // In the installed app, check any new size. In a tablet's browser, check only a new width,
    // because a keyboard changes the height. In other browsers, the app usually keeps its width
    // (`columnIn`), so check only when it comes back to the front (see above).
    column.subscribe(() => {
      const mayDiffer = ios || android || (!isPhone && column.size().width !== width);
      if (mayDiffer && Date.now() - begun > START) fit();
    }),
  ];
  return () => ends.forEach((end) => end());
}
