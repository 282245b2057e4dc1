/*
 * Draws the heading above the first message of a new day: the day's text in capitals between two
 * lines. The text comes from a function given to `useClockReading`, so it can be worked out again
 * while the row stays.
 */
import { StyleSheet, View } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';
import { useClockReading } from '@/ui/useClockReading';
import { calendarText } from './calendar';

export function DaySeparator({ time }: { time: string }) {
  const t = useTexts('chat.calendar');
  // The chat may be open past midnight, when "today" becomes "yesterday".
  const text = useClockReading(() => calendarText(time, t), 60_000);
  return (
    <View style={styles.row}>
      <View style={styles.line} />
      <Text style={styles.text}>{text.toUpperCase()}</Text>
      <View style={styles.line} />
    </View>
  );
}

/**
 * Both lines have `flex: 1`, so they share the remaining width equally and the text stays in the
 * middle.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, paddingVertical: 16 },
  line: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: baseColors.gray },
  text: { marginHorizontal: 32, fontSize: 12, color: baseColors.gray },
});
