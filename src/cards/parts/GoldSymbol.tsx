/*
 * Draws a star over a picture that fills a rounded, white-edged box. The picture comes first so
 * that the star lies on top. `style` is applied last, so a `transform` in it would replace the
 * tilt.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Image } from '@/ui/pictures/Image';
import { RenderIcon } from '@/ui/pictures/RenderIcon';

/** A small, tilted gold card. The style sets its size and position. */
export const GoldSymbol = ({ star, style }: { star: number; style: StyleProp<ViewStyle> }) => (
  <View style={[styles.symbol, style]}>
    <Image source={require('@/assets/img/rezeduzi/border.jpg')} style={StyleSheet.absoluteFill} />
    <RenderIcon name="star" size={star} color="white" />
  </View>
);

const styles = StyleSheet.create({
  symbol: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: 5,
    overflow: 'hidden',
    transform: [{ rotate: '8.14deg' }],
  },
});
