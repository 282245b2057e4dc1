/*
 * Builds the app's text components on `Text` from one table of looks. Two factories turn a key of
 * the table into a component, while `H1` adds a role and `B` chooses between fonts. The components
 * read `styles` only when they draw, so the table can stand below them.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { italics } from '@/device/screen/loadFonts';
import { baseColors } from '../colorStyles';
import { Text } from './Text';

interface PlainProps {
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

interface WhiteOption {
  /** Replaces every other colour. */
  white?: boolean;
}

type TextProps = ComponentProps<typeof Text> & WhiteOption;

type Look = keyof typeof styles;

const textIn = (look: Look) =>
  function StyledText({ style, white, ...rest }: TextProps) {
    // The order is the rule: the caller's style replaces the look, and white replaces both. An
    // option that is off leaves undefined or false in the list, which React Native skips.
    return <Text {...rest} style={[styles[look], style, white && styles.white]} />;
  };

/** Like `textIn`, but for texts that take only a style, and no other props. */
const plainTextIn = (look: Look) =>
  function PlainText({ style, children }: PlainProps) {
    return <Text style={[styles[look], style]}>{children}</Text>;
  };

/**
 * Has the heading role by itself, so a `FirstHeading` around it hears of it.
 */
export function H1({ style, white, children }: PlainProps & WhiteOption) {
  return (
    <Text role="heading" style={[styles.h1, style, white && styles.white]}>
      {children}
    </Text>
  );
}
/**
 * These set no role, so a caller that wants a real heading must pass `role="heading"`.
 */
export const H2 = textIn('h2');
export const H3 = textIn('h3');
export const H4 = textIn('h4');
export const P = textIn('p');
export const I = plainTextIn('i');
export const Label = plainTextIn('label');
export const Footnote = plainTextIn('footnote');
export const Small = plainTextIn('small');

interface BoldOptions {
  /** The boldest font. */
  extra?: boolean;
  /** The lightest of the bold fonts. Replaces `extra`. */
  semi?: boolean;
}

/**
 * The base look sets only the font, so bold words inside another text keep its size and colour.
 */
export function B({ style, extra, white, semi, ...rest }: TextProps & BoldOptions) {
  // These come after the caller's style, so a `fontFamily` given there replaces the plain bold but
  // loses to `extra` or `semi`.
  const options = [extra && styles.extra, white && styles.white, semi && styles.semi];
  return <Text {...rest} style={[styles.b, style, options]} />;
}

const regular = { fontFamily: 'Kanto-Regular', color: baseColors.black } as const;
/**
 * Without `as const` the value would have the type string, which `textAlign` doesn't accept.
 */
const centred = { textAlign: 'center' } as const;

const styles = StyleSheet.create({
  h1: { fontFamily: 'Kanto-Bold', fontSize: rel(30), color: baseColors.white, ...centred },
  h2: { ...regular, fontSize: rel(22), ...centred },
  h3: { ...regular, fontSize: rel(18), ...centred },
  h4: { fontFamily: 'Kanto-Bold', fontSize: rel(16), color: baseColors.black, ...centred },
  p: { ...regular, fontSize: rel(14), lineHeight: rel(18), letterSpacing: 0, ...centred },
  b: { fontFamily: 'Kanto-Bold' },
  i: italics,
  label: { ...regular, fontSize: 14, color: baseColors.gray, textAlign: 'left' },
  footnote: { ...regular, fontSize: 12, color: baseColors.gray, ...centred },
  small: {
    fontFamily: 'Kanto-Black',
    fontSize: rel(10),
    color: baseColors.white,
    letterSpacing: 0.6,
  },
  white: { color: 'white' },
  extra: { fontFamily: 'Kanto-Black' },
  semi: { fontFamily: 'Kanto-SemiBold' },
});
