import { useEffect, useRef } from 'react';

import { addWarning, removeAllWarnings } from '@/core/notices/notices';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';

const NONE = '[]';

/**
 * Shows the contest's announcements. Shows them again when they have changed, and after each
 * sign-in, because a sign-out removes them.
 */
export function useTeasers(): void {
  const dispatch = useDispatch();
  const teasers = useAppSelector(({ results }) => results.teasers);
  const viewer = useAppSelector(({ user }) => user.currentUserId ?? user.lastUserId);
  const seen = useRef(NONE);
  useEffect(() => void (seen.current = NONE), [viewer]);
  useEffect(() => {
    const content = JSON.stringify(teasers);
    if (content === seen.current) return;
    seen.current = content;
    dispatch(removeAllWarnings());
    for (const { body, link } of teasers) dispatch(addWarning({ body, link }));
  }, [teasers, viewer, dispatch]);
}
