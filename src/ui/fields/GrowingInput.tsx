import type { ComponentRef, RefObject } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';

import { largeLetters } from '@/device/keyboard/fieldLetters';
import { unseen } from '@/device/screen/outOfReach';
import { baseColors } from '../colorStyles';
import { Text } from '../text/Text';
import { TextInput } from './TextInput';

interface Props {
  ref?: RefObject<ComponentRef<typeof TextInput> | null>;
  value: string;
  onChangeText: (text: string) => void;
  /** Shown in the empty field. Screen readers use it as the field's name. */
  hint: string;
  /** The colour of the caret and of selected text. Browsers ignore it. */
  color: string;
  /** Set a `maxHeight` in it: a higher text scrolls. */
  style: StyleProp<TextStyle>;
}

/** A text field as high as its text. */
export const GrowingInput = ({ ref, value, onChangeText, hint, color, style }: Props) => (
  <View>
    {/* Browsers don't grow a field, so an invisible copy of its text gives the height. */}
    <Text aria-hidden style={[styles.text, style, largeLetters(style), styles.twin, unseen]}>
      {`${value}\u200b`}
    </Text>
    <TextInput
      ref={ref}
      multiline
      value={value}
      onChangeText={onChangeText}
      aria-label={hint}
      placeholder={hint}
      placeholderTextColor={baseColors.gray}
      autoCorrect={false}
      disableFullscreenUI
      selectionColor={color}
      style={[styles.text, style, StyleSheet.absoluteFill]}
    />
  </View>
);

const styles = StyleSheet.create({
  text: { padding: 0, textAlignVertical: 'top' },
  twin: { overflow: 'hidden' },
});
