/*
 * Renders underlined, centred text that acts as a button, in the ink colour of the sheets.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';
import { sheetColors } from './sheetColors';

interface Props {
  children: ReactNode;
  onPress: () => void;
}

export function LinkText({ children, onPress }: Props) {
  // The text is only `rel(20)` high, so the padding and `hitSlop` widen the area that takes a
  // press.
  return (
    <Pressable role="button" onPress={onPress} hitSlop={12} style={styles.area}>
      <B semi style={styles.text}>
        {children}
      </B>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { paddingVertical: rel(8) },
  text: {
    textAlign: 'center',
    textDecorationLine: 'underline',
    fontSize: rel(16),
    lineHeight: rel(20),
    color: sheetColors.ink,
  },
});
