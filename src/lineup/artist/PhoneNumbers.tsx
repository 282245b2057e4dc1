import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { P } from '@/ui/text/textStyles';
import type { CallNumbers } from '../state/callNumbers';

/**
 * The size of the larger icon on a phone's screen. The smaller one gets as much room there, so that
 * the numbers line up.
 */
const ICON = 18;

interface LineProps {
  icon: 'phone_star' | 'phone_regular';
  iconSize: number;
  number: string;
  /** One line for each cost. */
  costs: string[];
  /** What a screen reader says on a phone after the number. */
  label: string;
}

/** A number to call, and what a call costs. */
function NumberLine({ icon, iconSize, number, costs, label }: LineProps) {
  return (
    <View style={isPhone ? styles.line : styles.column}>
      <View style={styles.number}>
        <RenderIcon
          name={icon}
          size={iconSize}
          color={baseColors.black}
          style={isPhone && styles.icon}
        />
        <Text aria-label={isPhone ? `${number}, ${label}` : undefined} style={styles.digits}>
          {number}
        </Text>
      </View>
      <P style={isPhone && styles.beside}>{costs.join('\n')}</P>
    </View>
  );
}

/** The numbers to call to vote for an entry. */
export function PhoneNumbers({ regular, star }: CallNumbers) {
  const t = useTexts('vote.vote');
  const tInfo = useTexts('artist_presentation.artist_info');
  const phoneVote = tInfo('phone_vote', 'Telefonrösta');
  const starCost = t('DV_cost_1', '9,90 kr per samtal');
  return (
    <View style={styles.block}>
      <View style={isPhone ? styles.lines : styles.columns}>
        {star && (
          <NumberLine
            icon="phone_star"
            iconSize={isPhone ? ICON : 25}
            number={star}
            costs={[starCost, t('DV_cost_2', '9,03 går till Donavik')]}
            label={`${phoneVote}, ${starCost} ${t('DV_cost_2', '9,03 kronor går till Donavik')}`}
          />
        )}
        {regular && (
          <NumberLine
            icon="phone_regular"
            iconSize={isPhone ? 16 : 20}
            number={regular}
            costs={[t('phone_cost', '3,60 kr per samtal')]}
            label={`${phoneVote}, ${t('phone_cost', '3,60 kronor per samtal')}`}
          />
        )}
      </View>
      <P>{t('phone_legal', 'Ev. trafikavgifter kan tillkomma.')}</P>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: rel(12) },
  lines: { gap: rel(12) },
  columns: { flexDirection: 'row', justifyContent: 'center', gap: 40 },
  line: { flexDirection: 'row', alignItems: 'center', gap: rel(12) },
  column: { alignItems: 'center', gap: 8 },
  number: { flexDirection: 'row', alignItems: 'center', gap: rel(8) },
  icon: { width: ICON, textAlign: 'center' },
  digits: {
    color: baseColors.black,
    fontFamily: 'Kanto-Bold',
    fontSize: isPhone ? rel(16) : 18,
    // Makes all digits equally wide. Otherwise the costs beside the numbers wouldn't line up.
    fontVariant: isPhone ? ['tabular-nums'] : undefined,
  },
  beside: { textAlign: 'left' },
});
