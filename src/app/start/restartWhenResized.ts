import { fitsRoom } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { foreground } from '@/device/system/foreground';
import type { Persistence } from '../store/persistence';
import { restartOnSamePage } from './samePage';

/** A phone that comes back from live TV is still turning upright. */
const TURN = 1000;

/**
 * The views read the size of the window only once. If it has changed when the app comes back to the
 * front, as on a split screen or an unfolded phone, this restarts the app on the same page.
 */
export const restartWhenResized = (persistence: Persistence): (() => void) =>
  foreground.subscribe(async (now) => {
    if (now !== 'active') return;
    await wait(TURN);
    const { chatoverlay } = globalStore.getState().life;
    if (foreground.state() !== 'active' || fitsRoom() || chatoverlay) return;
    await restartOnSamePage(persistence);
  });
