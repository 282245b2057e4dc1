/*
 * Draws the number of a rank in the middle of a star picture, at whatever size the caller asks
 * for.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Picture } from '@/ui/pictures/Picture';
import { B } from '@/ui/text/textStyles';

interface Props {
  rank: number;
  size: number;
  /** The font size of the number. Without it, the number fills the star. */
  fontSize?: number;
  style?: StyleProp<ViewStyle>;
}

export function RankStar({ rank, size, fontSize, style }: Props) {
  // Two digits need a smaller font to fit: in a star of size 100, rank 9 gets 42 and rank 10 gets
  // 34. A given `fontSize` replaces this.
  const fitting = size * (rank > 9 ? 0.34 : 0.42);
  return (
    <View style={[styles.square, { width: size, height: size }, style]}>
      <Picture source={require('@/assets/img/account/star.png')} style={StyleSheet.absoluteFill} />
      <B extra white style={{ fontSize: fontSize ?? fitting, marginTop: size * 0.05 }}>
        {rank}
      </B>
    </View>
  );
}

const styles = StyleSheet.create({ square: { alignItems: 'center', justifyContent: 'center' } });
