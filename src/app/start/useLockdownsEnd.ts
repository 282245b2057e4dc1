import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { afterLockdown } from '@/signin/state/session/onLogin';

/**
 * During lockdown, the services must be free for the votes, so a login leaves out all that can
 * wait. This loads the rest when lockdown ends.
 */
export function useLockdownsEnd(): void {
  const dispatch = useDispatch();
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  useEffect(() => {
    if (!isLocked) dispatch(afterLockdown());
  }, [dispatch, isLocked]);
}
