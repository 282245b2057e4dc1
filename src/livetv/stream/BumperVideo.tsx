/*
 * Loops one of the bundled clips on a black surface that fills its parent. The sound settings go
 * on to the clip unchanged.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rnd } from '@/core/values/numbers';
import { ClipView } from '@/device/video/ClipView';

const CLIPS: number[] = [
  require('@/assets/vids/kvinto_vinjett_01.mp4'),
  require('@/assets/vids/kvinto_vinjett_02.mp4'),
  require('@/assets/vids/kvinto_vinjett_03.mp4'),
  require('@/assets/vids/kvinto_vinjett_04.mp4'),
  require('@/assets/vids/kvinto_vinjett_05.mp4'),
];

/** Covers the picture at the start of each programme with a random clip of the channel. */
export function BumperVideo(sound: { isMuted: boolean; onSoundRefused: () => void }) {
  // The clip is drawn once per mount, so a redraw doesn't change it. `Stream` puts `turn` into the
  // key, which gives each new turn a fresh draw.
  const [source] = useState(() => CLIPS[rnd(0, CLIPS.length - 1)]);
  return (
    <View testID="bumper" style={styles.bumper}>
      <ClipView source={source} loops style={StyleSheet.absoluteFill} {...sound} />
    </View>
  );
}

const styles = StyleSheet.create({
  bumper: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
});
