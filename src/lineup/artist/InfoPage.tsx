/*
 * Supplies the building blocks of the information tabs: a scrolling page, a text with an optional
 * headline, and a video. The text and the video draw nothing if their value is missing or empty,
 * so callers can pass optional fields without a test.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { isPhone, navigationHeight, rel } from '@/core/deviceMetrics';
import { VideoPlayer } from '@/livetv/parts/VideoPlayer';
import { baseColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import { Text } from '@/ui/text/Text';

export const InfoPage = ({ children }: { children: ReactNode }) => (
  <ScrollView tabIndex={0} style={styles.area} contentContainerStyle={styles.page}>
    {children}
  </ScrollView>
);

/**
 * The line break is added only with a headline, so a text without one doesn't begin with an empty
 * line.
 */
export function InfoText({ headline, text }: { headline?: string; text?: string }) {
  if (!text) return null;
  return (
    <Text style={styles.text}>
      {!!headline && <B>{headline}</B>}
      {headline ? `\n${text}` : text}
    </Text>
  );
}

/**
 * `videoId` is passed again after the spread, because the test narrows `props.videoId` to a string
 * but not the type of `props` as a whole.
 */
export const InfoVideo = (props: { videoId?: string; onPlaying?: () => void }) =>
  props.videoId ? (
    <View style={styles.video}>
      <VideoPlayer {...props} videoId={props.videoId} useAspect={false} autoPlay />
    </View>
  ) : null;

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: 'white' },
  page: {
    flexGrow: 1,
    gap: rel(24),
    paddingTop: rel(24),
    paddingBottom: navigationHeight + rel(24),
    marginHorizontal: isPhone ? 0 : '20%',
  },
  text: {
    paddingHorizontal: rel(24),
    color: baseColors.black,
    fontSize: rel(16),
    lineHeight: rel(24),
  },
  video: { width: '100%', aspectRatio: 2 },
});
