/*
 * Styles the white text of a page's header: a large headline and the smaller lines that go with
 * it. Both limit their number of lines, so a long name is cut short.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { Text } from '@/ui/text/Text';

interface HeadlineProps {
  /**
   * Becomes the end of the font's name: 'Bold' gives `Kanto-Bold`.
   */
  face: 'Black' | 'Bold';
  children: ReactNode;
}

/** The large line in `ArtistHeader`: the name of an artist, a host or a country. */
export function ArtistHeadline({ face, children }: HeadlineProps) {
  return (
    <Text
      role="heading"
      numberOfLines={3}
      style={[styles.headline, { fontFamily: `Kanto-${face}` }]}
    >
      {children}
    </Text>
  );
}

export const ArtistLine = ({ children }: { children: ReactNode }) => (
  <Text numberOfLines={2} style={styles.line}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  headline: {
    color: 'white',
    fontSize: rel(isPhone ? 22 : 30),
    lineHeight: rel(isPhone ? 26 : 33),
  },
  line: { marginTop: rel(2), color: 'white', fontSize: rel(isPhone ? 14 : 22) },
});
