import { useId } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { LinearGradient, Rect, Stop } from 'react-native-svg';

interface Props {
  color: string;
  /** The opacity at the top and at the bottom. */
  from: number;
  to: number;
  style?: StyleProp<ViewStyle>;
}

/** A colour whose opacity changes from top to bottom. Touches go through it. */
export function VerticalGradient({ color, from, to, style }: Props) {
  // In a browser, gradients with the same id would all look like the first one on the page.
  const id = useId();
  return (
    // On phones, an svg's own size wins over its style, so the style is on a view.
    <View style={[StyleSheet.absoluteFill, styles.untouchable, style]}>
      <Svg width="100%" height="100%" preserveAspectRatio="none">
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={color} stopOpacity={from} />
          <Stop offset="1" stopColor={color} stopOpacity={to} />
        </LinearGradient>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
