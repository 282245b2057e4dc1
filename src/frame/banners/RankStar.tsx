/*
 * Centres a rank's number on a picture of a star that fills a square.
 */
import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/pictures/Picture';
import { B } from '@/ui/text/textStyles';

/** A rank in a star, as high as its holder. */
export function RankStar({ rank }: { rank: number }) {
  return (
    <View style={styles.square}>
      <Picture
        source={require('../../assets/img/account/star.png')}
        style={StyleSheet.absoluteFill}
      />
      <B extra style={styles.number}>
        {rank}
      </B>
    </View>
  );
}

/**
 * The height is a share of the holder's, so the holder needs one of its own. The number keeps its
 * size in any star.
 */
const styles = StyleSheet.create({
  square: { height: '100%', aspectRatio: 1, alignItems: 'center', justifyContent: 'center' },
  number: { fontSize: 60, color: '#fff' },
});
