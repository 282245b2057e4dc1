import { useState } from 'react';
import { StyleSheet, TouchableOpacity, type TouchableOpacityProps } from 'react-native';

/** Becomes smaller and paler while it is pressed. */
export function RenderTouchable({ style, ...rest }: TouchableOpacityProps) {
  const [isPressed, setPressed] = useState(false);
  return (
    <TouchableOpacity
      {...rest}
      activeOpacity={0.8}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      style={[style, isPressed && styles.pressed]}
    />
  );
}

const styles = StyleSheet.create({ pressed: { transform: [{ scale: 0.9 }] } });
