import { useEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { useLocation } from 'react-router';

import { useReconnections } from '@/core/life/reconnections';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { getPalvoUser } from '../state/getPalvoUser';
import { personOf } from '../state/selectors';

const isIdle = ({ life }: RootState) => life.palvoApiState === 'idle';

/**
 * Whether the device knows somebody. If not, they are looked up once in this visit and once more
 * after a lost connection, as soon as no other lookup runs.
 */
export function useLookup(userId: string): boolean {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const visit = `${useLocation().key} ${useReconnections()}`;
  const isKnown = useAppSelector((state) => {
    const person = personOf(state, userId);
    return !!person && (!person.missing || !!person.deleted);
  });
  const mayAsk = useAppSelector((state) => !isKnown && isIdle(state));
  const askedIn = useRef<string>(null);

  useEffect(() => {
    // Another screen may have begun a lookup since this one was drawn.
    if (!mayAsk || askedIn.current === visit || !isIdle(store.getState())) return;
    askedIn.current = visit;
    void dispatch(getPalvoUser(userId));
  }, [dispatch, store, mayAsk, userId, visit]);

  return isKnown;
}
