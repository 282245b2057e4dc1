import { useEffect, useRef } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { addWarning, removeAllWarnings } from '@/core/notices/notices';

/** Shows the contest's announcements to everybody, and again only when they have changed. */
export function useTeasers(): void {
  const dispatch = useDispatch();
  const teasers = useAppSelector(({ results }) => results.teasers);
  const seen = useRef('[]');
  useEffect(() => {
    const content = JSON.stringify(teasers);
    if (content === seen.current) return;
    seen.current = content;
    dispatch(removeAllWarnings());
    for (const { body, link } of teasers) dispatch(addWarning({ body, link }));
  }, [teasers, dispatch]);
}
