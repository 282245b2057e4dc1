import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';

/** The text styles on the cards of the settings. */
export const lettering = StyleSheet.create({
  heading: { fontSize: rel(18), lineHeight: rel(24), color: baseColors.black },
  body: { fontSize: rel(16), lineHeight: rel(22), textAlign: 'left', color: baseColors.darkgray },
  centred: { textAlign: 'center' },
  link: {
    fontSize: rel(16),
    lineHeight: rel(22),
    textAlign: 'center',
    textDecorationLine: 'underline',
    color: baseColors.black,
  },
});
