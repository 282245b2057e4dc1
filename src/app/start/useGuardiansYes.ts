import { useEffect, useRef } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { getFriends } from '@/friends/state/getFriends';
import { getMember } from '@/groups/state/groupActions';

/**
 * Loads friends and groups anew when a guardian has agreed, and when new terms end that. Without a
 * guardian's yes the services hide them from a child.
 */
export function useGuardiansYes(): void {
  const dispatch = useDispatch();
  const isChild = useAppSelector(viewerIsMinor);
  const wasChild = useRef(isChild);
  useEffect(() => {
    if (wasChild.current === isChild) return;
    wasChild.current = isChild;
    dispatch((_, getState) => {
      const user = currentUser(getState());
      if (user) void dispatch(getFriends(user, true));
      dispatch(getMember()).catch(() => undefined);
    });
  }, [dispatch, isChild]);
}
