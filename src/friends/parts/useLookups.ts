import { useEffect, useRef } from 'react';
import { useStore } from 'react-redux';

import { useReconnections } from '@/core/life/reconnections';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { getPalvoUser } from '../state/getPalvoUser';

const isIdle = ({ life }: RootState) => life.palvoApiState === 'idle';

/**
 * Looks up each person once in the profile service, and waits while another lookup runs. Everybody
 * is looked up again after a lost connection, and when `visit` changes: a screen can pass another
 * value each time it is opened.
 */
export function useLookups(userIds: string[], visit?: string): void {
  const dispatch = useDispatch();
  const reconnections = useReconnections('palvo', 'friends');
  const store = useStore<RootState>();
  const asked = useRef(new Set<string>());
  const mayAsk = useAppSelector((state) => userIds.length > 0 && isIdle(state));

  useEffect(() => asked.current.clear(), [visit, reconnections]);
  useEffect(() => {
    const ids = userIds.filter((id) => !asked.current.has(id));
    // Another view may have started a lookup after this one was drawn.
    if (!mayAsk || !ids.length || !isIdle(store.getState())) return;
    for (const id of ids) asked.current.add(id);
    void dispatch(getPalvoUser(ids));
  }, [dispatch, store, mayAsk, userIds, visit, reconnections]);
}
