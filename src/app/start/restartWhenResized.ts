import { isRenewing } from '@/backend/http/renewal';
import { android, fitsRoom, ios, isPhone, width } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { column } from '@/device/screen/column';
import { foreground } from '@/device/system/foreground';
import { areHandsFull } from '@/frame/chatBadge/busy';
import type { Persistence } from '../store/persistence';
import { restartOnSamePage } from './samePage';

/** A phone that comes back from live TV is still turning upright. */
const TURN = 1000;
/** A screen that turns upright only after the start must not restart the app without end. */
const START = 5000;

/**
 * The views read the size of the window only once. If it changes, as on a split screen, an unfolded
 * phone or a tablet that turns, this restarts the app on the same page, once nobody is writing or
 * holding a heart there, watching live TV or answering the quiz.
 */
export function restartWhenResized(persistence: Persistence): () => void {
  const begun = Date.now();
  let isWaiting = false;

  async function fit() {
    if (isWaiting) return;
    isWaiting = true;
    const isBusy = () => {
      const { chatoverlay, inGameRound } = globalStore.getState().life;
      return !!chatoverlay || inGameRound || areHandsFull() || isRenewing();
    };
    do await wait(TURN);
    while (!fitsRoom() && isBusy());
    isWaiting = false;
    if (foreground.state() !== 'active' || fitsRoom()) return;
    await restartOnSamePage(persistence);
  }

  const ends = [
    foreground.subscribe((now) => void (now === 'active' && fit())),
    // In a browser only a tablet's window changes the app. A keyboard makes it lower, not wider.
    column.subscribe(() => {
      const hasTurned = (ios || android || !isPhone) && column.size().width !== width;
      if (hasTurned && Date.now() - begun > START) void fit();
    }),
  ];
  return () => ends.forEach((end) => end());
}
