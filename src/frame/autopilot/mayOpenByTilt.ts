import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import type { RootState } from '@/core/store/RootState';

/** On these screens people turn the phone for other reasons, or shouldn't be disturbed. */
const AVOIDED = ['rezeduzi', '/survey', '/seasonschange', '/intro', '/prediction', '/groups/'];

/** Whether turning the phone to landscape opens the live TV. */
export function mayOpenByTilt(
  state: Pick<RootState, 'app' | 'life' | 'user'>,
  path: string,
  isIos: boolean,
): boolean {
  const user = currentUser(state);
  return (
    state.app.daveviRu > 0 &&
    !state.app.lockdown &&
    // The time for a quiz question would run out behind the live TV.
    !state.life.inGameRound &&
    !(isIos && state.life.videoFullscreen) &&
    !AVOIDED.some((part) => path.includes(part)) &&
    !isMinor(user) &&
    user?.tiltAvail !== false
  );
}
