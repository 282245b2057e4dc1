import { StyleSheet, View } from 'react-native';

import { VerticalGradient } from '@/ui/pictures/VerticalGradient';

/**
 * From top to bottom: each band's part of the height, and the opacity of the white at its two ends.
 */
export type Bands = [share: number, from: number, to: number][];

const SCREEN: Bands = [
  [0.7, 1, 0.8],
  [0.3, 0.8, 0],
];

/** White that fades out downwards, so that texts are readable on a background. */
export const Wash = ({ bands = SCREEN }: { bands?: Bands }) => (
  <View style={styles.wash}>
    {bands.map(([share, from, to], at) => (
      <View key={at} style={{ height: `${share * 100}%` }}>
        <VerticalGradient color="white" from={from} to={to} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({ wash: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
