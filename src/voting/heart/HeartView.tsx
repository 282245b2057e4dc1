import { useCallback } from 'react';
import { useStore } from 'react-redux';

import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import type { VoteCompetition, VoteEntry } from '../state/voteCompetition';
import { giveHeart } from './giveHeart';
import { HeartControl } from './HeartControl';
import { heartStatus } from './heartStatus';
import { NoHeart } from './NoHeart';
import { useHeartRing } from './useHeartRing';

interface Props {
  competition: VoteCompetition;
  entry: VoteEntry;
  /** A ring has been filled; its vote follows. */
  onFull: () => void;
}

/** The heart of an entry, or why there is none. Its ring runs on while something stands before it. */
export function HeartView({ competition, entry, onFull }: Props) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const { entry_id } = entry;
  const status = useAppSelector((state) => heartStatus(state, entry_id));
  const ring = useHeartRing(
    useCallback(() => {
      const { currentUserId } = store.getState().user;
      onFull();
      return () => dispatch(giveHeart(entry_id, currentUserId));
    }, [dispatch, store, entry_id, onFull]),
  );
  return status === 'open' ? (
    <HeartControl entry={entry} ring={ring} />
  ) : (
    <NoHeart status={status} competition={competition} entry={entry} />
  );
}
