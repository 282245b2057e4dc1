/*
 * Holds the styles that screens share and merges a screen's own into them. The small objects at
 * the top are spread into or listed in the style sheet, which is built once, when the module
 * loads. `colorStyles` copies that sheet and the screen's styles into a new object, so the sheet
 * stays as it was. The colours are exported again from here, so one import serves for both.
 */
import { StyleSheet, type ImageStyle, type TextStyle, type ViewStyle } from 'react-native';

import { headRoom, navigationHeight, navigationMargin, rel, width } from '@/core/deviceMetrics';
import { baseColors, PAGE_COLOR } from './colors';

export * from './colors';

const screen = { flex: 1 } as const;
/**
 * Without `as const` the type of 'row' would widen to string, which isn't accepted as a
 * `flexDirection`.
 */
const row = { flexDirection: 'row' } as const;
export const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const underline = { borderBottomWidth: 1, borderBottomColor: '#DBDBDB' };

/**
 * The device's measures are read while this is built, so a later change of them wouldn't reach
 * these styles. With a `headRoom` of 24, `close` would lie 44 from the top.
 */
const shared = StyleSheet.create({
  clip: { overflow: 'hidden' },
  column: { flexDirection: 'column' },
  row,
  screen,
  root: { width: '100%', height: '100%', backgroundColor: PAGE_COLOR },
  tabbedView: { backgroundColor: PAGE_COLOR },
  notReady: { ...screen, backgroundColor: 'transparent' },
  fill: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  padded: { padding: 20 },
  paddedScroll: { paddingBottom: 30 },
  navigationBottom: { paddingBottom: navigationHeight },
  navigationOffset: { paddingBottom: navigationHeight - navigationMargin },
  left: { textAlign: 'left' },
  grayText: { color: baseColors.darkgray },
  blackText: { color: baseColors.black },
  blackColor: { color: baseColors.black },
  black: { fontFamily: 'Kanto-Black' },
  iconBlack: { backgroundColor: baseColors.black },
  iconButton: { paddingHorizontal: 18, paddingVertical: 8 },
  iconButtonContent: { ...row, ...centred },
  iconButtonIcon: { marginRight: 10 },
  regularButtonText: { color: '#ffffff', fontFamily: 'Kanto-Bold', fontSize: 16 },
  slimButtonText: { color: '#ffffff', fontFamily: 'Kanto-Bold', fontSize: 14 },
  tabBarOptionsStyle: { backgroundColor: '#ffffff', width },
  tabBarOptionsLabelStyle: {
    fontFamily: 'Kanto-SemiBold',
    fontSize: rel(18),
    lineHeight: rel(20),
    marginTop: rel(-2),
  },
  tabBarOptionsIndicatorStyle: {},
  textInput: {
    ...underline,
    color: '#434343',
    fontFamily: 'Kanto-Regular',
    fontSize: 22,
    paddingTop: 6,
    paddingBottom: 6,
    paddingRight: 10,
  },
  textInputUnderline: underline,
  userProfileImage: {
    width: 60,
    height: 60,
    borderRadius: 999,
    overflow: 'hidden',
    backgroundColor: 'white',
    alignSelf: 'flex-start',
  },
  userProfileImageImage: { width: 60, height: 60 },
  userUserName: { color: '#434343', fontFamily: 'Kanto-Bold', fontSize: 19 },
  userRealName: { color: '#434343', fontFamily: 'Kanto-Regular', fontSize: 14 },
  userUserInfo: { paddingHorizontal: 18 },
  close: { position: 'absolute', top: 20 + headRoom, left: 15, width: 40, height: 40 },
  backBg: { width: 40, height: 40, borderRadius: 999, borderWidth: 2, ...centred },
});

/**
 * Maps over the caller's own names, so each entry is checked as a style while its name stays known
 * to the compiler.
 */
type NamedStyles<Own> = { [Name in keyof Own]: ViewStyle | TextStyle | ImageStyle };

/** Adds a screen's own styles to the shared ones. */
export function colorStyles<
  Own extends NamedStyles<Own> | NamedStyles<Record<string, unknown>> = object,
>(own?: Own & NamedStyles<Record<string, unknown>>) {
  // The order matters: the later spread wins. It is shallow, so an own `textInput` with only a
  // font size loses the shared underline, colour and padding. Without `own`, nothing is added.
  const styles: object = { ...shared, ...own };
  // `Own` is generic, so the compiler doesn't see that a style in `own` replaces the shared style
  // with the same name.
  return styles as Omit<typeof shared, keyof Own> & Own;
}
