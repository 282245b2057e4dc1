/*
 * Tells viewers how to vote for a song: with the button, which opens the vote screen at this
 * entry, or by phone, if there is a number to call.
 */
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import type { CallNumbers } from '../state/callNumbers';
import { PhoneNumbers } from './PhoneNumbers';

interface Props {
  entryId: number;
  numbers: CallNumbers;
}

/** A button that leads to the song's heart, and the numbers that viewers can call to vote. */
export function VoteInfo({ entryId, numbers }: Props) {
  const t = useTexts('artist_presentation.artist_info');
  const tVote = useTexts('vote.vote');
  const navigate = useNavigate();
  // One of the two numbers is enough. The sentence about calling and the numbers themselves both
  // depend on this value, so neither appears without the other. An empty string counts as no
  // number.
  const hasNumber = !!numbers.regular || !!numbers.star;
  return (
    <View style={styles.block}>
      <Theme.Button type="longslim" onPress={() => navigate(`/vote/${entryId}`)}>
        {tVote('menu_vote', 'Rösta')}
      </Theme.Button>
      <View>
        <P>{t('btn_vote', 'Klicka på Rösta-knappen ovan för att hjärtrösta.')}</P>
        {hasNumber && <P>{t('vote_phone', 'Du kan även ringa och rösta:')}</P>}
      </View>
      {hasNumber && <PhoneNumbers {...numbers} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: rel(14), paddingHorizontal: rel(16) },
});
