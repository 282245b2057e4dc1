import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { MOST_HEARTS } from '@/core/contest/rules';
import { isPhone, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { StillTouchable } from '@/ui/controls/StillTouchable';
import { useJuryColors } from '@/ui/theme/useJury';
import { userVotesForEntry } from '../state/selectors';
import type { VoteEntry } from '../state/voteCompetition';
import { Glow } from './Glow';
import { Heart, PINK } from './Heart';
import { notSelectable } from '@/device/touch/notSelectable';
import { ProgressRing } from './ProgressRing';
import type { HeartRing } from './useHeartRing';

/** Tells a screen reader how to vote, and how many hearts were given. */
function useHint(entryId: number): string {
  const t = useTexts('vote.spoken');
  const round = useAppSelector(({ app }) => app.state.current.round ?? 1);
  const votes = useAppSelector(
    (state) => userVotesForEntry(state.user.currentUserId, state.votes.users, entryId)[round] ?? 0,
  );
  return t(
    'hint',
    'Dubbelklicka på hjärtat och håll sedan kvar i några sekunder för att lägga en röst, Du har lagt {{votes}} röster av {{most}} möjliga i omgång {{round}}.',
    { votes, most: MOST_HEARTS, round },
  );
}

/** With an `onLongPress`, even an empty one, a long press opens no menu of the browser. */
const noMenu = () => {};

/** The heart in its ring, to tap or hold until the ring is full. */
export function HeartControl({ entry, ring }: { entry: VoteEntry; ring: HeartRing }) {
  const t = useTexts('vote.spoken');
  const { fill, pulse, scale, isOpen, touch, lift, tap } = ring;
  const { heart: colors = PINK } = useJuryColors();
  const { artist_name, song_title } = entry.contestant ?? {};
  const pressed = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // If the heart is removed while a finger still holds it, that counts as lifting the finger.
  useEffect(() => lift, [lift]);

  return (
    <StillTouchable
      accessibilityHint={useHint(entry.entry_id)}
      onPressIn={touch}
      onPressOut={lift}
      onPress={tap}
      onLongPress={noMenu}
    >
      <View
        role="button"
        aria-label={t('heart', 'Hjärtrösta på {{artist_name}} - låt {{song_title}}', {
          artist_name,
          song_title,
        })}
        style={[styles.disc, notSelectable]}
      >
        <View style={styles.ring}>
          <ProgressRing diameter={ringSize} fill={fill} color={colors[0]} trackColor={colors[3]} />
        </View>
        <Animated.View style={[styles.untouchable, pressed]}>
          <Heart
            key={isOpen ? 'open' : 'close'}
            mode={isOpen ? 'open' : 'close'}
            pulse={pulse}
            colors={colors}
            style={styles.heart}
          />
        </Animated.View>
        <Glow pulse={pulse} />
      </View>
    </StillTouchable>
  );
}

const disc = width / 2;
const inset = isPhone ? 0.02 * width : 0;
const ringSize = disc - 2 * inset;

const styles = StyleSheet.create({
  disc: {
    width: disc,
    height: disc,
    borderRadius: disc / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
  },
  ring: { position: 'absolute', top: inset, left: inset },
  // The drawing is replaced when the ring is full, often while a finger is still on it. If the
  // touch had begun on the old drawing, `lift` would never be called.
  untouchable: { pointerEvents: 'none' },
  heart: {
    width: (isPhone ? 0.30666667 : 0.27666667) * width,
    height: (isPhone ? 0.26933333 : 0.22933333) * width,
  },
});
