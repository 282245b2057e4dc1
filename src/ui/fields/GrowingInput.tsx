import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';

import { unseen } from '@/device/screen/outOfReach';
import { baseColors } from '../colorStyles';
import { Text } from '../text/Text';
import { TextInput } from './TextInput';

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  /** Stands in the empty field, and is what a screen reader calls it. */
  hint: string;
  /** Of the caret and of what is selected. */
  color: string;
  /** A `minHeight` and a `maxHeight` hold its growth; it scrolls from there on. */
  style: StyleProp<TextStyle>;
}

/** A text field as high as its text. */
export const GrowingInput = ({ value, onChangeText, hint, color, style }: Props) => (
  <View>
    {/* A browser's field doesn't grow by itself: an unseen twin of its text makes the room. */}
    <Text aria-hidden style={[styles.text, style, styles.twin, unseen]}>{`${value}\u200b`}</Text>
    <TextInput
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
