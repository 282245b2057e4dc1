import { StyleSheet } from 'react-native';

import { DEFAULTS } from '@/core/settings/defaults';
import { rel } from '@/core/deviceMetrics';
import { P } from '@/ui/text/textStyles';
import { Card, MoodPicture } from './Card';
import type { Mood } from './useMood';

/** Covers the app for as long as there is no connection. */
export function OfflineCard({ mood }: { mood: Mood }) {
  return (
    <Card words={DEFAULTS.error.OFFLINE.text}>
      <MoodPicture mood={mood} />
      <P style={styles.text}>{DEFAULTS.error.OFFLINE.text}</P>
    </Card>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: rel(16), lineHeight: rel(22), textAlign: 'left' },
});
