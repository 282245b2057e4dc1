/*
 * Keeps in its own state whether it is pressed, and leaves the press itself to `Touchable`.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable, type TouchableProps } from './Touchable';

/** Becomes smaller and paler while it is pressed. */
export function RenderTouchable({ style, ...rest }: TouchableProps) {
  // Set by handlers that stand after `rest`, so they replace a caller's `onPressIn` and
  // `onPressOut`.
  const [isPressed, setPressed] = useState(false);
  return (
    <Touchable
      {...rest}
      activeOpacity={0.8}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      style={[style, isPressed && styles.pressed]}
    />
  );
}

const styles = StyleSheet.create({ pressed: { transform: [{ scale: 0.9 }] } });
