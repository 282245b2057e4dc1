/*
 * Shows a switch beside its title and an optional label. The switch is controlled: it shows isOn,
 * and a move is only reported through onMove, so the caller has to pass the new value back.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { B, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { lettering } from '../kit/lettering';

interface Props {
  title: string;
  label?: string;
  isOn: boolean;
  onMove: (isOn: boolean) => void;
}

/**
 * The switch carries the title as its accessible name, so the visible title is hidden from screen
 * readers, which would otherwise read it twice. The !! drops an empty label instead of leaving a
 * bare string inside a View.
 */
export const SwitchRow = ({ title, label, isOn, onMove }: Props) => (
  <View style={styles.row}>
    <Theme.Switch aria-label={title} value={isOn} onValueChange={onMove} />
    <View style={styles.words}>
      <B aria-hidden style={[lettering.heading, styles.title]}>
        {title}
      </B>
      {!!label && <P style={lettering.body}>{label}</P>}
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: rel(14), minHeight: 32 },
  words: { flex: 1 },
  title: { fontSize: rel(17) },
});
