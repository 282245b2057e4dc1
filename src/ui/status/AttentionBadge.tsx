/*
 * Draws a red pill that grows sideways with its number, from a circle of 16.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Text } from '../text/Text';

interface Props {
  num?: number;
  style?: StyleProp<ViewStyle>;
}

/** A badge with the number of new things, at the top of its parent. */
export function AttentionBadge({ num, style }: Props) {
  // Zero draws nothing, like a missing number. 99 is still shown as it is, but 100 becomes `99+`.
  if (!num) return null;
  return (
    <View style={styles.holder}>
      <View style={[styles.bubble, style]}>
        <Text style={styles.text}>{num > 99 ? '99+' : num}</Text>
      </View>
    </View>
  );
}

/**
 * The holder is as wide as the parent but moved 15 to the right: on a parent 40 wide, the bubble's
 * centre is at 35.
 */
const styles = StyleSheet.create({
  holder: {
    position: 'absolute',
    top: -4,
    right: -15,
    width: '100%',
    height: 16,
    alignItems: 'center',
  },
  bubble: {
    minWidth: 16,
    height: 16,
    paddingHorizontal: 4,
    borderRadius: 999,
    backgroundColor: 'red',
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { color: '#fff', fontFamily: 'Kanto-Bold', fontSize: 10 },
});
