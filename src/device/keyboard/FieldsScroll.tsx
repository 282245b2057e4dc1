import type { ScrollViewProps } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';

/** The space between the keyboard and the focused field. */
const SPACE = 24;

/** A `ScrollView` that scrolls the focused field above the keyboard. */
export const FieldsScroll = (props: ScrollViewProps) => (
  <KeyboardAwareScrollView bottomOffset={SPACE} keyboardShouldPersistTaps="handled" {...props} />
);
