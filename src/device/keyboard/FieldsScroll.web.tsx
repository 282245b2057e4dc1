import { ScrollView, type ScrollViewProps } from 'react-native';

/** A browser scrolls to the focused field by itself. */
export const FieldsScroll = (props: ScrollViewProps) => (
  <ScrollView keyboardShouldPersistTaps="handled" {...props} />
);
