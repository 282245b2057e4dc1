import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { afterLockdown } from '@/signin/state/session/onLogin';

/** When lockdown ends, loads what was left out for a viewer who has signed in during it. */
export function useLockdownsEnd(): void {
  const dispatch = useDispatch();
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  useEffect(() => {
    if (!isLocked) dispatch(afterLockdown());
  }, [dispatch, isLocked]);
}
