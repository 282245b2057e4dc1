import type { ComponentPropsWithRef } from 'react';
import { StyleSheet, TextInput as PlatformTextInput } from 'react-native';

/** Every text field of the app, as large as drawn, whatever the system's text size. */
export function TextInput({ style, ...rest }: ComponentPropsWithRef<typeof PlatformTextInput>) {
  return <PlatformTextInput allowFontScaling={false} {...rest} style={[styles.field, style]} />;
}

// The caret shows where one types; a browser would frame the field besides. Its own kind of outline
// shows at any width.
const styles = StyleSheet.create({
  field: { fontFamily: 'Kanto-Regular', outlineStyle: 'solid', outlineWidth: 0 },
});
