import { StyleSheet, View, type ViewProps } from 'react-native';

import { headRoom } from '@/core/deviceMetrics';

/** The heading of a page, on one line with the back button and below a notch. */
export const PageHead = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.head, style]} />
);

const styles = StyleSheet.create({
  head: {
    minHeight: 80,
    justifyContent: 'center',
    marginTop: headRoom,
    paddingVertical: 14,
    paddingHorizontal: 62,
  },
});
