import { createContext, use, type ComponentPropsWithRef } from 'react';
import { StyleSheet, Text as PlatformText } from 'react-native';

import { IsAloud, Said } from './Aloud';

const InsideText = createContext(false);

/** Every text of the app, in its own font. Its size doesn't depend on the system's text size. */
export function Text({ style, ...rest }: ComponentPropsWithRef<typeof PlatformText>) {
  const isInside = use(InsideText);
  // A text inside another text takes the font of the outer one.
  const look = isInside ? style : [styles.face, style];
  const isAloud = use(IsAloud) && !rest['aria-hidden'];
  const text = <PlatformText allowFontScaling={false} {...rest} style={look} />;
  const drawn = isInside ? text : <InsideText value>{text}</InsideText>;
  if (!isAloud) return drawn;
  return (
    <>
      {drawn}
      <Said>{rest.children}</Said>
    </>
  );
}

const styles = StyleSheet.create({ face: { fontFamily: 'Kanto-Regular' } });
