/*
 * Shows somebody's statistics as a scrolling page. On opening, an effect requests them through
 * `getUserProfile`, which puts them in the store, and the page reads them from there through
 * `getProfileStats`. Until they carry the right `userId`, it shows a busy sign, and if the service
 * doesn't know this person, an invitation replaces the page.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { shuffled } from '@/core/values/collections';
import { failureCode } from '@/core/values/failures';
import { KeptScrollView } from '@/ui/pages/KeptScrollView';
import { Busy } from '@/ui/status/Busy';
import type { ProfilePageProps } from '../parts/ProfilePageProps';
import { getUserProfile } from '../state/getUserProfile';
import { CardsCollected, GroupBlock, HeartBlock, TrophyBlock } from './CountBlocks';
import { FavSong } from './FavSong';
import { Invitation } from './Invitation';
import { PrevPrediction } from './PrevPrediction';
import { getProfileStats } from './profileStats';
import { QuizStats } from './QuizStats';

interface Props extends ProfilePageProps {
  /**
   * Called with true if the service doesn't know this person. Pass a function that stays the same
   * between renders: the effect depends on it, so a new one requests the statistics again.
   */
  hideTrophies?: (hide: boolean) => void;
}

/** The tab "Profil": somebody's latest prediction, favourites and numbers. */
export function AccountUserProfile({ user, userId, me, colors, hideTrophies }: Props) {
  const dispatch = useDispatch();
  const reconnections = useReconnections('friends');
  const stats = useAppSelector((state) => getProfileStats(state, user));
  // The statistics may be older than what the viewer has changed in their own record.
  const own = useAppSelector((state) => (me ? currentUser(state) : null));
  // These defaults replace only `undefined`: if the viewer's record has null as
  // `favoriteThisYear`, null stays and the older statistics don't bring a favourite back. On other
  // people's profiles `own` is null, so both values come from `stats`.
  const { favoriteThisYear = stats.favoriteThisYear, favoriteSong = stats.favoriteSong } =
    own ?? {};
  const [isUnknown, setUnknown] = useState(false);
  // Seconds between two plays of an animation. They differ, so that the animations don't play
  // together.
  const [rests] = useState(() => shuffled([10, 15, 20]));

  // `reconnections` isn't read inside; it is a dependency so that a change of it requests the
  // statistics again. `getUserProfile` resolves with a failure instead of rejecting, so the
  // outcome has to be examined here. Failures with another code leave the page as it is.
  useEffect(() => {
    void dispatch(getUserProfile(userId)).then((outcome) => {
      if (failureCode(outcome) !== 'USER_NOT_FOUND') return;
      setUnknown(true);
      hideTrophies?.(true);
    });
  }, [dispatch, userId, hideTrophies, reconnections]);

  if (isUnknown) return <Invitation colors={colors} />;
  // The store may have no statistics yet, or those of somebody else. `getUserProfile` fills in the
  // requested id if the answer has none, because this comparison needs it.
  if (stats.userId !== userId) {
    return <Busy testID="statistics-busy" style={styles.busy} />;
  }

  return (
    <KeptScrollView
      testID="statistics"
      tabIndex={0}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.page}
    >
      <PrevPrediction data={stats} userId={userId} me={me} colors={colors} />
      <FavSong year contestant_id={favoriteThisYear} me={me} />
      <FavSong song={favoriteSong} me={me} />
      <CardsCollected value={stats.cards} timing={rests[0]} colors={colors} />
      <View style={styles.halves}>
        <HeartBlock value={stats.voteClicks} timing={rests[1]} colors={colors} />
        <View style={styles.half}>
          <TrophyBlock value={stats.trophies} timing={rests[2]} colors={colors} />
          <GroupBlock value={stats.groups} colors={colors} />
        </View>
      </View>
      {stats.quiz && <QuizStats games={stats.quiz.played} wins={stats.quiz.won} />}
    </KeptScrollView>
  );
}

const styles = StyleSheet.create({
  busy: { minHeight: rel(300), alignItems: 'center', justifyContent: 'center' },
  page: { padding: rel(20), paddingBottom: 40 },
  halves: { flexDirection: 'row', gap: 10, marginBottom: rel(20) },
  half: { flex: 1, gap: 10 },
});
