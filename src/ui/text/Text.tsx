import { Children, createContext, use, type ComponentPropsWithRef, type ReactNode } from 'react';
import { StyleSheet, Text as PlatformText, type TextStyle } from 'react-native';

import { android } from '@/core/platform';
import { noteArrival } from '@/device/touch/arrivals';
import { presses } from '@/device/touch/presses';
import { IsAloud, Said } from './Aloud';
import { Title } from './FirstHeading';

/**
 * The `textTransform` that a text passes on to the texts inside it. Only Android needs it: on other
 * systems, every text passes on 'none'. Undefined outside any text.
 */
const OuterCase = createContext<TextStyle['textTransform']>(undefined);

const inCapitals = (children: ReactNode) =>
  Children.map(children, (child) => (typeof child === 'string' ? child.toUpperCase() : child));

/**
 * Draws every text of the app, in the app's font. The size doesn't depend on the text size that is
 * set on the phone.
 */
export function Text({
  style,
  children,
  onPress,
  ...rest
}: ComponentPropsWithRef<typeof PlatformText>) {
  const outer = use(OuterCase);
  const isAloud = use(IsAloud) && !rest['aria-hidden'];
  // Android's own capitals are those of the phone's language: in Turkish, an "i" would keep its
  // dot. So the app makes the capitals itself.
  const inner = (android && StyleSheet.flatten(style)?.textTransform) || outer || 'none';
  const text = (
    <PlatformText
      ref={onPress && noteArrival}
      allowFontScaling={false}
      onPress={presses.notTooSoon(onPress)}
      {...rest}
      // A text inside another text takes the font of the outer one.
      style={outer ? style : [styles.face, style]}
    >
      {inner === 'uppercase' ? inCapitals(children) : children}
    </PlatformText>
  );
  const drawn = inner === outer ? text : <OuterCase value={inner}>{text}</OuterCase>;
  const isHeading = rest.role === 'heading';
  if (!isAloud && !isHeading) return drawn;
  return (
    <>
      {drawn}
      {isAloud && <Said>{children}</Said>}
      {isHeading && <Title>{children}</Title>}
    </>
  );
}

const styles = StyleSheet.create({ face: { fontFamily: 'Kanto-Regular' } });
