/*
 * Draws a card without an artist: `CardPicture` gets a width but no contestant, and the number
 * lies on top of it.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Text } from '@/ui/text/Text';
import { CardPicture } from './CardPicture';

/** A place in the final or the qualification that is still free. */
export function PlaceCard({ nr }: { nr: number }) {
  return (
    <CardPicture width={rel(110)}>
      <View style={styles.middle}>
        <Text style={styles.number}>{nr}</Text>
      </View>
    </CardPicture>
  );
}

/**
 * `middle` is stretched over the whole picture, so the number stays centred whatever the card's
 * height.
 */
const styles = StyleSheet.create({
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  number: {
    color: 'white',
    fontFamily: 'Kanto-Black',
    fontSize: rel(80),
    textShadowColor: 'rgba(0, 0, 0, 0.5)',
    textShadowOffset: { width: 0, height: rel(3) },
    textShadowRadius: rel(8),
  },
});
