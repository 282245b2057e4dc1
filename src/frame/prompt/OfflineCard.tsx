/*
 * Shows the offline text under the mood's picture. The card gets no `onClose`, and the same text
 * also serves as the card's `words`.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { errorText } from '@/core/texts/errorText';
import { P } from '@/ui/text/textStyles';
import { Card, MoodPicture } from './Card';
import type { Mood } from './useMood';

export function OfflineCard({ mood }: { mood: Mood }) {
  const text = errorText('OFFLINE');
  return (
    <Card words={text}>
      <MoodPicture mood={mood} />
      <P style={styles.text}>{text}</P>
    </Card>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: rel(16), lineHeight: rel(22), textAlign: 'left' },
});
