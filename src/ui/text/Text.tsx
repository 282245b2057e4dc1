import { createContext, use, type ComponentPropsWithRef } from 'react';
import { StyleSheet, Text as PlatformText } from 'react-native';

const InsideText = createContext(false);

/** Every text of the app, in its own font. Its size doesn't depend on the system's text size. */
export function Text({ style, ...rest }: ComponentPropsWithRef<typeof PlatformText>) {
  const isInside = use(InsideText);
  // A text inside another text takes the font of the outer one.
  const look = isInside ? style : [styles.face, style];
  const text = <PlatformText allowFontScaling={false} {...rest} style={look} />;
  return isInside ? text : <InsideText value>{text}</InsideText>;
}

const styles = StyleSheet.create({ face: { fontFamily: 'Kanto-Regular' } });
