import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';

/** The space between the edge of a post and its texts. */
export const INSET = rel(18);
export const RULE = '#CCC';

export const looks = StyleSheet.create({
  /** Separates a white post or tile from the white page. */
  edge: {
    backgroundColor: 'white',
    boxShadow: '0 0 0 1px rgba(14, 19, 64, 0.06), 0 3px 10px rgba(14, 19, 64, 0.08)',
  },
  body: {
    color: baseColors.black,
    fontSize: Math.max(14, rel(16)),
    lineHeight: Math.max(19, rel(22)),
  },
  quiet: { color: '#767B8A', fontSize: Math.max(12, rel(13)) },
  centred: { textAlign: 'center' },
});
