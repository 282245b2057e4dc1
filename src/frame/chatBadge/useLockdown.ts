/*
 * Watches the lockdown flag, closes the live TV when it is set, and remembers in `left` the path
 * to return to. `left` stays empty for a viewer who was signing in or voting, so they aren't
 * moved.
 */
import { useEffect, useRef } from 'react';

import { followLink } from '@/core/navigation/followLink';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { hasStartOrder } from '../hasStartOrder';

/** Leads to the locked screens, and back to where the viewer was when lockdown ends. */
export function useLockdown(closeLiveTv: () => void): void {
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  const canVote = useAppSelector(
    ({ app, lineup }) => !!app.state.current.live && hasStartOrder({ lineup }),
  );
  const left = useRef('');

  useEffect(() => {
    const { location, navigate } = getHistory();
    const path = location?.pathname ?? '';
    if (isLocked) {
      closeLiveTv();
      if (path.includes('/login') || path.includes('/vote')) return;
      left.current = path;
      followLink(canVote ? '/vote/start' : '/lockdown');
    } else if (left.current) {
      // If `canVote` changes during lockdown, `left` may hold the locked screen itself. Going back
      // there would strand the viewer, hence "/".
      navigate?.(left.current.includes('lockdown') ? '/' : left.current);
      left.current = '';
    }
  }, [isLocked, canVote, closeLiveTv]);
}
