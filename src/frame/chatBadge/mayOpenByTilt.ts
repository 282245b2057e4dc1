import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import type { RootState } from '@/core/store/RootState';

/** Here a phone is turned for other reasons, or nobody should be drawn away. */
const AVOIDED = ['rezeduzi', '/survey', '/seasonschange', '/intro', '/prediction', '/groups/'];

/** Whether laying the phone down brings the live TV. */
export function mayOpenByTilt(
  state: Pick<RootState, 'app' | 'life' | 'user'>,
  path: string,
  isIos: boolean,
): boolean {
  const user = currentUser(state);
  return (
    state.app.daveviRu > 0 &&
    !state.app.lockdown &&
    !(isIos && state.life.videoFullscreen) &&
    !AVOIDED.some((part) => path.includes(part)) &&
    !isMinor(user) &&
    user?.tiltAvail !== false
  );
}
