import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

interface Props {
  testID: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Where particles move: all of its parent, out of reach of fingers and screen readers. They move
 * by keyframes, which cost no JavaScript once they run.
 */
export const Field = ({ style, ...rest }: Props) => (
  <View aria-hidden style={[styles.field, style]} {...rest} />
);

const styles = StyleSheet.create({
  field: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
