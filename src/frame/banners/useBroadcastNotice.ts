import { useEffect, useRef } from 'react';

import { currentUser } from '@/backend/currentUser';
import { DEFAULTS } from '@/core/defaults';
import { getHistory } from '@/core/globalHistory';
import { globalStore } from '@/core/globalStore';
import { textsOf } from '@/core/texts';
import { useAppSelector } from '@/core/useAppSelector';
import { addNotice } from '../notices';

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
