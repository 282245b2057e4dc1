import { currentUser } from '@/backend/user/currentUser';
import { openChatOverlay, setPushPath } from '@/core/life/lifeActions';
import { reopeningPath } from '@/core/navigation/useReopensAt';
import { globalStore } from '@/core/store/globalStore';
import { storage } from '@/device/storage/storage';
import type { Persistence } from '../store/persistence';
import { restartApp } from './restartApp';

const PAGE = 'pageBeforeRestart';
const LIVE_TV = `${PAGE}.liveTv`;

const { dispatch, getState, subscribe } = globalStore;

/**
 * The live TV must open after the page in `pushPath`, because `followLink`, which opens the page,
 * closes the live TV.
 */
function openLiveTvAbove(): void {
  const end = subscribe(() => {
    if (getState().life.pushPath) return;
    end();
    setTimeout(() => dispatch(openChatOverlay()));
  });
}

const forgetPage = () => storage.write({ [PAGE]: null, [LIVE_TV]: null });

/** Opens the page that was open before `restartOnSamePage`. Call it at the start of the app. */
export async function openFormerPage(): Promise<void> {
  const { [PAGE]: path, [LIVE_TV]: wasWatching } = await storage.read(PAGE);
  if (typeof path !== 'string') return;
  await forgetPage();
  dispatch(setPushPath(path));
  if (wasWatching) openLiveTvAbove();
}

export async function restartOnSamePage({ flush }: Persistence): Promise<void> {
  const state = getState();
  const path = state.life.pushPath || reopeningPath();
  if (path && currentUser(state)) {
    const liveTv = state.life.chatoverlay ? 'open' : null;
    await storage.write({ [PAGE]: path, [LIVE_TV]: liveTv }).catch(() => {});
  }
  await restartApp(flush);
  await forgetPage().catch(() => {});
}
