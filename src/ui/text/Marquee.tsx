import { useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { Text } from './Text';

const PASS = 10_000;

/** A line that runs sideways without end. A short text is shown only once at a time. */
export function Marquee({ children, style }: { children: string; style?: StyleProp<TextStyle> }) {
  const [line, setLine] = useState(0);
  const length = useSharedValue(0);
  const pass = useSharedValue(0);
  const running = useAnimatedStyle(() => ({
    transform: [{ translateX: -pass.get() * length.get() }],
  }));

  useEffect(() => {
    pass.set(0);
    pass.set(withRepeat(withTiming(1, { duration: PASS, easing: Easing.linear }), -1));
  }, [pass, children]);

  const look = [style, styles.text, { minWidth: line }];
  return (
    <View style={styles.line} onLayout={({ nativeEvent }) => setLine(nativeEvent.layout.width)}>
      <Animated.View style={[styles.band, running]}>
        <Text
          numberOfLines={1}
          style={look}
          onLayout={({ nativeEvent }) => length.set(nativeEvent.layout.width)}
        >
          {children}
        </Text>
        {line > 0 && (
          <Text aria-hidden numberOfLines={1} style={look}>
            {children}
          </Text>
        )}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { overflow: 'hidden' },
  // Wider than any two titles, so that neither is cut off.
  band: { flexDirection: 'row', width: 4000 },
  text: { paddingRight: 10 },
});
