import { useId } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { LinearGradient, Rect, Stop } from 'react-native-svg';

interface Props {
  color: string;
  /** The opacity at the top and at the bottom. */
  from: number;
  to: number;
  /** Opacities on the way, each after its part of the height. */
  between?: [part: number, opacity: number][];
  style?: StyleProp<ViewStyle>;
}

/** A colour whose opacity changes from top to bottom. Touches go through it. */
export function VerticalGradient({ color, from, to, between = [], style }: Props) {
  // In a browser, gradients with the same id would all look like the first one on the page.
  const id = useId();
  return (
    // On phones, an svg's own size wins over its style, so the style is on a view.
    <View style={[StyleSheet.absoluteFill, styles.untouchable, style]}>
      <Svg width="100%" height="100%" preserveAspectRatio="none">
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          {[[0, from], ...between, [1, to]].map(([part, opacity], at) => (
            <Stop key={at} offset={part} stopColor={color} stopOpacity={opacity} />
          ))}
        </LinearGradient>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
