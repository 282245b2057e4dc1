/*
 * Draws a pressable card with two lines of text and an arrow. It keeps no state: the texts and the
 * press handler come in as props, and the look changes only in opacity while the card is held
 * down.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B, P } from '@/ui/text/textStyles';
import { sheetColors } from '../../parts/sheet/sheetColors';

interface Props {
  label: string;
  /**
   * Kept to one line and cut short if it is too long. It need not be an address: `AccountExist`
   * passes "Apple" here for an Apple account.
   */
  email: string;
  onPress: () => void;
}

export function AccountBox({ label, email, onPress }: Props) {
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <B white style={styles.label}>
          {label}
        </B>
        <P white numberOfLines={1} style={styles.email}>
          {email}
        </P>
      </View>
      <RenderIcon name="arrow-right" size={rel(16)} color="white" />
    </Pressable>
  );
}

/**
 * `flex: 1` with `minWidth: 0` lets the text column shrink below the width of its content, so a
 * long address is cut instead of pushing the arrow out.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(12),
    marginTop: rel(20),
    padding: rel(18),
    borderRadius: rel(12),
    backgroundColor: sheetColors.ink,
  },
  pressed: { opacity: 0.8 },
  texts: { flex: 1, minWidth: 0, gap: rel(4) },
  label: { fontSize: rel(18), lineHeight: rel(22) },
  email: { textAlign: 'left', fontSize: rel(16), lineHeight: rel(20) },
});
