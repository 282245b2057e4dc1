import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

interface Props {
  testID: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * The area of moving particles, which fills its parent. Particles use keyframes, which need no
 * JavaScript while they run.
 */
export const Field = ({ style, ...rest }: Props) => (
  <View aria-hidden style={[styles.field, style]} {...rest} />
);

const styles = StyleSheet.create({
  field: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
