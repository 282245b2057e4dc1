/*
 * Lays out the voting area for one song and ties speech to voting. `HeartView` reports a full ring
 * through `onFull`, and `announce` then has the new count read out by the `sayVotes` thunk, the
 * same one that runs on opening.
 */
import { useCallback, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import { useDispatch } from '@/core/store/useDispatch';
import { useIsShown } from '@/ui/useIsShown';
import type { VoteCompetition, VoteEntry } from '../state/voteCompetition';
import { sayVotes } from './giveHeart';
import { HeartView } from './HeartView';

const VOTE_IS_IN = 1000;

interface Props {
  competition: VoteCompetition;
  entry: VoteEntry;
}

/** A screen reader says the number of hearts when this opens, and after each vote. */
export function EntryVoteView({ competition, entry }: Props) {
  const dispatch = useDispatch();
  const isShown = useIsShown();
  const { entry_id, contestant } = entry;
  const artist = contestant?.artist_name ?? '';

  // A layout effect, so that the artist's name is said before what `NoHeart` says.
  useLayoutEffect(() => dispatch(sayVotes(entry_id, artist)), [dispatch, entry_id, artist]);
  // The ring registers its vote at most 500 ms after it is full, so at 1000 ms the spoken count
  // includes it. `isShown` is asked when the timer fires, not when it starts.
  const announce = useCallback(() => {
    setTimeout(() => isShown() && dispatch(sayVotes(entry_id, artist)), VOTE_IS_IN);
  }, [dispatch, entry_id, artist, isShown]);

  return (
    <View style={styles.tab}>
      <View style={styles.area}>
        <HeartView
          key={`heart${entry_id}`}
          competition={competition}
          entry={entry}
          onFull={announce}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { width, flex: 1, alignItems: 'center' },
  area: {
    height: '80%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: rel(20),
  },
});
