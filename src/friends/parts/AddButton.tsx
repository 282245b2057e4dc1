/*
 * Draws a full-width button with a plus sign, a thin line and a label, on a band of the profile's
 * lighter colour. It holds no state: the caller supplies the text, the colours and the action.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import type { ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';
import { RoundSign } from './RoundControl';

interface Props {
  label: string;
  onPress: () => void;
  colors: ProfileColors;
  disabled?: boolean;
}

/** The wide button with a plus at the top of a list of people or groups. */
export function AddButton({ label, onPress, colors, disabled }: Props) {
  // `disabled` goes to `Pressable`, which then ignores presses, and also changes the look: the
  // sign turns quiet and the whole button is drawn at half opacity. The label has `flex: 1`, so it
  // takes the width that the sign and the line leave over.
  return (
    <View style={[styles.band, { backgroundColor: colors.light }]}>
      <Pressable
        role="button"
        {...{ onPress, disabled }}
        style={[styles.button, { backgroundColor: colors.main }, disabled && styles.dead]}
      >
        <RoundSign icon="plus" look={disabled ? 'quiet' : 'accept'} colors={colors} />
        <View style={[styles.line, { backgroundColor: colors.tx }]} />
        <B style={[styles.text, { color: colors.tx }]}>{label}</B>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { padding: rel(20) },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(16),
    paddingVertical: rel(14),
    paddingHorizontal: rel(18),
    borderRadius: rel(20),
  },
  dead: { opacity: 0.5 },
  line: { width: 1, height: 30, opacity: 0.2 },
  text: { flex: 1, fontSize: rel(24) },
});
