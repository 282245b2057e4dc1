import { useCallback } from 'react';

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
  /** Called when the ring is full, before the vote. */
  onFull: () => void;
}

/**
 * The ring's state is kept here, and not in `HeartControl`, so that it isn't lost while a message
 * takes the heart's place.
 */
export function HeartView({ competition, entry, onFull }: Props) {
  const dispatch = useDispatch();
  const { entry_id } = entry;
  const status = useAppSelector((state) => heartStatus(state, entry_id));
  const ring = useHeartRing(
    useCallback(() => {
      const heart = dispatch(giveHeart(entry_id));
      onFull();
      return () => dispatch(heart);
    }, [dispatch, entry_id, onFull]),
  );
  return status === 'open' ? (
    <HeartControl entry={entry} ring={ring} />
  ) : (
    <NoHeart status={status} competition={competition} entry={entry} />
  );
}
