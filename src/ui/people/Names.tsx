/*
 * Draws somebody's username and full name under each other, with the children below them. Each
 * name is tested first, so an empty one leaves no line. The caller's `look` comes after the file's
 * own styles and so wins over them.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { fullName, type Somebody } from '@/backend/user/people';
import { rel } from '@/core/deviceMetrics';
import { baseColors } from '../colorStyles';
import { Text } from '../text/Text';
import { B } from '../text/textStyles';

/** Styles that a list adds: `names` for both names together, and one for each of them. */
export interface NamesLook {
  names?: StyleProp<ViewStyle>;
  username?: StyleProp<TextStyle>;
  fullName?: StyleProp<TextStyle>;
}

interface Props {
  person: Somebody;
  look?: NamesLook;
  /** Shown under the names. */
  children?: ReactNode;
}

export const Names = ({ person, look, children }: Props) => (
  <View style={[styles.names, look?.names]}>
    {!!person.username && (
      <B numberOfLines={1} style={[styles.username, look?.username]}>
        {person.username}
      </B>
    )}
    {!!fullName(person) && (
      <Text numberOfLines={1} style={[styles.fullName, look?.fullName]}>
        {fullName(person)}
      </Text>
    )}
    {children}
  </View>
);

/**
 * Small screens keep a lower limit: if `rel(16)` gave 13, the username would still be 14. The full
 * name stops at 12.
 */
const styles = StyleSheet.create({
  names: { flex: 1, justifyContent: 'center' },
  username: { fontSize: Math.max(14, rel(16)), color: baseColors.black },
  fullName: { fontSize: Math.max(12, rel(14)), color: baseColors.darkgray },
});
