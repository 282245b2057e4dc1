import { useEffect, useRef } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { DEFAULTS } from '@/core/settings/defaults';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { textsOf } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { addNotice } from '@/core/notices/notices';

/** Whether to show the banner: not while the viewer votes, and not before they enter the app. */
function isCalled(): boolean {
  const path = getHistory().location?.pathname ?? '';
  const isBusy = path === '/intro' || path.includes('/vote') || path.includes('/login');
  return !isBusy && !!currentUser(globalStore.getState());
}

/**
 * Shows a banner when a broadcast begins. The first broadcast since the app's start gets none,
 * whether it is on air already or begins later.
 */
export function useBroadcastNotice(): void {
  const isLive = useAppSelector(({ app }) => !!app.state?.current.live);
  const hasBeenLive = useRef(false);
  useEffect(() => {
    if (!isLive) return;
    if (hasBeenLive.current && isCalled()) {
      const t = textsOf('messages.notices');
      const body = t('voting_active', DEFAULTS.notices.VOTING_ACTIVE);
      globalStore.dispatch(addNotice({ body, link: 'app://vote' }));
    }
    hasBeenLive.current = true;
  }, [isLive]);
}
