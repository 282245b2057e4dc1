/*
 * Draws the background of the bar as a single SVG path, in a view that lies outside the layout
 * flow and lets touches through.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { isPhone, rel, width } from '@/core/deviceMetrics';
import { bandPath } from './bandPath';
import { bandShadow } from './bandShadow';

/**
 * Also the height of the `viewBox`, so one unit in the path is one unit of layout.
 */
const HEIGHT = rel(isPhone ? 95 : 106);

/** The white background of the bar. */
export function Band() {
  return (
    <View style={[styles.band, bandShadow]}>
      <Svg
        width={width}
        height={HEIGHT}
        viewBox={`0 0 ${width} ${HEIGHT}`}
        preserveAspectRatio="xMinYMin slice"
      >
        <Path d={bandPath(width)} fill="#ffffff" />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
});
