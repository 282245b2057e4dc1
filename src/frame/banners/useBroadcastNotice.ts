import { useEffect, useRef } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { DEFAULTS } from '@/core/settings/defaults';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { textsOf } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { addNotice } from '@/core/notices/notices';

/** Whoever votes already, or isn't in the app yet, needs no call to vote. */
function isCalled(): boolean {
  const path = getHistory().location?.pathname ?? '';
  const isBusy = path === '/intro' || path.includes('/vote') || path.includes('/login');
  return !isBusy && !!currentUser(globalStore.getState());
}

/** Tells when a broadcast begins, save for the first one of a run. */
export function useBroadcastNotice(): void {
  // The record of an older app has no such state until the settings have come.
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
