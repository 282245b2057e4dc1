import { useEffect, useRef } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { getFriends } from '@/friends/state/getFriends';
import { getMember } from '@/groups/state/groupActions';

/**
 * Loads friends and groups anew when a guardian has approved a child, and when new terms have ended
 * the approval. The services hide friends and groups from a child without approval.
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
