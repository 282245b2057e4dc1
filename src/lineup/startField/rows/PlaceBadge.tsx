import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';
import { Text } from '@/ui/text/Text';
import type { FieldEntry } from '../fieldCompetition';
import { useSeasonTexts } from '../../parts/useSeasonTexts';

interface Props {
  /** "outcome" shows what the artist has reached in a heat, "place" their place in the final. */
  kind: 'outcome' | 'place';
  entry: FieldEntry;
  seasonId: number;
}

const outcomes: Record<number, string> = { 1: 'Final', 2: 'Kval' };

/**
 * The artist's result in the corner of a card. In the final, the lower places get no badge: their
 * `finalPosition` is -1.
 */
export function PlaceBadge({ kind, entry: { finalPosition = 0 }, seasonId }: Props) {
  const t = useSeasonTexts(seasonId);
  if (kind === 'outcome') {
    const outcome = outcomes[finalPosition];
    if (!outcome) return null;
    return (
      <View style={styles.badge}>
        <Text style={styles.outcome}>{t(`entries_result_${finalPosition}`, outcome)}</Text>
      </View>
    );
  }
  if (finalPosition < 1) return null;
  return (
    <View style={[styles.badge, styles.round]}>
      {finalPosition === 1 ? (
        <Image
          source={require('@/assets/img/gamestate/woo.png')}
          accessibilityLabel="1"
          style={styles.winner}
        />
      ) : (
        <Text style={styles.place}>{finalPosition}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: rel(8),
    right: rel(8),
    paddingHorizontal: rel(8),
    paddingVertical: rel(3),
    borderRadius: 99,
    backgroundColor: 'white',
  },
  round: {
    width: rel(34),
    height: rel(34),
    paddingHorizontal: 0,
    paddingVertical: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  outcome: { color: baseColors.black, fontFamily: 'Kanto-Bold', fontSize: rel(12) },
  place: { color: baseColors.black, fontFamily: 'Kanto-Black', fontSize: rel(18) },
  winner: { width: rel(23), height: rel(23) },
});
