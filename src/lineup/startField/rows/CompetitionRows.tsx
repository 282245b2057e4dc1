/*
 * Lists competitions below each other, each in a panel of its own. Each panel is a `WhenNear`, and
 * they share one `approach`, so a row learns by itself that the viewer is close. `place` and
 * `includeCountry` pass through unchanged to the rows.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import type { Approach } from '../approach';
import { CompRow } from './CompRow';
import type { FieldCompetition } from '../fieldCompetition';
import { FieldHeadline } from './FieldHeadline';
import type { FieldPlace } from '../../state/openArtist';
import { WhenNear } from './WhenNear';

interface Props {
  competitions: FieldCompetition[];
  /**
   * Has no effect on an empty list, so the headline never stands above nothing.
   */
  hasHeadline: boolean;
  place: FieldPlace;
  includeCountry: boolean;
  approach: Approach;
}

export function CompetitionRows({
  competitions,
  hasHeadline,
  place,
  includeCountry,
  approach,
}: Props) {
  const t = useTexts('entries.general');
  return (
    <>
      {hasHeadline && competitions.length > 0 && (
        <FieldHeadline>{t('all_lineup', 'Alla startfält')}</FieldHeadline>
      )}
      {competitions.map((competition) => (
        <WhenNear key={competition.competitionId} approach={approach} style={styles.panel}>
          <CompRow comp={competition} place={place} includeCountry={includeCountry} />
        </WhenNear>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  panel: {
    marginBottom: rel(10),
    borderRadius: rel(20),
    backgroundColor: '#1B1730',
  },
});
