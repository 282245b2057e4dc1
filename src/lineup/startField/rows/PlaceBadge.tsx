import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';
import { Text } from '@/ui/text/Text';
import type { FieldEntry } from '../fieldCompetition';
import { useSeasonTexts } from '../../parts/useSeasonTexts';

/** "outcome" is what the artist has reached in a heat, "place" their place in the final. */
export type ResultKind = 'outcome' | 'place';

const outcomes: Record<number, string> = { 1: 'Final', 2: 'Kval' };

/**
 * What an artist's badge shows. In the final, the lower places get no badge: their `finalPosition`
 * is -1.
 */
export function useResult(
  kind: ResultKind | undefined,
  { finalPosition = 0 }: FieldEntry,
  seasonId: number,
): string | undefined {
  const t = useSeasonTexts(seasonId);
  if (kind === 'place') return finalPosition < 1 ? undefined : String(finalPosition);
  const outcome = kind && outcomes[finalPosition];
  return outcome && t(`entries_result_${finalPosition}`, outcome);
}

/** The artist's result in the corner of a card. */
export function PlaceBadge({ kind, result }: { kind?: ResultKind; result: string }) {
  if (kind === 'outcome') {
    return (
      <View style={styles.badge}>
        <Text style={styles.outcome}>{result}</Text>
      </View>
    );
  }
  return (
    <View style={[styles.badge, styles.round]}>
      {result === '1' ? (
        <Image
          source={require('@/assets/img/gamestate/woo.png')}
          accessibilityLabel="1"
          style={styles.winner}
        />
      ) : (
        <Text style={styles.place}>{result}</Text>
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
