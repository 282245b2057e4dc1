import { useState, type ReactElement } from 'react';
import {
  StyleSheet,
  View,
  type ColorValue,
  type StyleProp,
  type TextStyle,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

import { ios, rel } from '@/core/deviceMetrics';
import { baseColors } from '../colorStyles';
import { Pressable } from '../controls/Pressable';
import { AttentionBadge } from '../status/AttentionBadge';
import { Text } from '../text/Text';

export interface TopTab {
  name: string;
  label: string;
  /** How many new things the tab has, such as unread messages. */
  badge?: number;
  content: ReactElement;
  /** Called when the tab is pressed while it is open. */
  onPressAgain?: () => void;
}

interface Props {
  tabs: TopTab[];
  /** The name of the open tab, if the parent controls it. */
  current?: string;
  onChange?: (name: string) => void;
  /** The colour of the line under the open tab. */
  color: ColorValue;
  lineHeight?: number;
  groundColor?: ColorValue;
  activeColor?: ColorValue;
  inactiveColor?: ColorValue;
  labelStyle?: StyleProp<TextStyle>;
  /** The position of a badge in its tab. */
  badgeStyle?: StyleProp<ViewStyle>;
}

/** iPhones have no role for tabs. Their screen reader says "tab" for the buttons in a tab bar. */
const roles: Record<'row' | 'tab', ViewProps> = ios
  ? { row: { accessibilityRole: 'tabbar' }, tab: { accessibilityRole: 'button' } }
  : { row: { role: 'tablist' }, tab: { role: 'tab' } };

/**
 * A row of tabs, and the content of the open one. The others aren't mounted, and start again when
 * they are opened.
 */
export function TopTabs({
  tabs,
  current,
  onChange,
  color,
  lineHeight = 6,
  groundColor = '#ffffff',
  activeColor = baseColors.black,
  inactiveColor = baseColors.black,
  labelStyle,
  badgeStyle,
}: Props) {
  const [chosen, setChosen] = useState<string>();
  const choose = onChange ?? setChosen;
  const found = tabs.findIndex(({ name }) => name === (current ?? chosen));
  const open = Math.max(found, 0);
  // The worklet below gets a copy of every variable that it uses. The tabs contain React elements,
  // which can't be copied. So the worklet uses only this number.
  const left = (open * 100) / tabs.length;
  const line = useAnimatedStyle(() => ({
    left: withTiming(`${left}%`, { duration: 200 }),
  }));

  return (
    <View style={styles.area}>
      {/*
       * Without `collapsable={false}`, a phone takes the tabs out of this view, and its screen
       * reader doesn't know that they are tabs.
       */}
      <View
        {...roles.row}
        collapsable={false}
        style={[styles.row, { backgroundColor: groundColor }]}
      >
        {tabs.map(({ name, label, badge }, index) => (
          <Pressable
            key={name}
            {...roles.tab}
            aria-selected={index === open}
            onPress={() => (index === open ? tabs[index].onPressAgain?.() : choose(name))}
            style={styles.tab}
          >
            <Text
              numberOfLines={1}
              style={[
                styles.label,
                labelStyle,
                { color: index === open ? activeColor : inactiveColor },
              ]}
            >
              {label}
            </Text>
            {!!badge && (
              <View style={[styles.badge, badgeStyle]}>
                <AttentionBadge num={badge} />
              </View>
            )}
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
  row: { flexDirection: 'row' },
  badge: { position: 'absolute', top: 1, right: rel(20), width: 40 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', minHeight: 48 },
  label: { fontFamily: 'Kanto-SemiBold', fontSize: 15 },
  line: { position: 'absolute', bottom: 0 },
});
