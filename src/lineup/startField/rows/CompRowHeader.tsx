/*
 * Draws the heading above one competition, in one of two forms. With `isCurrent` it is a single
 * large text whose second part, the name, is set in a lighter font. Otherwise the name and the day
 * share a line, pushed to its two ends.
 */
import { StyleSheet, View } from 'react-native';

import { formatDate, timestamp } from '@/core/dates';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Text } from '@/ui/text/Text';
import type { FieldCompetition } from '../fieldCompetition';

interface Props {
  comp: FieldCompetition;
  isCurrent: boolean;
  /**
   * Counts only without `isCurrent`, as the large form shows no day.
   */
  hasDate: boolean;
  /**
   * Counts only with `isCurrent`, where it chooses between the two titles.
   */
  hasResults: boolean;
}

/** The day of a competition, as "Lördag 1/2". */
function dayOf(start: string): string {
  // A start time that can't be read, such as an empty one, gives an empty text and never reaches
  // `formatDate`.
  if (Number.isNaN(timestamp(start))) return '';
  const day = formatDate(start, 'EEEE d/M');
  // Raises only the first letter, so "lördag 1/2" becomes "Lördag 1/2".
  return day.charAt(0).toUpperCase() + day.slice(1);
}

export function CompRowHeader({ comp, isCurrent, hasDate, hasResults }: Props) {
  const t = useTexts('entries.general');
  if (isCurrent) {
    return (
      <Text role="heading" style={[styles.header, styles.large]}>
        {hasResults ? t('results', 'Resultat') : t('this_week', 'Denna vecka')}{' '}
        <Text style={styles.light}>{`- ${comp.name}`}</Text>
      </Text>
    );
  }
  return (
    <View style={styles.header}>
      <Text role="heading" style={styles.name}>
        {comp.name}
      </Text>
      {hasDate && <Text style={styles.day}>{dayOf(comp.start_time)}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    marginBottom: rel(12),
    marginHorizontal: rel(18),
  },
  large: { color: 'white', fontFamily: 'Kanto-Bold', fontSize: rel(24) },
  light: { fontFamily: 'Kanto-Regular' },
  name: { color: 'white', fontFamily: 'Kanto-Bold', fontSize: rel(18) },
  day: { color: 'white', fontSize: rel(14) },
});
