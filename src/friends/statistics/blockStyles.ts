/*
 * Holds styles that several blocks of the statistics share; `overflow` in `box` clips their
 * content to the rounded corners.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';

export const block = StyleSheet.create({
  box: { borderRadius: rel(20), overflow: 'hidden' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  label: {
    fontSize: rel(14),
    lineHeight: rel(18),
    textAlign: 'center',
    textTransform: 'uppercase',
  },
});
