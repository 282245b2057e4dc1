import { useEffect } from 'react';

import { followLink } from '@/core/navigation/followLink';
import { globalStore } from '@/core/store/globalStore';
import { setPushPath, startStopLife } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { foreground } from '@/device/system/foreground';

const { dispatch, getState } = globalStore;

function follow(): void {
  const isActive = foreground.state() === 'active';
  const { runLife, pushPath } = getState().life;
  if (runLife !== isActive) dispatch(startStopLife(isActive));
  if (!isActive || !pushPath) return;
  dispatch(setPushPath(false));
  followLink(pushPath);
}

/**
 * Runs the main loop while the app is in front, and opens the path of a tapped push message. The
 * tap may be reported before or after the app comes to the front.
 */
export function Foreground() {
  const pushPath = useAppSelector(({ life }) => life.pushPath);
  useEffect(() => foreground.subscribe(follow), []);
  useEffect(follow, [pushPath]);
  return null;
}
