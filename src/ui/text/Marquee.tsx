import { useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { endlessly, hasLessMotion } from '../motion';
import { Text } from './Text';

const PASS = 10_000;

interface Props {
  children: string;
  style?: StyleProp<TextStyle>;
}

function Running({ children, style }: Props) {
  const [line, setLine] = useState(0);
  const length = useSharedValue(0);
  const pass = useSharedValue(0);
  const running = useAnimatedStyle(() => ({
    transform: [{ translateX: -pass.get() * length.get() }],
  }));

  useEffect(() => {
    pass.set(0);
    pass.set(endlessly(withTiming(1, { duration: PASS, easing: Easing.linear })));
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

/**
 * A text that runs sideways without end. A copy follows it, but never so closely that a short text
 * is seen twice. With less motion the text stands still, in as many lines as it needs.
 */
export const Marquee = hasLessMotion ? Text : Running;

const styles = StyleSheet.create({
  line: { overflow: 'hidden' },
  // Wide enough for any title and the copy that follows it.
  band: { flexDirection: 'row', width: 4000 },
  text: { paddingRight: 10 },
});
