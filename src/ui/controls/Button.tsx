import { useRef, useState, type ReactNode } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  View,
  type ColorValue,
  type GestureResponderEvent,
  type ViewStyle,
} from 'react-native';

import {
  labelStyle,
  paddings,
  partButtonStyle,
  type ButtonStyle,
  type ButtonType,
} from './buttonStyles';
import { baseColors } from '../colorStyles';
import { Text } from '../text/Text';
import { Pressable } from './Pressable';

export interface ButtonProps {
  onPress: (event: GestureResponderEvent) => void;
  children: ReactNode;
  type?: ButtonType;
  /** Padding, font, line height and colour go to the label, everything else to the button. */
  style?: ButtonStyle;
  /** The colour of the edge below the button. */
  shadow?: string;
  /** Shown while pressed. */
  underlayColor?: ColorValue;
  /** If the children aren't text: the style of the box around them. */
  notText?: ViewStyle;
  /** Accepts only one press. */
  lockOnClick?: boolean;
  disabled?: boolean;
  /** Shows a loader in place of the text. Presses still count. */
  isBusy?: boolean;
  'aria-label'?: string;
  /** For one of several choices: makes it a radio button. */
  'aria-checked'?: boolean;
}

/**
 * A button that can be busy needs a label. Without one, Android would go on calling the button
 * "busy": React Native replaces the old description only if there is a new one.
 */
export const labelOf = (props: Pick<ButtonProps, 'aria-label' | 'children'>) =>
  props['aria-label'] ?? (typeof props.children === 'string' ? props.children : undefined);

export function Button({
  onPress,
  children,
  type = 'regular',
  style,
  shadow,
  underlayColor,
  notText,
  lockOnClick,
  disabled = false,
  isBusy,
  'aria-label': spoken,
  'aria-checked': isChecked,
}: ButtonProps) {
  const [looksLocked, showLocked] = useState(false);
  // A ref, because a second press may come before the button is drawn as locked.
  const isLocked = useRef(false);
  const { label, margins, box } = partButtonStyle(style);

  const press = (event: GestureResponderEvent) => {
    if (isLocked.current) return;
    if (lockOnClick) {
      isLocked.current = true;
      showLocked(true);
    }
    onPress(event);
  };

  return (
    <Pressable
      role={isChecked === undefined ? 'button' : 'radio'}
      aria-label={labelOf({ 'aria-label': spoken, children })}
      aria-checked={isChecked}
      aria-busy={isBusy}
      disabled={disabled}
      onPress={press}
      style={({ pressed }) => [
        styles.button,
        paddings[type],
        margins,
        box,
        looksLocked && styles.locked,
        pressed && underlayColor ? { backgroundColor: underlayColor } : undefined,
        disabled && styles.disabled,
        shadow && !disabled ? { boxShadow: `0 4px 0 ${shadow}` } : undefined,
      ]}
    >
      {notText ? (
        <View style={notText}>{children}</View>
      ) : (
        <Text style={[labelStyle(type), label, isBusy && styles.hidden]}>{children}</Text>
      )}
      {isBusy && (
        <ActivityIndicator aria-hidden color={baseColors.black} style={StyleSheet.absoluteFill} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: 99 },
  locked: { opacity: 0.2 },
  hidden: { opacity: 0 },
  disabled: { backgroundColor: '#e0e0e0' },
});
