import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { openProfile } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Names } from '@/ui/people/Names';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { PlaceMove } from '../parts/PlaceMove';
import { PredictionScoreBadge } from '../parts/PredictionScoreBadge';
import { Score } from '../parts/Score';
import type { ScoreRow } from '../state/records';

/** A row of a highscore list: one that the contest publishes, or a friend with their score. */
export type Standing = Partial<UserRecord> & Partial<Omit<ScoreRow, 'userId' | 'username'>>;

interface Props {
  row: Standing;
  place?: number;
  /** Whether the row is in the list of friends, where it also shows the avatar and full name. */
  isFriend: boolean;
  isOwn: boolean;
  /**
   * false if the row's list is off the screen, beside the current one. Then the row must not get
   * the focus.
   */
  isInView?: boolean;
}

/**
 * Somebody in a highscore list. A press opens their profile, unless their name is hidden or they
 * are the viewer.
 */
export const ScoreLine = memo(function ScoreLine({ row, place, isFriend, isOwn, isInView }: Props) {
  const t = useTexts('prediction.start_highscore');
  const { userId, username, badge, total = 0, diff = 0 } = row;
  const style = [styles.row, isFriend && styles.friend, isOwn && styles.own];
  const content = (
    <>
      <View style={styles.place}>
        <B numberOfLines={1} style={styles.text}>
          {place}
        </B>
        <PlaceMove diff={diff} style={[styles.triangle, diff > 0 ? styles.up : styles.down]} />
      </View>
      <View style={styles.divider} />
      {isFriend ? (
        <>
          <View style={styles.portrait}>
            <ProfileAvatarImage
              user={row}
              jury={0}
              style={styles.avatar}
              containerStyle={styles.disc}
            />
            <PredictionScoreBadge badge={badge} style={[styles.badge, styles.corner]} />
          </View>
          <Names person={row} />
        </>
      ) : (
        <>
          <PredictionScoreBadge badge={badge} style={styles.badge} />
          <Text
            numberOfLines={1}
            style={[styles.text, styles.username, !username && styles.hidden]}
          >
            {username || t('hidden_user', 'Dold användare')}
          </Text>
        </>
      )}
      <Score points={total} size={TEXT_SIZE} />
    </>
  );

  if (isOwn || !username || !userId) {
    return (
      <View testID="standing" style={style}>
        {content}
      </View>
    );
  }
  const open = () => openProfile(userId);
  return (
    <Pressable testID="standing" role="link" disabled={!isInView} onPress={open} style={style}>
      {content}
    </Pressable>
  );
});

const TEXT_SIZE = Math.max(14, rel(16));

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(10),
    height: 44,
    paddingLeft: 4,
    paddingRight: 10,
  },
  friend: { height: 56, borderBottomWidth: 1, borderBottomColor: baseColors.lightgray },
  own: { borderRadius: 10, borderBottomColor: 'transparent', backgroundColor: '#D3F7B7' },
  place: { minWidth: 30, alignItems: 'center', justifyContent: 'center' },
  triangle: { position: 'absolute', borderWidth: 5, borderColor: 'transparent' },
  up: { top: -10, borderBottomColor: baseColors.lightgreen },
  down: { bottom: -10, borderTopColor: baseColors.lightred },
  divider: { width: 1, height: 26, backgroundColor: baseColors.lightgray },
  text: { fontSize: TEXT_SIZE, color: baseColors.black },
  username: { flex: 1 },
  hidden: { color: '#858C9C' },
  portrait: { marginRight: 8 },
  avatar: { width: 32, height: 32 },
  disc: { top: 2 },
  badge: { width: 24, height: 24 },
  corner: { position: 'absolute', right: -12, bottom: -8 },
});
