/*
 * Shows its children as a centred heading, with a wider gap above (26) than below (10), which ties
 * it to the rows that follow.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Text } from '@/ui/text/Text';

export function FieldHeadline({ children }: { children: ReactNode }) {
  return (
    <Text role="heading" style={styles.headline}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  headline: {
    marginTop: rel(26),
    marginBottom: rel(10),
    color: 'white',
    fontFamily: 'Kanto-Bold',
    fontSize: rel(24),
    textAlign: 'center',
  },
});
