import { useEffect, useRef } from 'react';
import { useStore } from 'react-redux';

import { useReconnections } from '@/core/life/reconnections';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { getPalvoUser } from '@/friends/state/getPalvoUser';
import type { MemberRow } from '../state/membership';

const isIdle = ({ life }: RootState) => life.palvoApiState === 'idle';

/** Looks members up, each once while the view is shown, as soon as no other lookup runs. */
export function useProfiles(members: MemberRow[] = []): void {
  const dispatch = useDispatch();
  const reconnections = useReconnections();
  const store = useStore<RootState>();
  const asked = useRef(new Set<string>());
  const mayAsk = useAppSelector((state) => members.length > 0 && isIdle(state));

  useEffect(() => asked.current.clear(), [reconnections]);
  useEffect(() => {
    const ids = members.map(({ memberId }) => memberId).filter((id) => !asked.current.has(id));
    // Another view may have begun a lookup since this one was drawn.
    if (!mayAsk || !ids.length || !isIdle(store.getState())) return;
    for (const id of ids) asked.current.add(id);
    void dispatch(getPalvoUser(ids));
  }, [dispatch, store, mayAsk, members, reconnections]);
}
