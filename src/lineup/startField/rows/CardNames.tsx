/*
 * Draws an artist's name above the song title, each cut to one line, so that long names don't make
 * a card taller.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Text } from '@/ui/text/Text';

export const CardNames = ({ artist, song }: { artist?: string; song?: string }) => (
  <>
    <Text numberOfLines={1} style={styles.artist}>
      {artist}
    </Text>
    <Text numberOfLines={1} style={styles.song}>
      {song}
    </Text>
  </>
);

const styles = StyleSheet.create({
  artist: { color: 'white', fontFamily: 'Kanto-Bold', fontSize: rel(14) },
  song: { color: 'white', fontSize: rel(13) },
});
