import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import { rel } from '@/core/deviceMetrics';

/** The rounded upper edge of a page, which lies over the lower end of the header. */
export function Band({ color }: { color: string }) {
  return (
    <View style={[styles.band, { backgroundColor: color }]}>
      <Svg width={82} height={17} viewBox="0 0 82 17" style={[styles.notch]}>
        <Path d="M0 17V16C20 16 24 0 41 0S62 16 82 16V17z" fill={color} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    height: rel(30),
    marginTop: -rel(20),
    marginBottom: -rel(10),
    borderTopLeftRadius: rel(20),
    borderTopRightRadius: rel(20),
    pointerEvents: 'none',
  },
  notch: { position: 'absolute', top: -rel(16), alignSelf: 'center' },
});
