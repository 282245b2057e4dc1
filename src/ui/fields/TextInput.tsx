import type { ComponentPropsWithRef } from 'react';
import { StyleSheet, TextInput as PlatformTextInput } from 'react-native';

import { largeLetters } from '@/device/keyboard/fieldLetters';

/** Take this for every text field. Its letters don't grow with the system's text size. */
export function TextInput({ style, ...rest }: ComponentPropsWithRef<typeof PlatformTextInput>) {
  return (
    <PlatformTextInput
      allowFontScaling={false}
      {...rest}
      style={[styles.field, style, largeLetters(style)]}
    />
  );
}

// The caret shows where one types, so the browser's frame isn't needed.
const styles = StyleSheet.create({
  field: { fontFamily: 'Kanto-Regular', outlineStyle: 'solid', outlineWidth: 0 },
});
