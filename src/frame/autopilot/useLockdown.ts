import { useEffect, useRef } from 'react';

import { followLink } from '@/core/navigation/followLink';
import { getHistory } from '@/core/navigation/globalHistory';
import { leadUp } from '@/core/navigation/leadUp';
import { useAppSelector } from '@/core/store/useAppSelector';
import { hasStartOrder } from '../hasStartOrder';

const LOCKED = '/lockdown';

/**
 * During lockdown, leads to the voting or, if there is nothing to vote for, to the lockdown screen.
 * When lockdown ends, leads back to where the viewer was or, if the voting began meanwhile, to the
 * start page.
 */
export function useLockdown(closeLiveTv: () => void): void {
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  const canVote = useAppSelector(
    ({ app, lineup }) => !!app.state.current.live && hasStartOrder({ lineup }),
  );
  const left = useRef('');

  useEffect(() => {
    const path = getHistory().location?.pathname ?? '';
    if (isLocked) {
      closeLiveTv();
      if (path.includes('/login') || path.includes('/vote')) return;
      left.current = path;
      followLink(canVote ? '/vote/start' : LOCKED);
    } else if (left.current) {
      const home = left.current === LOCKED ? '/' : left.current;
      leadUp(home, (pathname) => pathname === LOCKED);
      left.current = '';
    }
  }, [isLocked, canVote, closeLiveTv]);
}
