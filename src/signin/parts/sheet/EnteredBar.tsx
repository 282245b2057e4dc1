/*
 * Draws a row with a caption and a value on the left and a text button on the right. It only
 * displays what it is given: a press calls `onChange`, and the caller decides where to go and what
 * happens to the value.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { B, P } from '@/ui/text/textStyles';
import { LinkText } from './LinkText';
import { sheetColors } from './sheetColors';

interface Props {
  label: string;
  value: string;
  change: string;
  onChange: () => void;
}

/** Shows what the viewer has typed on an earlier page, and a button to change it. */
export function EnteredBar({ label, value, change, onChange }: Props) {
  return (
    <View style={styles.bar}>
      <View style={styles.texts}>
        <P style={styles.label}>{label.toUpperCase()}</P>
        <B semi numberOfLines={1} style={styles.value}>
          {value}
        </B>
      </View>
      <LinkText onPress={onChange}>{change}</LinkText>
    </View>
  );
}

/**
 * `flex: 1` with `minWidth: 0` lets the texts shrink below their natural width. Without it, a long
 * value could push the button out of the row in a browser instead of being cut to one line.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(16),
    marginTop: rel(24),
    paddingTop: rel(16),
    borderTopWidth: 1,
    borderColor: sheetColors.frame,
  },
  texts: { flex: 1, minWidth: 0 },
  label: {
    textAlign: 'left',
    fontSize: rel(12),
    letterSpacing: rel(1.3),
    color: sheetColors.soft,
  },
  value: { marginTop: rel(4), fontSize: rel(16), lineHeight: rel(20), color: sheetColors.ink },
});
