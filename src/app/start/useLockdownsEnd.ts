import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { afterLockdown } from '@/signin/state/session/onLogin';

/** Lets whoever has signed in during lockdown catch up when it ends. */
export function useLockdownsEnd(): void {
  const dispatch = useDispatch();
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  useEffect(() => {
    if (!isLocked) dispatch(afterLockdown());
  }, [dispatch, isLocked]);
}
