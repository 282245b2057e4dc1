/*
 * Shows a message beside a round badge with an icon, or nothing at all if there is no message. The
 * caller can keep it mounted and just change the text.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Aloud } from '@/ui/text/Aloud';
import { B } from '@/ui/text/textStyles';
import { sheetColors } from './sheetColors';

interface Props {
  /** For a dark background. */
  isWhite?: boolean;
  /**
   * `false` and `null` let a caller write a condition in place, such as `isWrong && text`.
   */
  children: string | false | null;
}

/** Says under a field what is wrong. */
export function ErrorLine({ isWhite, children }: Props) {
  // An empty string counts as no message too. Returning here also drops the row's top margin, so
  // no gap remains.
  if (!children) return null;
  return (
    <Aloud style={styles.row}>
      <View style={styles.badge}>
        <RenderIcon name="info" size={rel(12)} color="white" />
      </View>
      <B semi style={[styles.text, isWhite && styles.white]}>
        {children}
      </B>
    </Aloud>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: rel(8), marginTop: rel(12) },
  badge: {
    width: rel(20),
    height: rel(20),
    borderRadius: rel(10),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: sheetColors.error,
  },
  text: { flexShrink: 1, fontSize: rel(16), color: 'black' },
  white: { color: 'white' },
});
