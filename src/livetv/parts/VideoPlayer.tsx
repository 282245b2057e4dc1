import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { appEvents } from '@/core/life/appEvents';
import { build } from '@/core/settings/build';
import { FilmView } from '@/device/video/FilmView';
import { baseColors } from '@/ui/colorStyles';

interface Props {
  videoId: string;
  showControls?: boolean;
  /** For the broadcaster's own player; here a film waits for a press all the same. */
  autoPlay?: boolean;
  onPlaying?: () => void;
}

/** Plays a film once the viewer presses it, and stops when another one begins. */
export function VideoPlayer({ videoId, showControls = true, onPlaying }: Props) {
  const [number] = useState(Math.random);
  const [isPlaying, setPlaying] = useState(false);

  useEffect(
    () => appEvents.on('NewVideoStarting', ({ comp }) => comp !== number && setPlaying(false)),
    [number],
  );

  function start() {
    appEvents.send('NewVideoStarting', { comp: number });
    setPlaying(true);
  }

  return (
    <View style={styles.area}>
      <FilmView
        address={`${build.clipsBase}/${encodeURIComponent(videoId)}`}
        isPlaying={isPlaying}
        showControls={showControls && isPlaying}
        onPlaying={onPlaying}
        onStop={() => setPlaying(false)}
        style={StyleSheet.absoluteFill}
      />
      {!isPlaying && (
        <Pressable role="button" aria-label="Spela video" onPress={start} style={styles.cover}>
          <Svg width={64} height={64} viewBox="0 0 64 64">
            <Path d="M32 0a32 32 0 1 0 0 64a32 32 0 1 0 0-64" fill="white" />
            <Path
              d="M25 19L46 32L25 45z"
              fill={baseColors.black}
              stroke={baseColors.black}
              strokeWidth={3}
              strokeLinejoin="round"
            />
          </Svg>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: '#000000' },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
