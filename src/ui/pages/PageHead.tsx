import { StyleSheet, View, type ViewProps } from 'react-native';

import { headRoom } from '@/core/deviceMetrics';

/** The heading of a page. It leaves room for a notch above, and for the back button beside it. */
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
