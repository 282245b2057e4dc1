import { currentUser } from '@/backend/user/currentUser';
import { fitsRoom } from '@/core/deviceMetrics';
import { setPushPath } from '@/core/life/lifeActions';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { storage } from '@/device/storage/storage';
import { foreground } from '@/device/system/foreground';
import { restart } from '@/device/system/restart';
import type { Persistence } from '../store/persistence';

const PAGE = 'pageBeforeRestart';
/** A phone that comes back from live TV is still turning upright. */
const TURN = 1000;

async function openFormerPage(): Promise<void> {
  const { [PAGE]: path } = await storage.read(PAGE);
  if (typeof path !== 'string') return;
  await storage.write({ [PAGE]: null });
  globalStore.dispatch(setPushPath(path));
}

/**
 * The views read the size of the window only once. If it has changed when the app comes back to the
 * front, as on a split screen or an unfolded phone, this restarts the app on the same page.
 */
export function restartWhenResized({ restored, flush }: Persistence): () => void {
  restored.then(openFormerPage).catch(() => {});
  return foreground.subscribe(async (now) => {
    if (now !== 'active') return;
    await wait(TURN);
    const state = globalStore.getState();
    const { chatoverlay, pushPath } = state.life;
    if (foreground.state() !== 'active' || fitsRoom() || chatoverlay) return;
    const path = pushPath || getHistory().location?.pathname;
    if (path && currentUser(state)) await storage.write({ [PAGE]: path }).catch(() => {});
    await flush();
    restart();
  });
}
