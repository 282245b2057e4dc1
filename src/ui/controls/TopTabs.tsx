/*
 * Shows a row of tabs with the content of one of them below. The state holds only the name of the
 * chosen tab. Each render works out its index anew, and the colours of the labels, the place of
 * the line and the content follow from that index.
 */
import { useState, type ReactElement } from 'react';
import {
  Pressable,
  StyleSheet,
  View,
  type ColorValue,
  type StyleProp,
  type TextStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

import { baseColors } from '../colorStyles';
import { Text } from '../text/Text';

export interface TopTab {
  name: string;
  label: string;
  content: ReactElement;
}

interface Props {
  tabs: TopTab[];
  /** The name of the tab that is open at first; one that isn't there opens the first. */
  initial?: string;
  /** Colour of the line under the open tab. */
  color: ColorValue;
  lineHeight?: number;
  inactiveColor?: ColorValue;
  labelStyle?: StyleProp<TextStyle>;
}

/** A row of tabs over the open one's content. Whatever is left goes away, and starts afresh later. */
export function TopTabs({
  tabs,
  initial,
  color,
  lineHeight = 6,
  inactiveColor = baseColors.black,
  labelStyle,
}: Props) {
  // `initial` counts only at the first render. Changing it later doesn't switch tabs.
  const [chosen, choose] = useState(initial);
  const found = tabs.findIndex(({ name }) => name === chosen);
  // `findIndex` gives -1 if no tab has the name, also when the chosen tab has since been removed;
  // that becomes 0. Without tabs, `tabs[0]` is undefined, hence the `?.` below.
  const open = Math.max(found, 0);
  // With the third of four tabs open, the line slides to 2 * 100 / 4 = 50% and is 25% wide.
  const line = useAnimatedStyle(() => ({
    left: withTiming(`${(open * 100) / tabs.length}%`, { duration: 200 }),
  }));

  return (
    <View style={styles.area}>
      <View role="tablist" style={styles.row}>
        {tabs.map(({ name, label }, index) => (
          <Pressable
            key={name}
            role="tab"
            aria-selected={index === open}
            onPress={() => choose(name)}
            style={styles.tab}
          >
            <Text
              numberOfLines={1}
              style={[
                styles.label,
                labelStyle,
                { color: index === open ? baseColors.black : inactiveColor },
              ]}
            >
              {label}
            </Text>
          </Pressable>
        ))}
        <Animated.View
          style={[
            styles.line,
            { width: `${100 / tabs.length}%`, height: lineHeight, backgroundColor: color },
            line,
          ]}
        />
      </View>
      <View key={tabs[open]?.name} style={styles.area}>
        {tabs[open]?.content}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  row: { flexDirection: 'row', backgroundColor: '#ffffff' },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', minHeight: 48 },
  label: { fontFamily: 'Kanto-SemiBold', fontSize: 15 },
  line: { position: 'absolute', bottom: 0 },
});
