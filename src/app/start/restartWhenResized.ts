import { isRenewing } from '@/backend/http/tokenPairs';
import { android, fitsRoom, ios, isPhone, width } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import { column } from '@/device/screen/column';
import { foreground } from '@/device/system/foreground';
import { areHandsFull } from '@/frame/autopilot/busy';
import type { Persistence } from '../store/persistence';
import { restartOnSamePage } from './samePage';

/**
 * How long to wait until the size counts. A screen turns up to 0.6 s after it was asked to: at the
 * end of live TV and of a clip in full screen, and when the app comes back.
 */
const TURN = 1000;
/** If the screen turns upright only after the start, the app must not restart again and again. */
const START = 5000;

/**
 * The views read the size of the window only once. If it changes, as on a split screen, an unfolded
 * phone or a tablet that turns, this restarts the app on the same page, once nobody is writing or
 * holding a heart there, watching something in full screen or answering the quiz.
 */
export function restartWhenResized(persistence: Persistence): () => void {
  const begun = Date.now();
  let timer: ReturnType<typeof setTimeout> | undefined;

  const isBusy = () => {
    const { chatoverlay, videoFullscreen, inGameRound } = globalStore.getState().life;
    return !!chatoverlay || videoFullscreen || inGameRound || areHandsFull() || isRenewing();
  };

  /** Restarts the app if it doesn't fit the window, once that is still and nobody is busy. */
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
    // In a browser, only a tablet's app follows the window's width. A keyboard changes the height.
    column.subscribe(() => {
      const mayDiffer = ios || android || (!isPhone && column.size().width !== width);
      if (mayDiffer && Date.now() - begun > START) fit();
    }),
  ];
  return () => ends.forEach((end) => end());
}
